/*
 * Fills numbered places on the stage with walking characters and keeps what belongs to them at
 * their side. BuildView finds the places and gives those for characters a walker; RebuildView puts
 * the deck and the visitors into them, renews the hints and moves the rent bubble on; UpdateView
 * lets the walkers move before anything that follows them. One index ties a visitor to its place,
 * photo and cursor, so these lists must keep their order. The bubble goes from None through
 * Offered, Collected and Leaving back to None, partly in callbacks that just set the state.
 */
#include "game/home/modules/rent.h"

#include "game/app/stage/action_util.h"
#include "game/app/stage/nodes.h"
#include "game/app/stage/screen.h"
#include "game/data/master/string_param.h"
#include "game/data/user/chara/deck.h"
#include "game/data/user/people/friend.h"
#include "game/data/user/status.h"
#include "game/home/modules/walker.h"
#include "game/home/recommender.h"
#include "game/home/rising_reward.h"
#include "game/menu/routes/detail_openers.h"
#include "game/menu/routes/profile_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/social/player_panel.h"
#include "game/ui/layout/emblem_trait.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/widget/item_panel.h"
#include "game/ui/xae/xae_trait.h"

using CAppUIUtil::FindWidget;

namespace {

// BuildSelfCharacter fills no more places than this, even if the stage has more.
constexpr size_t kDeckSize = 3;
constexpr int kCursorsInFront = 1 << 20;  // more than any height on the stage

class CHomeRentResult : public CRisingReward {
public:
    CHomeRentResult() : CRisingReward("se_014_chokin_get") {}
    void FillPanel(Widget* panel) override {
        CGameTool::ItemPanel::SetCount(panel, "txt_rent_reward", tUserStatus::Instance().rentGold);
    }
};
const CSceneFactoryMethod kScene("menu_homerentresult", SceneOf<CHomeRentResult>);

}  // namespace

CHomeRent::Places CHomeRent::FindPlaces(const char* pattern) const {
    Places places;
    for (Node* node : stage_->search(pattern)) {
        auto* place = dynamic_cast<Layout*>(node);
        if (!place) continue;
        // The tag is the index in the list, where nodes that are no Layout do not count: a Layout,
        // an image and a Layout give the tags 0 and 1. It still leads from a cursor to its visitor
        // when the cursors have been sorted.
        place->setTag(places.size());
        place->setVisible(false);
        places.push_back(place);
    }
    return places;
}

void CHomeRent::BuildView(Layout* root, Time) {
    stage_ = CAppUIUtil::GetLayout(root, "panel_stage_node");
    // Without a stage the lists stay empty and the pop null, so later calls have no character,
    // photo or bubble to handle.
    if (!stage_) return;
    own_ = FindPlaces("panel_self_node_[[:digit:]]");
    friends_ = FindPlaces("panel_friend_node_[[:digit:]]");
    photos_ = FindPlaces("panel_photo_node_[[:digit:]]");
    cursors_ = FindPlaces("panel_cursor_node_[[:digit:]]");
    // Each place for a character gets its walker here, which is why other methods use
    // CHomeWalker::Of on these places without a check.
    for (Layout* place : own_) CHomeWalker::Attach(place, gridder_, "panel_self_regions");
    for (Layout* place : friends_) CHomeWalker::Attach(place, gridder_, "panel_friend_regions");
    for (Layout* photo : photos_) {
        Widget* holder = FindWidget(photo, "panel_emblem_node");
        // Added once here; BuildPop later puts the visitor's emblem into it.
        CAppTool::AddLayout(holder, "UI/emblem_icon.json");
    }
    // A second list, because UpdateBreedCursor sorts it in every frame, while cursors_ has to stay
    // in the order of the visitors.
    for (Layout* cursor : cursors_)
        cursorsByDepth_.push_back(
            {cursor, FindWidget(cursor, "img_cursor"), FindWidget(cursor, "panel_cursor_origin")});
    BuildRentPop(root);
}

void CHomeRent::RebuildView(Layout*, Time) {
    BuildSelfCharacter(own_);
    BuildFriendCharacter(friends_);
    // Comes after the characters, since the hints look for who stands where. It also hides the
    // cursors that BuildFriendCharacter has just shown, until the guide calls for them; without a
    // recommender they stay visible.
    if (recommender_) BuildRecommender();
    if (pop_) ForwardRentPop();
}

