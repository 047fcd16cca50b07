// The rewards of a ranking, told by "lua/reward/NAME.lua": its `init` and then its `setEmblem` get the
// handle.
#include "game/app/script/lua.h"
#include "game/app/script/lua_module.h"
#include "game/battle/lua/modules.h"
#include "game/data/master/event/reward_param.h"

namespace nsReward {

// Carries the rewards from a script to the reward record given by setParam; before that call the
// setters do nothing. The record is borrowed, not owned.
class CBaseLua {
public:
    static constexpr const char* kScriptName = "CBaseLua";

    void setParam(CRewardParam* reward) { reward_ = reward; }
    // Both setReward forms end in SetReward, which tells them apart by their arguments: here a
    // range from first to last, below an item and its count.
    void setReward_No(const char* rank, unsigned number, unsigned first, unsigned last) {
        if (reward_) reward_->SetReward(rank, number, first, last);
    }
    void setReward_Item(const char* rank, unsigned slot, const char* item, unsigned count) {
        if (reward_) reward_->SetReward(rank, slot, item, count);
    }
    void setEmblem(const char* rank, const char* emblem) {
        if (reward_) reward_->SetEmblem(rank, emblem);
    }

private:
    CRewardParam* reward_ = nullptr;
};

const nsLua::Function kMethods[] = {
    {"setParam", nsLua::Call<&CBaseLua::setParam>},
    {"setReward_No", nsLua::Call<&CBaseLua::setReward_No>},
    {"setReward_Item", nsLua::Call<&CBaseLua::setReward_Item>},
    {"setEmblem", nsLua::Call<&CBaseLua::setEmblem>},
};

// Installs the hook during static initialisation, so that the reward data needs no knowledge of
// Lua.
const bool kIsOffered = [] {
    CRewardParam::RunScript = [](const std::string& path, CRewardParam* reward) {
        // Kept in a variable because both calls must run on the same state: what init leaves in
        // the script is still there for setEmblem. Each call gets the handle anew.
        auto host = CAppLua::create(path, tolua_vexaReward_open);
        host->Func1("init", static_cast<void*>(reward));
        host->Func1("setEmblem", static_cast<void*>(reward));
    };
    return true;
}();

}  // namespace nsReward

int tolua_vexaReward_open(lua_State* lua) {
    // Only the class is offered; the empty list means that there are no free functions.
    return nsLua::Open(lua, {}, {nsLua::MakeClass<nsReward::CBaseLua>(nsReward::kMethods)});
}
