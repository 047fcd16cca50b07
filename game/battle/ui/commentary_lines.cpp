/*
 * Keeps the lines that fit one occasion, filed by event, and picks among them by situation and by
 * lot.
 */
#include "game/battle/ui/commentary_lines.h"

#include "game/app/script/lua.h"
#include "game/battle/lua/modules.h"

namespace {

// The range is tested first, because a shift by a negative number or by 32 and more is undefined.
// Mask 5 has bits 0 and 2.
bool HasBit(unsigned mask, int bit) { return bit >= 0 && bit < 32 && mask >> bit & 1; }

}  // namespace

void CCommentaryLines::Load(int occasion) {
    occasion_ = occasion;
    lines_.clear();
    auto lua = CAppLua::create("lua/battle_commentary.lua", tolua_vexaCommentary_open);
    lua->SetGlobal("gInstance", static_cast<void*>(this));
    lua->Func("init");
}

void CCommentaryLines::luaSet(const char* text, int event, int situations, int chance, int priority,
                              int occasions) {
    if (HasBit(occasions, occasion_))
        lines_.insert({event, {text ? text : "", static_cast<unsigned>(situations), chance, priority}});
}

const CCommentaryLines::tLine* CCommentaryLines::Find(int event, int situation,
                                                      const std::function<bool(int)>& draw) const {
    // Lines of the same event keep their order of insertion. The fitting ones draw in turn until
    // one wins: chances of 30 and 50 leave the second 35 percent.
    auto [line, end] = lines_.equal_range(event);
    for (; line != end; ++line)
        if (HasBit(line->second.situations, situation) && draw(line->second.chance)) return &line->second;
    return nullptr;
}
