/*
 * Stages the appearance of a new alien: a light, a rarity effect, then the alien with its name and
 * flavour text. create() only prepares and hides the parts, and Play() starts the light. From then
 * on markers inside the light's animation drive the sequence, calling back to start the rarity
 * effect, show the alien and finish. onAppeared_ and onFinished_ tell the owner how far it has
 * come.
 */
#include "game/chara/hatch/birth.h"

#include "game/app/base/text/text_format.h"
#include "game/app/stage/screen.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/rules/labels.h"
#include "game/ui/chara/chara_menu.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/string_trait.h"
#include "game/ui/layout/text.h"

namespace nsMenu::nsDirection {

CBirth* CBirth::create(CCharaMenu* model) {
    auto* birth = makeRef<CBirth>();
    birth->setOpacity(0);
    const tCharaParam* chara = model ? model->Param().CharaParam() : nullptr;
    // `rare` counts from 0: a value of 2 makes 3 stars and the effects "me001_103a" and
    // "me001_103b". Without a model or its record the lowest is used.
    int stars = chara ? static_cast<int>(chara->rare) + 1 : 1;
    std::string rarity = FormatText("me001_10%da", stars);

    // The light loops for ever, so only one that is missing ends.
    birth->RegisterXaePlayer({"xae_backlight", FormatText("me001_10%db", stars)}, [birth] {
        // Without a light no marker would ever fire, so this does the work of "chr_on" and "next",
        // with the window's centre as the place. Otherwise the owner would wait for ever.
        birth->ShowCharacter(CAppTool::WinCenter());
        birth->Finish();
    });
    birth->RegisterXaePlayer({"xae_rarity", rarity});
    // The model may be null; the sequence then runs without an alien.
    if ((birth->model_ = model)) {
        model->setVisible(false);
        birth->addChild(model);
    }
    birth->RegisterLayout({"layout_flavor", "UI2/gacha_result.json"});
    birth->RegisterPanel({"panel_background", "panel_1"}, "layout_flavor");
    CAppUIUtil::Show(birth->GetLayout("layout_flavor"), false);

    // The light carries a marker named like the rarity effect, which gives that effect its cue.
    birth->RegisterMarkerCallback(rarity, [birth](Node*, const std::string&, const Mat4&) {
        birth->PlayLooping("xae_rarity");
        return true;
    });
    birth->RegisterMarkerCallback("chr_on", [birth](Node* light, const std::string&, const Mat4& transform) {
        // Elements 12 and 13 of the matrix are its x and y translation: a light at (320, 480) and
        // a marker at (10, 50) put the alien at (330, 530).
        birth->ShowCharacter(light->getPosition() + Vec2{transform.m[12], transform.m[13]});
        return true;
    });
    birth->RegisterMarkerCallback("next", [birth](Node*, const std::string&, const Mat4&) {
        birth->Finish();
        return true;
    });
    return birth;
}

void CBirth::Play() { PlayLooping("xae_backlight"); }

void CBirth::PlayLooping(const std::string& player) {
    GetXaePlayer(player, [](CAppXae* effect) {
        effect->setVisible(true);
        effect->Play(0, true);
        effect->SetLabelLoop("loop", "loop_out");
    });
}

// With no alien to show, the display is skipped but onAppeared_ is still called, so that whoever
// waits for it goes on.
void CBirth::ShowCharacter(Vec2 place) {
    if (const tCharaParam* chara = model_ ? model_->Param().CharaParam() : nullptr) {
        model_->setVisible(true);
        model_->setPosition(place);
        // Mirrors the model whatever its sign was: 1.2 and -1.2 both become -1.2, so a second call
        // doesn't turn it back.
        model_->setScale(-std::abs(model_->getScaleX()), model_->getScaleY());
        model_->PlayAnime(CCharaMenu::eAnime::Appear, 1);

        Layout* texts = GetLayout("layout_flavor");
        CAppUIUtil::Show(texts, true);
        CAppUIUtil::SetText(texts, "txt_arienname", chara->GetName());
        CAppUIUtil::SetText(texts, "txt_flavor_1", CStringTrait::Escape(chara->flavor));
        if (const tCharaBaseParam* base = chara->FindBaseParam())
            CImageTrait::LoadData(texts, "img_icnzoku",
                                  CGameTool::ElementIconStr(static_cast<int>(base->element)));
    }
    callOnce(onAppeared_);
}

// The light loops and may pass its marker again, hence callOnce.
void CBirth::Finish() { callOnce(onFinished_); }

}  // namespace nsMenu::nsDirection
