/*
 * Brings fighters into view on spaceships. ShowCharacter lands one by its index, while helpers
 * pass through the roster's lists: CallHelpers puts those whose time has come into waiting,
 * WaveListener_Arriving lands as many as fit and moves them to entering, and WaveListener_Arrived
 * moves them to onField and switches them to AutoMode. Both ways go through Appearance, whose ship
 * calls back at a marker, and it's then that Reveal makes the fighter visible.
 */
#include "game/battle/direction/appeared_ship.h"
#include "game/battle/rules/geometry.h"
#include "game/battle/rules/utility.h"
#include "game/battle/scene/main.h"
#include "game/battle/script/settings.h"
#include "game/battle/ui/commentary.h"
#include "game/battle/ui/hit_point.h"
#include "game/data/user/quest/quest.h"

namespace nsBattle::nsScene {
namespace {

using nsScript::CSettings;

// Those still landing count too; without them their places would be given out a second time.
constexpr unsigned kOnField = CRoster::kActive | CRoster::kEntering | CRoster::kPlayerSide;

}  // namespace

// --- Landing ---

Node* CMain::ShowCharacter(int index) {
    CTargetable* fighter = TryFind(mode_.characterShowListingType, index);
    if (!fighter) return nullptr;
    int place = PlaceOf(fighter, index);
    commands_[fighter->getTag()].Clear();
    StandAt(fighter, place);
    fighter->Idle(false);
    // The ship may outlast the fighter, so the callback holds it weakly and does nothing once it's
    // gone.
    Appearance(fighter, spaceships_[fighter->getTag()], place, [this, landed = WeakPtr(fighter)] {
        if (landed) Reveal(landed.get());
    });
    return fighter;
}

Node* CMain::Appearance(CTargetable* fighter, const std::string& spaceship, int place,
                        std::function<void()> done) {
    auto* ship = nsDirection::CAppearedShip::create(spaceship);
    if (!ship) return nullptr;
    ship->setFlippedX(fighter->IsTurnRight());
    auto once = std::make_shared<std::function<void()>>(std::move(done));
    ship->SetMarkerListener("chr", [once] { callOnce(*once); });
    ship->setScale(fighter->getScaleX(), fighter->getScaleY());
    ship->SpaceshipOffset(CSettings::SpaceshipOffset(place));
    Vec2 location = CSettings::Location(place, CSettings::SpaceshipBasis(place));
    // y 40 gives -40 and y 100 gives -100, so ships lower on the screen get the higher order.
    layer_->Add(CLayer::kSpaceship, ship, static_cast<int>(-location.y));
    nsUtility::gAbsoluteLocation(ship, location);
    return ship;
}

// A helper is pointed out for a while, with the picture of its player.
void CMain::Reveal(CTargetable* fighter) {
    fighter->setVisible(true);
    if (!helperFriends_.contains(fighter->getTag())) return;
    RegisterSelection(fighter, /*autoHide=*/true);
    RegisterUserIcon(fighter, /*autoHide=*/true);
}

// --- Joining the fight ---

// For the time that a step has taken on the battle's clock.
void CMain::CallHelpers(float from, float to) {
    constexpr float kNotice = 3;
    // Open at the start and closed at the end, so that steps in a row hit a time once. A helper
    // due at 10 is announced in the step from 6.9 to 7, not in that from 7 to 7.1.
    auto isNow = [=](float time) { return from < time && time <= to; };
    CRoster::Members& waiting = roster_.Players().waiting;
    for (const CRoster::tArrival& arrival : roster_.schedule) {
        if (isNow(arrival.time - kNotice)) Comment(nsUI::CCommentary::kHelperComing);
        if (isNow(arrival.time)) waiting.push_back(arrival.helper);
    }
    // Also asked in steps without an arrival: whoever found the field full gets in once a place is
    // free.
    if (!waiting.empty() && roster_.Count(kOnField) < CSettings::Capacity()) wave_->Arrive();
}

void CMain::WaveListener_Arriving() {
    CRoster::tGroup& party = roster_.Players();
    int capacity = CSettings::Capacity();
    tActors coming = roster_.List(CRoster::kWaiting | CRoster::kPlayerSide);
    // With a capacity of 5, 4 on the field and 3 waiting, one comes; the others stay in waiting
    // for a later arrival.
    coming.resize(std::clamp(capacity - roster_.Count(kOnField), 0, static_cast<int>(coming.size())));

    for (CTargetable* fighter : coming) {
        int place = fighter->getTag() % capacity;
        StandAt(fighter, place);
        if (auto* gauge = fighter->HitPointGuage()) gauge->Hide();
        SetTouchable(fighter, false);
        Arriving(fighter, place, [this, fighter] {
            Reveal(fighter);
            fighter->Idle(false);
        });
        if (auto owner = helperFriends_.find(fighter->getTag()); owner != helperFriends_.end()) {
            tQuestGameData::Instance().failureHelpers.push_back(
                std::make_shared<tFriendData>(*owner->second));
            nsUtility::gDiscover(std::vector<const tFriendData*>{owner->second.get()});
        }
        fighter->GraphicsLevel(graphics_);
        Comment(nsUI::CCommentary::kHelperEntered, fighter);
    }
    // The whole group is moved before the first ability runs, so that it meets a roster with all
    // of them in entering.
    for (CTargetable* fighter : coming) CRoster::Move(fighter, party.waiting, party.entering);
    for (CTargetable* fighter : coming) {
        nsUtility::gAbilityCheckAndExec(nsAbility::kBattleStart, fighter);
        fighter->Fix();
    }
    ShowBalloonsOver(CRoster::kEntering | CRoster::kPlayerSide);
}

void CMain::Arriving(CTargetable* fighter, int place, std::function<void()> done) {
    Appearance(fighter, fighter->Spaceship(), place, std::move(done));
}

void CMain::WaveListener_Arrived() {
    for (CTargetable* fighter : roster_.List(CRoster::kEntering | CRoster::kPlayerSide)) Arrived(fighter);
}

void CMain::Arrived(CTargetable* fighter) {
    fighter->AutoMode();
    if (auto* gauge = fighter->HitPointGuage()) gauge->Show();
    SetTouchable(fighter, true);
    CRoster::Move(fighter, roster_.Players().entering, roster_.Players().onField);
}

}  // namespace nsBattle::nsScene
