// What "lua/ability/NAME.lua" can do. Its `init` gets the ability, of which it makes a CBattleTargetableLua;
// its `exec` sets the amount.
#include "game/app/script/lua_module.h"
#include "game/battle/actor/targetable.h"
#include "game/battle/lua/modules.h"
#include "game/data/master/chara/ability_param.h"

namespace nsAbility {

// What a script can call on any ability. Without a record the numbers are 0, and the virtual
// methods do nothing unless a derived class knows the battle.
class CBaseLua {
public:
    static constexpr const char* kScriptName = "CBaseLua";
    virtual ~CBaseLua() = default;

    void setAbilityParam(const tAbilityParam* record) { record_ = record; }
    // The numbers of the record in their order, from the amount and from the condition's range on.
    int calcParam(int index) const { return Number(index, 0); }
    // Starts at the fifth number, so conditionParam(0) is the condition's range, the same as
    // calcParam(4).
    int conditionParam(int index) const { return Number(index, 4); }

    virtual int getFriendElementNum(int element) const { return 0; }
    virtual void specialAttack(const char* id) {}

private:
    int Number(int index, int first) const {
        if (!record_) return 0;
        const tAbilityParam& r = *record_;
        // Scripts address these by position, so the order must stay as it is, and a new number
        // belongs at the end.
        const int64_t numbers[] = {r.amount,         r.effectRow,    r.damageCase,         r.condition,
                                   r.conditionRange, r.conditionRow, r.conditionThreshold, r.comparison,
                                   r.effectRange};
        // With nine numbers and a start of 4, the indexes 0 to 4 are valid and 5 gives 0, as does
        // a negative one. std::ssize is signed, which keeps the comparison right for negative
        // values.
        return index >= 0 && index < std::ssize(numbers) - first ? static_cast<int>(numbers[first + index])
                                                                 : 0;
    }

    const tAbilityParam* record_ = nullptr;
};

// The form used in a battle. It only borrows the ability, and with a null one every method does
// nothing or gives 0.
class CBattleTargetableLua : public CBaseLua {
public:
    static constexpr const char* kScriptName = "CBattleTargetableLua";

    explicit CBattleTargetableLua(CAbilityOne* ability) : ability_(ability) {
        // The record comes with the ability, so a script can call calcParam without setting it
        // first.
        if (ability) setAbilityParam(ability->Param());
    }
    void setAbilityValue(int value) {
        if (ability_) ability_->Value(value);
    }
    int getFriendElementNum(int element) const override {
        auto* owner = ability_ ? ability_->Myself() : nullptr;
        auto hasIt = [element](auto* actor) { return actor->Element() == element; };
        // Counts friends in all states, not just those able to act. An ability without an owner
        // counts none.
        return owner ? owner->CountFriends(nsBattle::nsCharacter::kAllStates, hasIt) : 0;
    }
    void specialAttack(const char* id) override {
        if (ability_) ability_->ExecSpecialAttack(id);
    }

private:
    CAbilityOne* ability_;
};

// These are bound through the base class, but the virtual calls still reach the versions of
// CBattleTargetableLua.
const nsLua::Function kBaseMethods[] = {
    {"setAbilityParam", nsLua::Call<&CBaseLua::setAbilityParam>},
    {"calcParam", nsLua::Call<&CBaseLua::calcParam>},
    {"conditionParam", nsLua::Call<&CBaseLua::conditionParam>},
    {"getFriendElementNum", nsLua::Call<&CBaseLua::getFriendElementNum>},
    {"specialAttack", nsLua::Call<&CBaseLua::specialAttack>},
};
// Only what the derived class adds; the rest is inherited by naming the base when the module is
// opened.
const nsLua::Function kBattleMethods[] = {
    {"setAbilityValue", nsLua::Call<&CBattleTargetableLua::setAbilityValue>},
};

}  // namespace nsAbility

int tolua_vexaAbility_open(lua_State* lua) {
    using namespace nsAbility;
    // The base is made by no script constructor given here; the battle class is made from an
    // ability handle and names the base as its parent.
    return nsLua::Open(
        lua, {},
        {{CBaseLua::kScriptName, "", nullptr, nullptr, kBaseMethods},
         nsLua::MakeClass<CBattleTargetableLua, CAbilityOne*>(kBattleMethods, CBaseLua::kScriptName)});
}
