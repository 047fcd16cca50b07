// The settings of the menus: those that the battle has too, and whether the game sends notifications.
#include "game/data/device/save_data.h"
#include "game/menu/config_base.h"
#include "game/menu/scene_wrappers.h"

namespace {

// Opens the settings over a dark mask: the inherited setup wires the common ones, then an on/off
// pair for notifications is added, whose state is kept in the device's save data.
class COthersConfig : public CConfigBase {
public:
    bool init() override {
        AnimeMode(nAnimeMode::Scale);
        Initialize(this, "UI/dialog_resetting_common.json", 0, nBackMask::Dark);
        Setup_Button();
        NotificationButtonSetUp();
        AnimeIn();
        return true;
    }

private:
    void NotificationButtonSetUp() {
        Button *on = CAppUIUtil::GetButton(GetRoot(), 4), *off = CAppUIUtil::GetButton(GetRoot(), 3);
        if (!on || !off) return;
        // The button of the state in force is the one that isn't bright: with notifications on,
        // button 4 gets setBright(false) and button 3 setBright(true).
        auto show = [=] {
            const bool isOn = tSaveData::Instance().IsOptionFlag(tSaveData::kPushNotifications);
            on->setBright(!isOn);
            off->setBright(isOn);
        };
        for (Button* button : {on, off})
            CAppUIUtil::OnTap(button, Se::Tap, [=] {
                // Stores a fixed value instead of toggling, so a second tap on the same button
                // changes nothing.
                tSaveData::Instance().OptionFlag(tSaveData::kPushNotifications, button == on);
                show();
            });
        show();
    }
};

const CSceneFactoryMethod kScene("menu_others_config",
                                 ISceneFactoryMethod<TMenuDialogBaseScene<COthersConfig>>);

}  // namespace
