/*
 * Binds the rows of several text lists to C++ structs: every table gives a list name and pairs
 * each key of a row with the struct member that belongs to it. The objects are file-local and no
 * code here names them again, so their effect can only come from being constructed. Keys are plain
 * strings, so the compiler checks that a member exists but not that its key is spelled right.
 */
#include "game/data/master/notice_param.h"
#include "game/data/master/string_param.h"
#include "game/data/tables/table_description.h"

namespace {

// Value and ValueMulti are separate members with similar keys, so take care to keep each key
// beside its own member.
const JsonTable<tStringParam> texts{
    "string_list",
    {
        {"Id", &tStringParam::id},
        {"Enable", &tStringParam::enable},
        {"Value", &tStringParam::value},
        {"ValueMulti", &tStringParam::valueMulti},
    },
};

// Rows here carry a Version besides Enable, which no other table in this file has.
const JsonTable<tConstParam> constants{
    "const_list",
    {
        {"Id", &tConstParam::id},
        {"Version", &tConstParam::version},
        {"Enable", &tConstParam::enable},
        {"Value", &tConstParam::value},
    },
};

// There is no Enable key, so a row can't carry a switch of its own as the rows of tips or tweets
// do.
const ImageTable<tIrregularNounsParam, 24> nouns{
    "irregular_nouns_list",
    {
        {"Id", &tIrregularNounsParam::id},
        {"Plural", &tIrregularNounsParam::plural},
    },
};

const ImageTable<tTipsParam, 32> tips{
    "tips_list",
    {
        {"Id", &tTipsParam::id},
        {"Enable", &tTipsParam::enable},
        {"Picture", &tTipsParam::picture},
        {"Text", &tTipsParam::text},
    },
};

const ImageTable<tTelopParam, 48> telops{
    "telop_list",
    {
        {"Id", &tTelopParam::id},
        {"Enable", &tTelopParam::enable},
        {"EventId", &tTelopParam::eventId},
        {"Scenes", &tTelopParam::scenes},
        {"Text", &tTelopParam::text},
        {"Priority", &tTelopParam::priority},
    },
};

const ImageTable<tTweetTextParam, 40> tweets{
    "tweettext_list",
    {
        {"Id", &tTweetTextParam::id},
        {"Enable", &tTweetTextParam::enable},
        {"EventId", &tTweetTextParam::eventId},
        {"Text", &tTweetTextParam::text},
        {"Picture", &tTweetTextParam::picture},
    },
};

// Like nouns, this list has no Enable key, while guideComments below has one.
const ImageTable<tDiridiParam, 40> guide{
    "diridi_list",
    {
        {"Id", &tDiridiParam::id},
        {"EventId", &tDiridiParam::eventId},
        {"StageId", &tDiridiParam::stageId},
        {"Picture", &tDiridiParam::picture},
    },
};

const ImageTable<tDiridiCommentParam, 48> guideComments{
    "diridicomment_list",
    {
        {"Id", &tDiridiCommentParam::id},
        {"Enable", &tDiridiCommentParam::enable},
        {"Element", &tDiridiCommentParam::element},
        {"MinutesBefore", &tDiridiCommentParam::minutesBefore},
        {"MinutesWithin", &tDiridiCommentParam::minutesWithin},
        {"Rare", &tDiridiCommentParam::rare},
        {"Ash", &tDiridiCommentParam::ash},
        {"ParentFullyGrown", &tDiridiCommentParam::parentFullyGrown},
        {"Weight", &tDiridiCommentParam::weight},
        {"Text", &tDiridiCommentParam::text},
    },
};

const JsonTable<tRecommendParam> recommendations{
    "recommend_list",
    {
        {"Id", &tRecommendParam::id},
        {"Enable", &tRecommendParam::enable},
        {"Priority", &tRecommendParam::priority},
        {"Weight", &tRecommendParam::weight},
        {"Message", &tRecommendParam::message},
    },
};

}  // namespace
