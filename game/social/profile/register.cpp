// A new player chooses a name and a sex, in the middle of the opening story. The server judges the name.
#include "engine/ui/edit_box.h"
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
        status.name = tStringParam::Value("PlayerDefaultName");
        status.sex = 0;
        nameBox_ = CreateProfileField(GetRoot(), "textfield_name", status.name,
                                      [this](const std::string& name) { TakeName(name); });
        SetUpSexButtons(GetRoot(), status.sex, [](eSex sex) { tUserStatus::Instance().sex = sex; });
        OnTap("button_ok", Se::Decide, [this] { ReplaceScene("profile_register_t"); });
        AnimeIn();
        return true;
    }

private:
    // The server refuses an empty name, and there is no way back to this field then: the last one stays.
    void TakeName(const std::string& name) {
        std::string& own = tUserStatus::Instance().name;
        if (name.find_first_not_of(" \u3000") != std::string::npos) own = name;
        nameBox_->setText(own);
    }

    EditBox* nameBox_ = nullptr;
};

const CSceneFactoryMethod kScene("profile_register",
                                 ISceneFactoryMethod<TMenuDialogBaseScene<CProfileRegister>>);

}  // namespace
