// Awakening: an alien at the end of its evolution takes in another one of its kind. Here are its icon and
// gauge on the detail screen, and the question "menu_charaawake_check" that follows the choice of the other
// one.
#include "game/app/base/flow/call.h"
#include "game/app/stage/action_util.h"
#include "game/battle/ui/null_tracer.h"
#include "game/chara/detail/part.h"
#include "game/chara/growth/care_rules.h"
#include "game/chara/helper.h"
#include "game/chara/model.h"
#include "game/data/master/string_param.h"
#include "game/menu/dialog_node.h"
#include "game/menu/routes/params/chara/detail_update.h"
#include "game/menu/scene_wrappers.h"
#include "game/menu/tutorial/tutorial_trait.h"
#include "game/net/net_param.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/text.h"
#include "game/ui/widget/rounded_bar.h"
#include "game/ui/xae/xae.h"

using namespace CAppUIUtil;

namespace nsCharaParts {
namespace {

// Init finds the widgets once, and ReInit brings count, gauge and icon up to date after each
// change. Without the icon or the last stage of the evolution both return early and the part does
// nothing.
class CPartsAwake : public CCharaDetailPartsUI {
public:
    void Init() override {
        Widget* page = GetWidget(Root(), "panel_grow_special");
        icon_ = GetImage(page, "img_icon_3");
        gauge_ = GetImage(page, "img_bar_special_2");
        last_ = tCharaParam::FindLastEvolveCharaParam(Chara().charaId.c_str());
        if (!icon_ || !last_) return;
        SetVisible(page, "panel_animelocate", true);
        icon_->loadTexture(last_->GetIconPath());
        // An alien at an earlier stage sees the icon, but no gauge.
        CAppUIUtil::Show(gauge_, Chara().charaId == last_->id);
        // Made before ReInit is called, which sets its percentage.
        bar_ = UIRoundedLoadingBar::create(GetLoadingBar(gauge_, "bar_1"), true);
        ReInit(kRefresh);
    }

    void ReInit(eUpdateType) override {
        if (!icon_ || !last_) return;
        // The cap keeps the unsigned most - count from wrapping below zero. With a maximum of 4
        // and 3 awakenings the bar stands at 75 and 1 remains. Without a rarity record the maximum
        // is 0, and the bar is full.
        unsigned most = nsChara::AwakeMax(Chara().FindParam()),
                 count = std::min(Chara().TimesAwakened(), most);
        if (bar_) bar_->setPercent(nsCCharaFeeds::GetPercent(count, most));
        SetText(gauge_, "txt_1", tStringParam::ValueWithFormat("gChara_Feed_Remain", most - count));
        UpdateIcon();
    }

private:
    void UpdateIcon() {
        // The alien itself is left out, or it would count as its own material.
        auto materials = std::ranges::count_if(tUserChara::Instance().charas, [&](auto& other) {
            return other->slotId != Chara().slotId && nsChara::IsAwakeMaterial(*other, *last_);
        });
        bool isMax = tUserChara::CheckAwakeMax(Chara());
        // All three must hold. Before the last stage the number of materials is shown all the
        // same, but the icon stays gray.
        bool canAwake = materials > 0 && Chara().charaId == last_->id && !isMax;
        // The number turns red at 0. At the maximum it gives way to "panel_txt_max".
        CAppUIUtil::Show(SetText(icon_, "txt_icn_num1",
                                 FormatText(materials ? "x$c{WHITE}%d" : "x$c{RED}%d", materials), true),
                         !isMax);
        CAppUIUtil::Show(GetWidget(icon_, "panel_txt_max"), isMax);
        icon_->setColor(canAwake ? Color3::kWhite : Color3::kGray);
        Swell(canAwake);
        if (canAwake) {
            OnTap(icon_, Se::Decide, Actions().awake);
        } else {
            // A gray icon still answers a tap: it explains awakening instead of starting it.
            OnTap(icon_, Se::Tap, [] { CTutorialUtil::CreateTutorial(CTutorialUtil::kAwakening); });
        }
    }

