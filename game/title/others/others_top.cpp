// What is seldom needed: terms, contact, hand-over, reset, and the way to the title.
#include "game/data/master/string_param.h"
#include "game/menu/routes/scene_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/text.h"
#include "game/ui/list/scroll_list.h"

namespace {

// Shows a scrolling list made from a table, in the table's order: a panel's index picks its entry.
// A tap goes to Open, which pushes the entry's scene or, where there is none, returns to the
// title. The ways out set the animation mode before they leave, and ReInitialize sets it for the
// return.
const struct tEntry {
    const char *label, *icon;
    const char* scene;  // null: the title
} kEntries[] = {
    {"gWebviewTitle_agreement", "home_missions.png", "webview_service_w"},
    {"gWebviewTitle_contact", "home_news.png", "webview_ask_w"},
    {"ModelChange", "home_phone.png", "menu_others_modelchange"},
    {"GameReset", "home_bin.png", "menu_others_reset"},
    {"ToTitle", "home_guests.png", nullptr},
};

class COthersTop : public CMenuDialogBaseNode {
public:
    bool Initialize(Ref*) {
        CMenuDialogBase::Initialize(this, "UI/others_etc.json");
        CreateScrollList();
        OnBack([this] {
            AnimeMode(nAnimeMode::None);
            PopScene();
        });
        AnimeIn();
        return true;
    }
    // Open has left the mode at None if it pushed a scene; without this line it would stay so.
    void ReInitialize(Ref*) { AnimeMode(nAnimeMode::Scale); }

private:
    void CreateScrollList() {
        ScrollView* view = GetScroll();
        auto panels = CAppUIUtil::CreateList(view, GetLayout("panel_button"), std::size(kEntries),
                                             GetSlider("slider_1"));
        // Runs over the panels that were made, so an empty list fills nothing.
        for (size_t i = 0; i < panels.size(); ++i) {
            const tEntry& entry = kEntries[i];
            // The search begins at the panel, so the number 1 finds a different button in each
            // row.
            Button* button = CAppUIUtil::GetButton(panels[i], 1);
            CAppUIUtil::SetText(button, "txt", tStringParam::ValueWithFormat(entry.label));
            CAppUIUtil::SetImageAuto(button, "img_entry", entry.icon);
            CAppUIUtil::OnTap(button, Se::Decide, [this, &entry] { Open(entry); });
            // The way to the title stands out by another frame, and not just in the button's
            // normal state.
            if (!entry.scene)
                CAppUIUtil::SetButtonImageAuto(button, "frm_bse03.png", /*normalOnly=*/false,
                                               /*fitInsets=*/true);
        }
        CAppUIUtil::ScrollForcus(view, true, 20);
    }

    void Open(const tEntry& entry) {
        // Chosen before leaving: "GameReset" has a scene and goes with None, "ToTitle" has none
        // and fades.
        AnimeMode(entry.scene ? nAnimeMode::None : nAnimeMode::Fade);
        entry.scene ? PushScene(entry.scene) : CGameTool::Scene::ToTitle();
    }
};

const CSceneFactoryMethod kScene("menu_others_top", SceneOf<COthersTop>);

}  // namespace
