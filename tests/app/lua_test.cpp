// Scripts: what their owner hears of them, and that nothing they do harms the game.
#include "game/app/script/lua.h"

#include <gtest/gtest.h>

#include <lua.hpp>

#include "engine/base/missing.h"
#include "tests/support/test_folder.h"

namespace {

// A script that can tell: say("...") adds to what was said.
struct Scripts : testing::Test {
    Scripts() {
        folder.servePackage();
        said.clear();
        missing::clear();
    }
    // The mode is shared by all hosts, so a test that changes it would change how the next one
    // finds its scripts.
    ~Scripts() override { CAppLua::ReadMode(CAppLua::kText); }

    // Each call overwrites the same file. Hosts made earlier aren't affected, as they have read
    // theirs.
    std::unique_ptr<CAppLua> run(const std::string& text, bool coroutine = false) {
        folder.write("lua/test.lua", text);
        return CAppLua::create("lua/test.lua", offer, coroutine);
    }

    // Takes strings and numbers only: for anything else lua_tostring gives null, which can't be
    // appended.
    static int Say(lua_State* lua) {
        said += lua_tostring(lua, 1);
        return 0;
    }
    static inline const CAppLua::Register offer = [](lua_State* lua) { lua_register(lua, "say", Say); };
    // Static because Lua calls a plain function, which has no fixture to write to. The constructor
    // empties it for each test.
    static inline std::string said;

