// The parts that say who the alien is.
#include "game/app/base/text/text.h"
#include "game/app/stage/action_util.h"
#include "game/app/stage/particle.h"
#include "game/chara/detail/part.h"
#include "game/chara/helper.h"
#include "game/chara/model.h"
#include "game/data/master/string_param.h"
#include "game/data/user/people/friend.h"
#include "game/data/user/status.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/text.h"
#include "game/ui/xae/xae_manager.h"

using namespace CAppUIUtil;

namespace nsCharaParts {
namespace {

// The alien itself. It shows its moves when it is tapped, and is glad of food and levels.
class CPartsSpine : public CCharaDetailPartsUI {
public:
    void Init() override {
        // The collection look has its own panels for the model and for the tap.
        bool isShowcase = Detail().Has(tCharaDetail::kCollectionLook);
        model_ = nsCharaHelper::AddModel(
            GetWidget(Root(), isShowcase ? "panel_chara_collect" : "panel_chara"), Chara().charaId);
        // Without a model no tap is bound and ReInit returns early, so the methods below can use
        // model_ unchecked.
        if (!model_) return;
        model_->SetOption(Status());
        OnTap(Root(), isShowcase ? "panel_food_2" : "panel_food", Se::None, [this] { TapAnimeSpine(); });
    }

    void ReInit(eUpdateType type) override {
        if (!model_) return;
        // The list has already taken the new alien, so the look follows each kind of update. Only
        // food and levels are celebrated.
        model_->SetOption(Status());
        if (type != kLevelUp && type != kFed) return;
        PlayOnce(eAnime::Win);
        if (type == kFed) return Sparkle("tr001_001");
        // The status is the new one, so the level that reaches the limit, say 30 of 30, already
        // gets the other text and sparkle.
        bool isAtLimit = Status().Level() >= Status().LevelLimit();
        if (Widget* place = GetWidget(Root(), "panel_text_up"))
            CAppXaeManager::Create(isAtLimit ? "tf001_002" : "tf001_001", place);
        Sparkle(isAtLimit ? "tr002_002" : "tr002_001");
    }

private:
    using eAnime = CCharaSpine::eAnime;

    void TapAnimeSpine() {
        constexpr eAnime kMoves[] = {eAnime::Win, eAnime::Attack, eAnime::Attack2, eAnime::SpAttack};
        if (isBusy_) return;
        // The counter moves on before it is used, so the first tap tries Attack and Win comes last
        // in the round. Moves that the model lacks are passed over; the loop relies on the model
        // having at least one of the four. The counter may overflow without a jump, as its range
        // is a multiple of four.
        do ++move_;
        while (!model_->IsEnabledAnime(kMoves[move_ % std::size(kMoves)]));
        gPlaySE(Se::Tap);
        PlayOnce(kMoves[move_ % std::size(kMoves)]);
    }

    void PlayOnce(eAnime anime) {
        // A move under way is not cut short; a new one is dropped until the callback clears the
        // flag and returns to idling. Food given in the meantime still sparkles, since that does
        // not pass through here.
        if (std::exchange(isBusy_, true)) return;
        model_->PlayAnime(anime, 1, [this] {
            isBusy_ = false;
            model_->PlayAnime(eAnime::Idle, CCharaMenu::kForever);
        });
    }

    void Sparkle(const char* name) {
        CAppParticle* particle = CAppParticle::create(name);
        particle->AutoRelease(true);
        // The particle is put beside the model, under the same parent, at half the model's height:
        // a model 200 high gives a y of 100.
        particle->Position({0, model_->CalcBoundingBox().size().height / 2});
        model_->getParent()->addChild(particle);
    }