    // The motion places the icon, too: in the middle of "panel_animelocate".
    void Swell(bool swells) {
        // Nothing is done when the state stays the same, so a refresh does not start the motion
        // again.
        if (swells == (swelling_ != nullptr)) return;
        // The member is cleared first, while the RefPtr keeps the node alive until the block ends.
        // The scale goes back to 1 so that no size from the motion stays behind.
        if (RefPtr<Node> before = std::exchange(swelling_, nullptr)) {
            before->removeFromParent();
            icon_->setScale(1);
            return;
        }
        CAppXae* motion = CAppXae::create("icon_anim");
        motion->Play(0, /*looped=*/true);
        // The motion hangs under the tracer, so removing the tracer takes both away.
        icon_->addChild(swelling_ = nsBattle::nsUI::CXaeNullTracer::create(motion, "s_anim"));
        swelling_->addChild(motion);
    }

    const tCharaParam* last_ = nullptr;  // of its evolution
    Node* swelling_ = nullptr;           // in the icon, while that can be tapped
    ImageView *icon_ = nullptr, *gauge_ = nullptr;
    UIRoundedLoadingBar* bar_ = nullptr;
};

}  // namespace

CCharaDetailPartsUI* MakePartsAwake() { return makeRef<CPartsAwake>(); }

}  // namespace nsCharaParts

namespace {

// The two aliens are those of the request that tUserChara has ready.
class CPersonalityAwakeCheck : public CMenuDialogBaseNode {
public:
    // The parameter is not used: sendSlotId and sendSubSlotId have to be set before this scene is
    // pushed.
    bool Initialize(Ref*) {
        tUserChara& section = tUserChara::Instance();
        auto target = section.GetUserCharaBySlotId(section.sendSlotId);
        auto material = section.GetUserCharaBySlotId(section.sendSubSlotId);
        // This is 0 both when the material is gone and when it has no rarity record, so the test
        // below covers either case before the material is dereferenced.
        unsigned most = material ? nsChara::AwakeMax(material->FindParam()) : 0;
        if (!target || !most) return false;

        CMenuDialogBase::Initialize(this, "UI/chara_compose_dialog.json", 0, nBackMask::Dark);
        CImageTrait::SetData(GetRoot(), "img_icon", *material);
        nsCharaHelper::SetCharaLevelTxt(GetRoot(), material.get(), "txt_icn_lv");
        nsCharaHelper::AddModel(GetLayout("panel_chara"), target->charaId);
        nsCharaHelper::SetCharaLevelTxt(GetRoot(), target.get(), "txt_chara_lv");
        SetText("txt_num_1", FormatText("%d/%d", target->TimesAwakened(), most));
        // With a maximum of 5, a target awakened once and a material not yet awakened, the two
        // texts read "1/5" and "2/5".
        SetText("txt_num_2", FormatText("%d/%d", nsChara::AwakeCountAfter(*target, *material), most));
        CAppActionUtil::CursorLRMove(GetImage("img_yaji1"));

        OnTap(1, Se::Decide, [this] {
            // The callback just sets the flag. The way back to the detail screen is taken by the
            // next AnimeIn.
            PushScene("memu_charaawake_t", true, CNetParam::create(nullptr, [this] { isDone_ = true; }));
        });
        OnTap(2, Se::Cancel, [this] { PopScene(); });
        OnBackKey([this] { PopScene(); });
        AnimeIn();
        return true;
    }

    using CMenuDialogBaseNode::AnimeIn;
    // The call in Initialize finds isDone_ false and shows the question. Once the request has
    // succeeded, the next call returns to the detail screen and asks it to update its parts; done
    // is not called then.
    void AnimeIn(Done done = nullptr) override {
        if (!isDone_) return CMenuDialogBaseNode::AnimeIn(std::move(done));
        PopRepeatScene("menu_charadetail_custom", false, CUpdatePartsParam::create(true));
    }

private:
    bool isDone_ = false;
};

const CSceneFactoryMethod kScene("menu_charaawake_check", SceneOf<CPersonalityAwakeCheck>);

}  // namespace
