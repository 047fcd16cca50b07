/*
 * Finds tips, running notices, tweets and comments of the guide character, and makes their texts
 * and picture paths. A search by number pads it to four digits behind the table's prefix, so tip 7
 * is "tips0007", and then goes by id.
 */
#include "game/data/master/notice_param.h"

#include "game/app/base/dice.h"
#include "game/app/base/text/text.h"
#include "game/app/base/text/text_format.h"
#include "game/data/rules/quest/event_terms.h"

const tTipsParam* tTipsParam::Find(unsigned number) { return Find(FormatText("tips%04u", number).c_str()); }
// The time doesn't matter here, since the rule for tips looks at `enable` alone.
void tTipsParam::Find(std::vector<const tTipsParam*>* list) { Find(Time(0), list); }
std::string tTipsParam::GetImagePath() const { return FormatText("UI/Tips/%s.png", picture); }

const tTelopParam* tTelopParam::Find(unsigned number) { return Find(FormatText("tlp%04u", number).c_str()); }
void tTelopParam::FindEnableList(std::vector<const tTelopParam*>* list) { Find(Time(0), list); }

const tTweetTextParam* tTweetTextParam::Find(Time now) {
    std::vector<const tTweetTextParam*> open;
    // Tweets have no IsEnableData of their own, so Select filters nothing and both conditions are
    // checked here.
    for (auto* tweet : Select(now))
        if (tweet->enable && CGameTool::MenuData::IsEnableEvent(tweet->eventId, now)) open.push_back(tweet);
    return open.empty() ? nullptr : open[CAppTool::RandU(open.size())];
}

std::string tTweetTextParam::GetText() const {
    // A null text counts as empty, since a std::string can't be made from null.
    std::string converted = CAppTool::StringConvertByBR(text ? text : "");
    return CAppTool::StringConvertByHttps(CAppTool::StringConvertByHttp(std::move(converted)));
}

std::string tTweetTextParam::GetImagePath() const { return FormatText("banner/twitter/%s.png", picture); }

// Goes by position in the table, not by an id made from the number.
const tDiridiParam* tDiridiParam::Find(unsigned position) {
    auto* store = CResourceData::mpInstance;
    return store ? store->Find<tDiridiParam>(position) : nullptr;
}

const tDiridiCommentParam* tDiridiCommentParam::Find(unsigned number) {
    return Find(FormatText("cmm%04u", number).c_str());
}

void tDiridiCommentParam::FindEnableList(std::vector<const tDiridiCommentParam*>* list) {
    Find(Time(0), list);
}