    CCharaMenu* model_ = nullptr;
    unsigned move_ = 0;
    bool isBusy_ = false;
};

class CPartsTitles : public CCharaDetailPartsUI {
public:
    void Init() override {
        // Bound before the record is looked up, so the player can go back even from an alien
        // without one. The screen plays the sound itself.
        OnTap(FindWidget(Root(), "button_back"), Se::None, Actions().back);
        auto* record = Chara().FindParam();
        if (!record) return;
        nsCharaHelper::SetElementIcon(Root(), "img_element", Status().Param().Element());
        // Numbers are filled up to three digits, so 7 becomes No.007 while 1234 stays whole. Below
        // 1 the alien has no number and a text stands there.
        SetText(Root(), "txt_lib",
                record->libNo < 1 ? tStringParam::Value("CharaDetail_Empty_LibraryId")
                                  : FormatText("No.%03d", record->libNo));
        SetText(Root(), "txt_name", record->name);
        nsCharaHelper::SetRareImg(Root(), "img_rare", Status());
        // An unknown role clears the text, so nothing from the layout remains.
        auto* role = tStringParam::Find("Assign", record->assign);
        SetText(Root(), "txt_spcomb", role ? role->Value() : "");
    }
};

// What it likes to say, and what is said of it.
class CPartsText : public CCharaDetailPartsUI {
public:
    // The member pointer picks which text of the record is shown, so one class does for the speech
    // and for the description.
    bool init(const char* panel, RecordText tCharaParam::*text) {
        panel_ = panel;
        text_ = text;
        return true;
    }
    using Node::init;

    void Init() override {
        if (auto* record = Chara().FindParam())
            SetText(GetWidget(Root(), panel_), "txt_1", CAppTool::StringConvertByBR(record->*text_));
    }

private:
    const char* panel_ = nullptr;
    RecordText tCharaParam::*text_ = nullptr;
};

class CPartsProfile : public CCharaDetailPartsUI {
public:
    void Init() override {
        ImageView* photo = GetImage(Root(), "img_photo");
        const tUserStatus& player = tUserStatus::Instance();
        const tProfileData* owner = Detail().owner.get();
        // For the player's own alien the player's status is the profile, whatever owner the detail
        // carries. With neither, the default icon is shown.
        if (Detail().ownerId == player.userId) owner = &player;
        owner ? nsCharaHelper::SetUserIconAsyncLoad(photo, owner)
              : SetImageAuto(photo, "chara/chr_htn_icon.png");
    }
};

class CPartsLuck : public CCharaDetailPartsUI {
public:
    void Init() override { nsCharaHelper::SetLuck(Root(), &Chara()); }
    // Luck is read from the current alien each time, so the first showing and a refresh are the
    // same work.
    void ReInit(eUpdateType) override { Init(); }
};

// Hints that its next child will be another alien.
class CPartsEvolPossibility : public CCharaDetailPartsUI {
public:
    void Init() override {
        // The level is checked first, so the evolution stage is worked out only for an alien at
        // its limit.
        Hint("img_evol",
             Status().Level() >= Status().LevelLimit() && Status().CalcEvolveStage(nullptr, nullptr));
        Hint("img_evol_miracle", tUserChara::CheckMiracleMutation(Chara()));
    }
    void ReInit(eUpdateType) override { Init(); }

private:
    void Hint(const char* name, bool applies) {
        Widget* hint = SetVisible(Root(), name, applies);
        // Init runs again on each refresh. Without the check for running actions, another scaling
        // would be laid over the one still going.
        if (hint && applies && hint->getNumberOfRunningActions() == 0)
            CAppActionUtil::BalloonScaling(hint, 1, 1.1f);
    }
};

}  // namespace

CCharaDetailPartsUI* MakePartsSpine() { return makeRef<CPartsSpine>(); }
CCharaDetailPartsUI* MakePartsTitles() { return makeRef<CPartsTitles>(); }
// The same class twice: this one fills the speech panel from cliche, the next the other panel from
// flavor.
CCharaDetailPartsUI* MakePartsFlaver() { return makeRef<CPartsText>("panel_speech", &tCharaParam::cliche); }
CCharaDetailPartsUI* MakePartsInfo() { return makeRef<CPartsText>("panel_flaver", &tCharaParam::flavor); }
CCharaDetailPartsUI* MakePartsProfile() { return makeRef<CPartsProfile>(); }
CCharaDetailPartsUI* MakePartsLuck() { return makeRef<CPartsLuck>(); }
CCharaDetailPartsUI* MakePartsEvolPossibility() { return makeRef<CPartsEvolPossibility>(); }

}  // namespace nsCharaParts
