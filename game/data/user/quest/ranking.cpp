/*
 * Looks up a ranking by its id in lists kept by type and kind, and empties those lists.
 */
#include "game/data/user/quest/ranking.h"

std::shared_ptr<tUserRankingData> tRankingData::UserData(int type, const std::string& rankingId) const {
    // The type is used directly as an array index, so a value outside Total to Daily must be
    // turned away first.
    if (type < Total || type > Daily) return nullptr;
    for (auto& entry : own[type])
        if (entry->userId == rankingId) return entry;
    return nullptr;
}

std::shared_ptr<tRankingListData> tRankingData::ListData(int kind, int type,
                                                         const std::string& rankingId) const {
    if (kind < Top || kind > Around || type < Total || type > Daily) return nullptr;
    for (auto& list : lists[kind][type])
        if (list->rankingId == rankingId) return list;
    return nullptr;
}

void tRankingData::Clear() {
    for (auto& entries : own) entries.clear();
    for (auto& kind : lists)
        for (auto& entries : kind) entries.clear();
}
