// What scripts may call, and what becomes of their arguments.
#include "game/app/script/lua_module.h"

#include <gtest/gtest.h>

#include "game/app/script/lua.h"

namespace {

// Stands for a game object that scripts hold by a bare handle. Its methods write down how their
// arguments arrived.
struct Ship {
    std::string log;

    void turn(int degrees) { log += "turn " + std::to_string(degrees) + ";"; }
    void turn(int degrees, bool quickly) { log += "quick turn;"; }
    void paint(uint8_t red, unsigned code) { log += std::to_string(red) + "," + std::to_string(code) + ";"; }
    float weigh() const { return 2.5f; }
    Ship* self() { return this; }
    void say(const char* text) { log += text ? text : "nothing"; }
};

// How many are alive, so that the tests can see when the script's objects are really destroyed.
int gCrews = 0;

class Crew {
public:
    static constexpr const char* kScriptName = "Crew";
    explicit Crew(Ship* ship) : ship_(ship) { ++gCrews; }
    ~Crew() { --gCrews; }
    void greet(const char* text) { ship_->say(text); }

private:
    // Borrowed, so the ship has to outlive every object that a script makes on it.
    Ship* ship_;
};

// Has no functions of its own in the script: greet is found through the base class, which is given
// by name when the class is made.
class Pilots : public Crew {
public:
    static constexpr const char* kScriptName = "Pilots";
    using Crew::Crew;
};

// "turn" is listed twice, and the call's arguments decide which one runs. "add" joins the bits
// with "or", so 4294967295 and 1 give 4294967295 and not an overflow.
const nsLua::Function kFunctions[] = {
    {"turn", nsLua::Call<static_cast<void (Ship::*)(int)>(&Ship::turn)>},
    {"turn", nsLua::Call<static_cast<void (Ship::*)(int, bool)>(&Ship::turn)>},
    {"paint", nsLua::Call<&Ship::paint>},
    {"weigh", nsLua::Call<&Ship::weigh>},
    {"self", nsLua::Call<&Ship::self>},
    {"say", nsLua::Call<&Ship::say>},
    {"add", nsLua::Call<+[](unsigned a, unsigned b) { return a | b; }>},
};
const nsLua::Function kGreetings[] = {{"greet", nsLua::Call<&Crew::greet>}};

struct ScriptModules : testing::Test {
    ScriptModules() {
        host->Initialize([](lua_State* lua) {
            nsLua::Open(
                lua, kFunctions,
                {nsLua::MakeClass<Crew, Ship*>(kGreetings), nsLua::MakeClass<Pilots, Ship*>({}, "Crew")});
        });
        host->SetGlobal("ship", static_cast<void*>(&ship));
    }

    // What the lines did, or the error that ended them.
    std::string run(const std::string& lines) {
        ship.log.clear();
        if (luaL_loadbuffer(host->state(), lines.data(), lines.size(), "=") == 0 &&
            lua_pcall(host->state(), 0, 0, 0) == 0)
            return ship.log;
        // Copied before the pop, since the characters belong to the Lua value on the stack.
        std::string error = lua_tostring(host->state(), -1);
        lua_pop(host->state(), 1);
        return error;
    }

    Ship ship;
    // Declared after the ship and therefore destroyed before it, so no script is left with a dead
    // handle.
    std::unique_ptr<CAppLua> host = CAppLua::create();
};

TEST_F(ScriptModules, ArgumentsBecomeWhatTheGameTakes) {
    EXPECT_EQ(run("turn(ship, -7.9) turn(ship, 1, true)"), "turn -7;quick turn;");
    // Whole numbers wrap to the size of the parameter: 300 - 256 = 44, and -1 becomes the largest
    // unsigned value. What no integer can hold, such as 0/0 or 1e300, becomes 0.
    EXPECT_EQ(run("paint(ship, 300, -1) paint(ship, 0/0, 1e300)"), "44,4294967295;0,0;");
    EXPECT_EQ(run("say(self(ship), weigh(ship)  == 2.5 and 'yes' or 'no') say(ship, nil)"), "yesnothing");
    EXPECT_EQ(run("say(ship, 'x' .. add(4294967295, 1))"), "x4294967295");
}

TEST_F(ScriptModules, ANullHandleDoesNothing) {
    // With nil for the object the method isn't called, and the result is an empty one of its type:
    // nil for a pointer, 0 for a number.
    EXPECT_EQ(run("turn(nil, 1) say(ship, self(nil) == nil and 'nil' or '') say(ship, 'x' .. weigh(nil))"),
              "nilx0");
}

TEST_F(ScriptModules, WrongCallsAreErrorsThatNameTheFunction) {
    // No overload fits any of these: an argument is missing, of the wrong type or too many, or the
    // first is a number or a script object instead of a handle.
    for (const char* line : {"turn(ship)", "turn(ship, 'x')", "turn(ship, 1, 2)", "turn(ship, 1, true, 3)",
                             "turn(7, 1)", "turn(Crew(ship), 1)"})
        EXPECT_TRUE(run(line).find("error in function 'turn'") != std::string::npos)
            << line << ": " << run(line);
    EXPECT_TRUE(run("turn(ship)").find("'[no object]'") != std::string::npos) << "what is missing";
    EXPECT_TRUE(run("Crew.greet(nil, 'x')").find("invalid 'self' in function 'greet'") != std::string::npos);
}

TEST_F(ScriptModules, ObjectsLiveAsLongAsTheScriptNeedsThem) {
    EXPECT_EQ(run("kept = Crew:new(ship) Crew:new_local(ship) Pilots(ship):greet('hello')"), "hello");
    EXPECT_EQ(gCrews, 3);
    run("kept = kept");
    host->GC();
    // The collector takes the local and the unnamed object. The one in the global "kept" stays.
    EXPECT_EQ(gCrews, 1);
    // Destroys the object at once, without the collector. Both names still refer to it, so later
    // calls through "deleted" must end in an error and not reach freed memory.
    EXPECT_EQ(run("deleted = kept kept:delete()"), "");
    EXPECT_EQ(gCrews, 0);
    EXPECT_TRUE(run("deleted:greet('x')").find("invalid 'self'") != std::string::npos);
    EXPECT_TRUE(run("deleted:delete()").find("invalid 'self'") != std::string::npos);
    run("Crew:new(ship)");
    // Closing the host destroys what its scripts still own, collected or not.
    host->Terminate();
    EXPECT_EQ(gCrews, 0);
}

}  // namespace