void CHomeRent::UpdateView(Layout*, Time) {
    // The walkers go first: photos, cursors and bubble take position and height from them, and the
    // sorting of the cursors needs the heights that UpdateFriendNodes has set.
    for (const Places* places : {&own_, &friends_})
        for (Layout* place : *places) CHomeWalker::Of(place)->Follow();
    UpdateFriendNodes();
    UpdateBreedCursor();
    // Looked up anew, since a rebuild can change who comes first.
    Layout* renter = FindRenter();
    if (!bubble_ || !renter) return;
    bubble_->setPosition(CHomeWalker::Of(renter)->PointAt(1));
    bubble_->setLocalZOrder(renter->getLocalZOrder());
}

// --- Characters ---

CCharaMenu* CHomeRent::FindSpine(Layout* place) {
    CHomeWalker* walker = CHomeWalker::Of(place);
    // Null both for a place without a walker and for one that stands empty.
    return walker ? walker->GetChara() : nullptr;
}

void CHomeRent::BuildCharacter(Layout* place, const tUserCharaOne* chara, Function onLongTap) {
    CHomeWalker* walker = CHomeWalker::Of(place);
    // Returns before onLongTap is used, so that one may be null for an empty place.
    if (!chara) return walker->Clear();
    walker->Show(*chara);
    // The tap holds a bare pointer to the walker, which has to live as long as the touch event.
    SetLongTapEvent(walker->GetTouchPanel(), WithSound(Se::Tap, [walker] { walker->React(); }), onLongTap);
}

void CHomeRent::BuildSelfCharacter(const Places& places) {
    const auto deck = tUserDeck::Instance().DeckData(tUserStatus::Instance().deckNo).slotIds;
    for (size_t i = 0; i < std::min(places.size(), kDeckSize); ++i) {
        // A slot without a character gives null, and its place is emptied.
        auto chara = tUserChara::Instance().GetUserCharaBySlotId(deck[i]);
        BuildCharacter(places[i], chara.get(), chara ? CreateDetailTouchEvent(*chara) : nullptr);
    }
}

CHomeRent::Function CHomeRent::CreateDetailTouchEvent(const tUserCharaOne& chara) {
    // Captures a copy of the character, so the event does not depend on the reference and hands on
    // the data as they were at the rebuild.
    return WithSound(Se::Decide, [owner = GetParent(), chara] {
        CGameTool::Scene::PushCharaDetail_Self(chara, owner, [owner] { owner->AnimeOut(); });
    });
}

void CHomeRent::BuildFriendCharacter(const Places& places) {
    const Records<tFriendData>& visitors = tFriend::Instance().visitors;
    // Runs over the places, not the visitors: with two visitors and four places the last two are
    // emptied, and their photos and cursors hidden. Visitors beyond the last place are left out.
    for (size_t i = 0; i < places.size(); ++i) {
        const Friend visitor = i < visitors.size() ? visitors[i] : nullptr;
        const auto chara = visitor ? visitor->Chara_Combat() : nullptr;
        // The shared pointer keeps the visitor's record alive for the event, even if the list of
        // visitors is replaced meanwhile.
        const Function showDetail = WithSound(Se::Decide, [owner = GetParent(), visitor] {
            CGameTool::Scene::PushCharaDetail_OtherFromHome(visitor, owner, [owner] { owner->AnimeOut(); });
        });
        BuildCharacter(places[i], chara.get(), showDetail);
        // Depends on the character, so a visitor without one gets no photo either.
        if (i < photos_.size()) BuildPop(photos_[i], chara ? visitor : nullptr);
        if (i >= cursors_.size()) continue;
        cursors_[i]->setVisible(chara != nullptr);
        // The same for a short and a long tap, unlike on the character itself, which reacts to the
        // short one.
        SetLongTapEvent(FindWidget(cursors_[i], "panel_cursor_touch"), showDetail, showDetail);
    }
}

// --- What follows a visitor ---

void CHomeRent::BuildPop(Layout* photo, const Friend& visitor) {
    photo->setVisible(visitor != nullptr);
    if (!visitor) return;
    const Function open = WithSound(Se::Decide, [this, visitor] { OpenProfile(*visitor); });
    SetLongTapEvent(FindWidget(photo, "panel_photo_touch"), open, open);
    CImageTrait::SetData(photo, "img_photo", *visitor);
    CFriendWidget::FriendTypeSetUp(CAppUIUtil::GetText(photo, "txt_relation"),
                                   CAppUIUtil::GetImage(photo, "img_relation_frame"), visitor->userId);
    CEmblemTrait::BuildPanel(FindWidget(photo, "panel_emblem_node"),
                             tEmblemParam::Find(visitor->emblemId.c_str()));
}

void CHomeRent::OpenProfile(const tFriendData& visitor) {
    nsProfileDetail::PushScene(GetParent(), nsProfileDetail::kHomeRent, visitor);
}

