#include "game/app/script/lua.h"

#include <lua.hpp>

#include <cstdlib>

#include "engine/base/missing.h"
#include "game/app/base/io/files.h"
#include "game/app/script/script_text.h"

namespace {

CAppLua::tReadMode gReadMode = CAppLua::kText;
std::function<std::string(const std::string&)> gFixName;

std::string ReadFile(const std::string& path) {
    uint32_t size = 0;
    CAppTool::Data data = CAppTool::pData(path, &size);
    return data ? std::string(reinterpret_cast<char*>(data.get()), size) : "";
}

// Files may be filled up with zeros, but the interpreter takes no byte more than the code has: a mark, its
// version, flags, a name unless they say no, then parts, each with its size before it, the last one empty.
void TrimCompiled(std::string& code) {
    size_t position = 4;
    auto number = [&] {
        size_t value = 0;
        for (int shift = 0; position < code.size() && shift < 35; shift += 7) {
            auto byte = static_cast<unsigned char>(code[position++]);
            value |= size_t(byte & 0x7F) << shift;
            if (byte < 0x80) break;
        }
        return value;
    };
    constexpr size_t kNoName = 2;
    if (!code.starts_with("\x1BLJ")) return;
    if (!(number() & kNoName)) position += number();
    while (position < code.size()) {
        size_t part = number();
        position += part;
        if (part == 0) code.resize(position);
    }
}

lua_State* OpenState() {
#if __has_feature(address_sanitizer)
    // What only scripts hold would count as leaked: the leak check doesn't search the interpreter's own
    // memory.
    auto allocate = [](void*, void* block, size_t, size_t size) -> void* {
        if (size > 0) return std::realloc(block, size);
        std::free(block);
        return nullptr;
    };
    return lua_newstate(allocate, nullptr);
#else
    return luaL_newstate();
#endif
}

}  // namespace

std::unique_ptr<CAppLua> CAppLua::create(const std::string& name, const Register& offer, bool coroutine) {
    auto host = create();
    host->Initialize(offer);
    host->Load(FixName(name));
    if (coroutine) host->StartCoroutine();
    return host;
}

void CAppLua::Initialize(const Register& offer) {
    New();
    if (offer && main_) offer(main_);
}

void CAppLua::New() {
    Terminate();
    main_ = OpenState();
}

void CAppLua::Terminate() {
    if (main_) lua_close(main_);
    main_ = thread_ = running_ = nullptr;
    hasBaseLibrary_ = hasFailed_ = false;
}

void CAppLua::ReadMode(tReadMode mode) { gReadMode = mode; }

void CAppLua::SetFixNameFunc(std::function<std::string(const std::string&)> function) {
    gFixName = std::move(function);
}

std::string CAppLua::FixName(const std::string& name) { return gFixName ? gFixName(name) : name; }

bool CAppLua::Load(const std::string& path) {
    name_ = path;
    std::string script;
    if (gReadMode == kCompiled) {
        script = ReadFile(path + "c");
        TrimCompiled(script);
    } else {
        script = InlineModules(ReadFile(gReadMode == kText ? path : path + "e"), ReadFile);
        if (script.ends_with('\0')) script.resize(script.find('\0'));
    }
    return Load(script.data(), script.size());
}

bool CAppLua::Load(const char* buffer, size_t length) {
    if (!main_) return false;
    if (luaL_loadbuffer(main_, buffer, length, "test") != 0) {
        DropError(main_);
        return false;
    }
    if (lua_pcall(main_, 0, LUA_MULTRET, 0) == 0) return true;
    DropError(main_);
    return false;
}

int CAppLua::call(int arguments, int results) {
    lua_State* lua = state();
    if (!lua) return kFailed;
    // Many functions are optional, so a missing one is nothing to tell.
    if (lua_isnil(lua, -1 - arguments)) {
        lua_pop(lua, arguments + 1);
        return kFailed;
    }
    int error = lua_pcall(lua, arguments, results, 0);
    if (error) DropError(lua);
    return error;
}

void CAppLua::StartCoroutine() {
    if (!main_) return;
    StopCoroutine();
    if (!hasBaseLibrary_) {
        lua_pushcfunction(main_, luaopen_base);
        lua_call(main_, 0, 0);
        hasBaseLibrary_ = true;
    }
    thread_ = lua_newthread(main_);
    lua_pushlightuserdata(main_, thread_);
    lua_insert(main_, -2);
    lua_rawset(main_, LUA_REGISTRYINDEX);
}

bool CAppLua::StepCoroutine(int arguments) {
    if (!thread_ || thread_ == running_) return IsCoroutine();
    lua_State* thread = thread_;
    lua_State* outer = std::exchange(running_, thread);
    int result = lua_resume(thread, arguments);
    running_ = outer;

    if (result > LUA_YIELD) DropError(thread);
    lua_settop(thread, 0);
    if (thread_ != thread)
        Forget(thread);  // it has stopped itself
    else if (result == 0)
        StopCoroutine();
    // A copy, since it may set the next one, and the host may go with it.
    std::weak_ptr<int> life = life_;
    if (auto function = result == 0 ? finished : nullptr) function();
    return !life.expired() && IsCoroutine();
}

void CAppLua::StopCoroutine() {
    lua_State* thread = std::exchange(thread_, nullptr);
    if (thread && thread != running_) Forget(thread);
}

// The registry alone holds a coroutine: now it can be collected.
void CAppLua::Forget(lua_State* thread) {
    lua_pushlightuserdata(main_, thread);
    lua_pushnil(main_);
    lua_rawset(main_, LUA_REGISTRYINDEX);
}

int CAppLua::yield() { return thread_ ? lua_yield(thread_, 0) : 0; }

void CAppLua::eraseStack() {
    if (state()) lua_settop(state(), 0);
}

void CAppLua::GC() {
    if (main_) lua_gc(main_, LUA_GCCOLLECT, 0);
}

void CAppLua::addSearchPath(lua_State* state, const char* folder) {
    lua_getglobal(state, LUA_LOADLIBNAME);
    lua_getfield(state, -1, "path");
    lua_pushfstring(state, "%s;%s/?.lua", lua_tostring(state, -1), folder);
    lua_setfield(state, -3, "path");
    lua_pop(state, 2);
}

void CAppLua::Push(void* handle) { lua_pushlightuserdata(state(), handle); }
void CAppLua::Push(int number) { lua_pushinteger(state(), number); }
void CAppLua::Push(double number) { lua_pushnumber(state(), number); }
void CAppLua::Push(const char* text) { lua_pushstring(state(), text); }

// Globals are read and written past their metatable: a script may forbid new ones.
bool CAppLua::PushFunction(const char* name) {
    if (!main_ || (thread_ && thread_ == running_)) return false;
    lua_pushstring(state(), name);
    lua_rawget(state(), LUA_GLOBALSINDEX);
    return true;
}

void CAppLua::StoreGlobal(const char* name) {
    lua_pushstring(state(), name);
    lua_insert(state(), -2);
    lua_rawset(state(), LUA_GLOBALSINDEX);
    eraseStack();
}

int CAppLua::Run(int arguments) { return thread_ ? StepCoroutine(arguments) : call(arguments, 0); }

// A script may fail on every frame, so the error doesn't stay on the stack, and only the first one is told.
void CAppLua::DropError(lua_State* state) {
    const char* message = lua_tostring(state, -1);
    if (!hasFailed_)
        missing::report("script", name_ + ": " + (message ? message : "an error without a text"));
    hasFailed_ = true;
    lua_pop(state, 1);
}
