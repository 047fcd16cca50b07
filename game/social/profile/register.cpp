// A new player chooses a name and a sex, in the middle of the opening story. The server judges the name.
#include "game/app/sound/sound.h"
#include "game/data/master/string_param.h"
#include "game/data/user/status.h"
#include "game/menu/abstract_top.h"
#include "game/menu/scene_wrappers.h"
#include "game/social/profile/fields.h"

namespace {

class CProfileRegister : public CAbstractTop {
public:
    bool init() override {
        gPlayBGMInLoop("bgm_035_story_intro", "bgm_035_story_loop");
        CMenuDialogBase::Initialize(this, "UI/profile_register.json");
        tUserStatus& status = tUserStatus::Instance();
        // The status itself holds the form's values. The defaults go in first, so a player who
        // touches nothing still has a name and sex 0.
        status.name = tStringParam::Value("PlayerDefaultName");
        status.sex = 0;
        // Each finished edit goes straight into the status, as does each tap on a sex, so nothing
        // has to be gathered at the end.
        CreateProfileField(GetRoot(), "textfield_name", status.name,
                           [](const std::string& name) { tUserStatus::Instance().name = name; });
        SetUpSexButtons(GetRoot(), status.sex, [](eSex sex) { tUserStatus::Instance().sex = sex; });
        // Only moves on to the next scene, since the status is filled by then.
        OnTap("button_ok", Se::Decide, [this] { ReplaceScene("profile_register_t"); });
        AnimeIn();
        return true;
    }
};

const CSceneFactoryMethod kScene("profile_register",
                                 ISceneFactoryMethod<TMenuDialogBaseScene<CProfileRegister>>);

}  // namespace
