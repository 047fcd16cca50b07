/*
 * Collects offers of things to say and starts one when the commentary is empty. Reserve holds the
 * talk back, and Accept turns a key into an offer and releases the reservation. UpdateView then
 * draws from the lowest priority number by weight and hands the result to the base class. Both
 * maps are keyed by priority, so records that share one also share their reservations.
 */
#include "game/home/recommender.h"

#include "game/app/base/dice.h"
#include "game/app/base/text/color_tags.h"
#include "game/data/master/notice_param.h"
#include "game/ui/layout/string_trait.h"

namespace {

// The record's number times ten: a 4 becomes 40. The limits in UpdateView and ToDelayTime are on
// this larger scale.
CHomeCommentary::tPriority priorityOf(const tRecommendParam* record) { return record->priority * 10u; }

const tRecommendParam* find(const std::string& key) { return tRecommendParam::Find(key.c_str()); }

}  // namespace

void CHomeRecommender::RebuildView(Layout*, Time) { Accept("spaceshipShop"); }

void CHomeRecommender::UpdateView(Layout* root, Time now) {
    // A single open reservation is enough to keep every offer waiting, whatever its priority.
    if (Empty() && !offers_.empty() && reservations_.empty()) {
        tPriority priority = offers_.begin()->first;
        auto [first, last] = offers_.equal_range(priority);
        int total = 0;
        for (auto offer = first; offer != last; ++offer) total += offer->second.record->weight;
        int drawn = CAppTool::RandAreaI(0, total, 0), sum = 0;
        auto chosen = first;
        // With weights 30 and 70, a draw of 25 takes the first and 31 the second. The loop stops
        // before the end, so the last offer needs no comparison and something is always chosen.
        for (; std::next(chosen) != last; ++chosen) {
            sum += chosen->second.record->weight;
            if (drawn <= sum) break;
        }
        // A copy, because the entry is erased before its text and target are used.
        Offer offer = chosen->second;
        // Of the least urgent ones one is enough.
        priority >= 40 ? offers_.erase(first, last) : offers_.erase(chosen);
        Start(priority, offer.text, offer.target.get(), offer.enter, offer.hold, offer.exit);
    }
    CHomeCommentary::UpdateView(root, now);
}

void CHomeRecommender::Reserve(const std::string& key) {
    if (auto* record = find(key)) reservations_.emplace(priorityOf(record), record);
}

// Releases all reservations of this priority, not just the record's own. The same key offered
// twice stays in twice and weighs double.
void CHomeRecommender::Offered(const tRecommendParam* record, Offer offer) {
    reservations_.erase(priorityOf(record));
    offers_.emplace(priorityOf(record), std::move(offer));
}

void CHomeRecommender::Accept(const std::string& key, Widget* target, Function enter, Function hold,
                              Function exit) {
    auto* record = find(key);
    if (!record) return;
    Offered(record, {record, CStringTrait::Escape(record->message), target, std::move(enter), std::move(hold),
                     std::move(exit)});
}

// The names go in after the message has been escaped, so they are not escaped with it. A
// placeholder that is left over drops the offer, but the reservation must still go, or UpdateView
// would keep waiting.
void CHomeRecommender::Accept(const std::string& key, Widget* target,
                              std::map<std::string, std::string> names) {
    auto* record = find(key);
    if (!record) return;
    for (auto& [keyword, name] : names) name = CAppUIUtil::Unmarked(name);
    const std::string text = CStringTrait::Replace(CStringTrait::Escape(record->message), names);
    if (text.find("${") == std::string::npos) return Offered(record, {record, text, target});
    reservations_.erase(priorityOf(record));  // it names somebody who isn't there
}

// Takes back one waiting offer and tells whether there was one. Reservations of the priority stay
// while other offers share it; what is being said goes on, unlike in Stop.
bool CHomeRecommender::Cancel(const std::string& key) {
    auto* record = find(key);
    if (!record) return false;
    auto [first, last] = offers_.equal_range(priorityOf(record));
    auto found = std::find_if(first, last, [&](auto& offer) { return offer.second.record == record; });
    const bool isOffered = found != last;
    if (isOffered) offers_.erase(found);
    if (!offers_.contains(priorityOf(record))) reservations_.erase(priorityOf(record));
    return isOffered;
}

void CHomeRecommender::Stop(const std::string& key) {
    auto* record = find(key);
    if (!record) return;
    reservations_.erase(priorityOf(record));
    std::erase_if(offers_, [&](auto& offer) { return offer.second.record == record; });
    CHomeCommentary::Stop(priorityOf(record));
}

void CHomeRecommender::Forget() {
    reservations_.clear();
    offers_.clear();
}

void CHomeRecommender::Stop() {
    Forget();
    CHomeCommentary::Stop();
}

void CHomeRecommender::Discard() {
    Forget();
    CHomeCommentary::Discard();
}

float CHomeRecommender::ToDelayTime(tPriority priority) const {
    return priority >= 20 && priority <= 50 ? 2 : 0;
}