bool CHomeRent::ShowDialog(const std::string& friendId) {
    // Searches all visitors, including those for whom the stage has no place.
    for (const Friend& visitor : tFriend::Instance().visitors) {
        if (visitor->userId != friendId) continue;
        OpenProfile(*visitor);
        return true;
    }
    return false;
}

void CHomeRent::UpdateFriendNodes() {
    for (size_t i = 0; i < friends_.size(); ++i) {
        const CHomeWalker* walker = CHomeWalker::Of(friends_[i]);
        // An empty place has nothing to follow; its photo was hidden at the rebuild.
        if (!walker->GetChara()) continue;
        auto follow = [&](const Places& nodes, float height, int inFront) {
            if (i >= nodes.size()) return;
            nodes[i]->setPosition(walker->PointAt(height));
            // A character at height 300 gives its photo 300 and its cursor 1048876. The cursors
            // thus come before the characters but keep the order among themselves.
            nodes[i]->setLocalZOrder(friends_[i]->getLocalZOrder() + inFront);
        };
        follow(photos_, 1, 0);
        follow(cursors_, 0.5f, kCursorsInFront);
    }
}

uint8_t CHomeRent::CursorOpacity(float distance, float near, float far) {
    // Testing far first keeps equal bounds from dividing by zero. With near 40 and far 120 a
    // distance of 80 gives 127, the half of 255 cut to a whole number.
    if (distance >= far) return 255;
    return distance <= near ? 0 : static_cast<uint8_t>((distance - near) / (far - near) * 255);
}

void CHomeRent::UpdateBreedCursor() {
    // From front to back. The tag settles equal heights; the sort is not stable, and cursors could
    // otherwise change places between frames.
    std::ranges::sort(cursorsByDepth_, std::greater(), [](const tCursor& cursor) {
        return std::pair(cursor.node->getLocalZOrder(), cursor.node->getTag());
    });
    const Widget* inFront = nullptr;
    for (const tCursor& cursor : cursorsByDepth_) {
        uint8_t opacity = 255;
        if (cursor.image && inFront && cursor.origin) {
            // The size of the origin widget serves as two distances: its width is near, its height
            // far.
            const Size range = cursor.origin->getContentSize();
            const Vec2 way = CAppTool::toWorld(cursor.image) - CAppTool::toWorld(inFront);
            opacity = CursorOpacity(way.length(), range.width, range.height);
        }
        if (cursor.image) cursor.image->setOpacity(opacity);
        // A cursor is measured against its direct neighbour in front. A missing image leaves null
        // here, so the next cursor stays opaque.
        inFront = cursor.image;
    }
}

// --- The rent ---

void CHomeRent::BuildRentPop(Layout* root) {
    Widget* reward = FindWidget(root, "panel_rent_reward");
    if (reward) reward->setVisible(false);
    bubble_ = FindWidget(stage_, "panel_rent_node");
    if (!bubble_) return;
    bubble_->setVisible(false);
    pulsing_ = FindWidget(bubble_, "panel_rent_scale");
    Widget* item = FindWidget(bubble_, "img_rent_item");
    // If one of these is missing the pop stays null, RebuildView never calls ForwardRentPop, and
    // the bubble remains hidden.
    if (!recommender_ || !pulsing_ || !item) return;
    pop_ = CAppUIUtil::OnTap(bubble_, "img_rent_pop", Se::None, [=, this] {
        // Off at once, so that a second tap cannot collect again while the first is under way. If
        // the callback never comes, the state is still Offered and the next rebuild turns the
        // touch on again.
        pop_->setTouchEnabled(false);
        nsHomeReward::MoveOnto(reward, item);
        // The callback just notes the result; the bubble leaves at the next rebuild.
        nsHomeReward::Collect(GetParent(), "homerent_t", {reward}, [this] { rent_ = Rent::Collected; });
    });
}

// The first place of a party may be free.
Layout* CHomeRent::FindRenter() const {
    // If the first place is empty and the second filled, the second is the renter.
    auto place = std::ranges::find_if(own_, &CHomeRent::FindSpine);
    return place == own_.end() ? nullptr : *place;
}

void CHomeRent::ForwardRentPop() {
    // One step for each rebuild. While the bubble is Leaving neither branch fits, so new rent
    // waits for the first rebuild after it has gone.
    if (rent_ == Rent::None && tUserStatus::Instance().rentEnable) {
        rent_ = Rent::Offered;
        nsHomeReward::PopUp(bubble_);
        nsHomeReward::Pulse(pulsing_);
    } else if (rent_ == Rent::Collected) {
        rent_ = Rent::Leaving;
        if (Layout* renter = FindRenter()) CHomeWalker::Of(renter)->Cheer();
        nsHomeReward::PopAway(bubble_, [this] { rent_ = Rent::None; });
    }
    // On from the very rebuild that offers the bubble, and off in all other states.
    pop_->setTouchEnabled(rent_ == Rent::Offered);
}