    TestFolder folder;
};

TEST_F(Scripts, FunctionsSeeGlobalsAndHandles) {
    auto host = run(
        "function f() say(text .. number) end  function g(handle) say(handle == self and '=' or '!') end");
    host->SetGlobal("number", 3);
    host->SetGlobal("text", "x");
    host->SetGlobal("self", static_cast<void*>(this));
    EXPECT_EQ(host->Func("f"), 0);
    EXPECT_EQ(host->Func1("g", static_cast<void*>(this)), 0);
    EXPECT_NE(host->Func("missing"), 0);
    EXPECT_EQ(said, "x3=");
    // Even the failed call must leave nothing on the stack.
    EXPECT_EQ(lua_gettop(host->state()), 0);
}

TEST_F(Scripts, OnlyCoroutinesHaveTheBaseLibrary) {
    EXPECT_NE(run("function f() tostring(1) end")->Func("f"), 0);
    run("function f() say(tostring(1)) end", true)->Func("f");
    EXPECT_EQ(said, "1");
}

TEST_F(Scripts, ACoroutineGoesOnWhereItPausedAndEndsOnce) {
    auto host = run(
        "function f() local a = 'a' say(a) coroutine.yield() say(b) coroutine.yield(1, 2) say(a) end", true);
    host->finished = [&] { said += "!"; };
    EXPECT_TRUE(host->Func("f"));
    host->SetGlobal("b", "b");
    EXPECT_TRUE(host->StepCoroutine());
    // The coroutine is paused in f, so this doesn't begin f anew but resumes it. It says "a" from
    // the local that survived both pauses, and ends.
    EXPECT_FALSE(host->Func("f")) << "a call is a step, too";
    EXPECT_FALSE(host->StepCoroutine());
    // One "!" only: the step after the end does nothing and doesn't report it again.
    EXPECT_EQ(said, "aba!");
}

TEST_F(Scripts, TheEndOfACoroutineMayBeginTheNext) {
    auto host = run("function f() say('f') end  function g() say('g') coroutine.yield() end", true);
    host->finished = [&] {
        // Cleared first, or the end of g would start yet another coroutine.
        host->finished = nullptr;
        host->StartCoroutine();
        host->Func("g");
    };
    // f is over, but the answer is true because g, begun in the callback, is paused by now.
    EXPECT_TRUE(host->Func("f"));
    EXPECT_EQ(said, "fg");
    // The host is destroyed inside its own step, which must not touch it afterwards and still has
    // to answer.
    host->finished = [&] { host = nullptr; };
    EXPECT_FALSE(host->StepCoroutine());
}

// As when the script of a battle judges that it is over.
TEST_F(Scripts, AScriptThatStopsItselfRunsOnToItsEnd) {
    // Static, because the function registered for "stop" can't capture anything.
    static CAppLua* host;
    auto owner = CAppLua::create();
    host = owner.get();
    folder.write("lua/test.lua",
                 "function f() stop() local t = {} for i = 1, 1000 do t[i] = {} end say('end') end");
    host->Initialize([](lua_State* lua) {
        offer(lua);
        lua_register(lua, "stop", [](lua_State*) {
            // Drops the coroutine and collects garbage while that very coroutine is running. Its
            // thread has to be kept until it returns, or the thousand tables that the script makes
            // next would be built on freed memory.
            host->StopCoroutine();
            host->GC();
            return 0;
        });
    });
    host->Load("lua/test.lua");
    host->StartCoroutine();
    EXPECT_FALSE(host->Func("f"));
    EXPECT_EQ(said, "end");
}

// An hour of frames.
TEST_F(Scripts, FailingOnEveryFrameCostsNoMemory) {
    const char* text =
        "function update(time) say(nil .. time) end  function f() coroutine.yield() update(1) end";
    // Three ways to fail: a plain function that fails on each call, a coroutine that died and is
    // still called, and one that is replaced on every frame while it is paused.
    auto plain = run(text), dead = run(text, true), renewed = run(text, true);
    auto memory = [&] {
        int kilobytes = 0;
        for (auto* host : {plain.get(), dead.get(), renewed.get()}) {
            // Collects first, so that only what is still held counts.
            host->GC();
            kilobytes += lua_gc(host->state(), LUA_GCCOUNT, 0);
            EXPECT_EQ(lua_gettop(host->state()), 0);
        }
        return kilobytes;
    };
    int before = 0;
    for (int frame = 0; frame < 60 * 60 * 60; ++frame) {
        plain->Func1("update", 1 / 60.0);
        plain->Func("missing");
        EXPECT_TRUE(dead->Func("f"));
        // A coroutine that failed still answers true, so it doesn't pass for one that has ended.
        EXPECT_TRUE(dead->StepCoroutine());
        renewed->StartCoroutine();
        renewed->Func("f");
        // Measured after some frames, so that what is set up once doesn't count as growth.
        if (frame == 10) before = memory();
    }
    EXPECT_LE(memory(), before + 2);
    EXPECT_EQ(missing::list().size(), 1u);  // told once
}

TEST_F(Scripts, RequiredModulesComeInPlaceOfTheirLines) {
    folder.write("lua/a.lua", "\xEF\xBB\xBFrequire \"lua/b\"\nsay('a')");
    // The length is given because the text has a zero byte inside, at which a plain literal would
    // end.
    folder.write("lua/b.lua", std::string("say('b')\nrequire \"lua/a\" -- a ring\n\0 rest", 40));
    run("require \"lua/a\" what follows goes\nlocal required = 1\nsay('c') require(\"lua/b\")\nsay('d')");
    // The first line gives "ba": a brings in b, whose own request for a is a ring and is left out.
    // After "c" the same happens from b, giving "ba" again, so a module is repeated whenever it is
    // asked for outside a ring. The variable "required" isn't taken for a request.
    EXPECT_EQ(said, "bacbad");
}

TEST_F(Scripts, CompiledScriptsMayBeFilledUpWithZeros) {
    CAppLua::ReadMode(CAppLua::kCompiled);
    std::string code;
    auto compiler = CAppLua::create("", offer);
    // Leaves the compiled function on top of the stack, where lua_dump expects it.
    luaL_loadstring(compiler->state(), "say('x')");
    lua_dump(
        compiler->state(),
        [](lua_State*, const void* part, size_t size, void* code) {
            // Lua hands the code over in pieces, and 0 tells it to go on.
            static_cast<std::string*>(code)->append(static_cast<const char*>(part), size);
            return 0;
        },
        &code);
    for (int zeros : {0, 1, 7}) {
        folder.write("lua/test.luac", code + std::string(zeros, '\0'));
        CAppLua::create("lua/test.lua", offer);
    }
    EXPECT_EQ(said, "xxx");
    // Every shorter length is tried, from the empty file on. None may say a word, so the three
    // from above stay alone.
    for (size_t size = 0; size < code.size(); ++size) {  // cut off anywhere it is no script, and no harm
        folder.write("lua/test.luac", code.substr(0, size));
        CAppLua::create("lua/test.lua", offer);
    }
    EXPECT_EQ(said, "xxx");
}

}  // namespace