// --- What the guide says of them ---

void CHomeRent::BuildRecommender() {
    BuildSnsRecommender();
    BuildBreedRecommender();
    Recommend("alienFeeding", own_, [](auto& alien) { return alien.Status().TotalEatingCount() == 0; });
    // Level 1 with nothing added fits; level 1 with 1 added makes 2 and does not.
    Recommend("alienStrengthening", own_,
              [](auto& alien) { return alien.Status().Level() + alien.Status().AddedLevel() < 2; });
    // Ignores the character, so the hint lands on the first one present, the same that carries the
    // bubble.
    Recommend("alienRent", own_, [](auto&) { return tUserStatus::Instance().rentEnable; });
    Recommend("alienBreeding", friends_, [](auto& alien) { return alien.Status().Param().Rare() > 4; });
    recommender_->Accept("alienBreeding_2");
}

void CHomeRent::Recommend(const char* key, const Places& places,
                          const std::function<bool(const CHomeWalker&)>& fits) {
    for (Layout* place : places) {
        const CHomeWalker* walker = CHomeWalker::Of(place);
        // The first fit ends the search; if none fits, the key is not entered.
        if (!walker->GetChara() || !fits(*walker)) continue;
        Layout* locator = CHomeCommentary::QueryLocator(place, place->getName() + "@cursor");
        // Raises the locator by half the height of the character: by 60 for one of 120.
        locator->setPositionY(locator->getPositionY() + walker->GetChara()->hitSize.height / 2);
        const tUserStatus& status = tUserStatus::Instance();
        return recommender_->Accept(key, locator,
                                    {{"${交配回数}", std::to_string(status.rentCount)},
                                     {"${使用料}", std::to_string(status.rentGold)}});
    }
}

void CHomeRent::BuildSnsRecommender() {
    auto removeArrow = [](Widget* photo) {
        CXaeTrait::Delete(dynamic_cast<CAppXae*>(photo->getChildByName("@Arrow")));
    };
    const Records<tFriendData>& visitors = tFriend::Instance().visitors;
    std::vector<Widget*> linked;
    for (size_t i = 0; i < photos_.size(); ++i) {
        Widget* photo = FindWidget(photos_[i], "panel_photo_touch");
        if (!photo) continue;
        // Taken off at every rebuild, since the photo may by now belong to a visitor who is not
        // linked.
        removeArrow(photo);
        if (i < visitors.size() && visitors[i]->IsValid_Twitter()) linked.push_back(photo);
    }
    if (linked.empty()) return;
    // Holds its own copy of the list, as it may run after this method has returned.
    auto point = [linked] {
        for (Widget* photo : linked) {
            CAppXae* arrow = CXaeTrait::Create("effect/hf002_003.xae", "@Arrow");
            arrow->setPosition(photo->getContentSize().width / 2, photo->getContentSize().height / 2);
            arrow->Play(0, true);
            CXaeTrait::Replace(photo, arrow);
        }
    };
    // One function puts the arrows up, the other takes them down; they agree on the name "@Arrow".
    recommender_->Accept("snsInduction", nullptr, nullptr, point,
                         [=] { std::ranges::for_each(linked, removeArrow); });
}

void CHomeRent::BuildBreedRecommender() {
    for (Layout* cursor : cursors_) cursor->setVisible(false);
    auto point = [this] {
        for (const tCursor& cursor : cursorsByDepth_) {
            // The list is sorted by depth, so the position in this loop says nothing about the
            // visitor; the tag does. Whether a character stands there is asked when the guide
            // points, not when the hint is entered.
            const size_t index = cursor.node->getTag();
            cursor.node->setVisible(index < friends_.size() && FindSpine(friends_[index]));
            if (!cursor.image) continue;
            // Back to the start first, or a repeated call would begin wherever the last movement
            // had left the image.
            cursor.image->setPosition(0, 0);
            CAppActionUtil::CursorDirMove(cursor.image, cursor.image->getTag(), 0.4f, 18);
        }
    };
    // With a limit of 3, an hcValue of 2 enters both keys and an hcValue of 3 just the second.
    // CHomeBreed withdraws both when it has no use for them.
    if (tUserStatus::Instance().hcValue < tConstParam::Value("hatchCountForVisitorBreeding", 1))
        recommender_->Accept("visitorBreeding", nullptr, nullptr, point);
    recommender_->Accept("visitorBreeding_2", nullptr, nullptr, point);
}
