// Characters are built by their scripts and join in with sounds and particles when they act.
#include <gtest/gtest.h>

#include <filesystem>

#include "engine/base/missing.h"
#include "engine/platform/files.h"
#include "game/app/script/lua.h"
#include "game/ui/chara/scripted_chara.h"
#include "tests/support/test_folder.h"

namespace {

// Writes down what is asked of it.
struct Alien : CScriptedChara {
    // Entries stand in the order of the calls and each ends in a semicolon, so one comparison
    // checks what was called, how often and in what order.
    std::string log;
    float scale = 1;

    void say(const std::string& text) { log += text + ";"; }
    // Writes the four ranges in a fixed order, cut to whole numbers, and then only the flags that
    // are set. A flag missing from the text was therefore false.
    static std::string describe(const tBonePlace& place, tEffectFlags flags) {
        std::string text;
        for (tRange range : {place.x, place.y, place.rotation, place.scale})
            text += " " + std::to_string(int(range.from)) + ".." + std::to_string(int(range.to));
        return text + (flags.layer ? " layer" : "") + (flags.behind ? " behind" : "") +
               (flags.follow ? " follow" : "") + (flags.loop ? " loop" : "");
    }

    // Kept so that GetNodeScale can give back to a script what it has set.
    void SetScriptScale(float factor) override { scale = factor; }
    float GetNodeScale() const override { return scale; }
    void AttackAnimeNum(unsigned count) override { say(std::to_string(count) + " attacks"); }
    // The opacity arrives in 8 bits, so the 300 of the script below is logged as 300 - 256 = 44.
    void SetDeadOpacity(uint8_t opacity, float) override { say("opacity " + std::to_string(opacity)); }
    void AddSpineEffect(const char* event, const char* bone, const char* file, const tBonePlace& place,
                        tEffectFlags flags) override {
        say(std::string(event) + " " + bone + " " + file + describe(place, flags));
    }
    void SpineAbnormalEffect(const char* bone, const tBonePlace& place, bool follow) override {
        // The single flag is wrapped so that the text looks like that of the other effects.
        say(bone + describe(place, {.follow = follow}));
    }
    void AddSpineParticle(const char* key, const char* bone, const char* file, const tBonePlace& place,
                          tEffectFlags flags) override {
        say(std::string(key) + " " + bone + " " + file + describe(place, flags));
    }
    void PlaySpineParticle(const char* key, bool) override { say(std::string("play ") + key); }
    void StopSpineParticle(const char* key) override { say(std::string("stop ") + key); }
};

TEST(CharacterScripts, EffectsSitWhereTheScriptSays) {
    TestFolder folder;
    folder.servePackage();
    // LoadLua("x") reads this file. Four numbers give fixed places, written as 1..1, and eight
    // give ranges from and to. Attack effects take follow and loop at the end, the "run" ones
    // behind, follow and loop. The last call has no character and must leave no trace in the log.
    folder.write("lua/chara/x_run.lua", R"(function init(h)
        addAtkEff(h, "hit", "arm", "e1", 1, 2, 3, 4, true)
        addAtkEff(h, "hit", "arm", "e2", 1, 2, 3, 4, 5, 6, 7, 8, false)
        addAtkEff(h, "hit", "arm", "e3", 1, 2, 3, 4, 5, 6, 7, 8, false, true)
        addDecEff(h, "run", "leg", "e4", 1, 2, 3, 4, true, false)
        addDecEff(h, "run", "leg", "e5", 1, 2, 3, 4, 5, 6, 7, 8, false, true, true)
        addAbnEff(h, "top", 1, 2, 3, 4, 5, 6, 7, 8, true)
        addPtclEff(h, "key", "top", "p", 1, 2, 3, 4, 5, 6, 7, 8, true, false)
        setDeadOpacity(h, 300, 1)
        setCharaScale(h, 2) setHitSize(h, getCharaScale(h), 3)
        setAtkMotionNum(nil, 1)
    end)");
    Alien alien;
    alien.LoadLua("x");
    EXPECT_EQ(alien.log,
              "hit arm e1 1..1 2..2 3..3 4..4 layer follow;"
              "hit arm e2 1..2 3..4 5..6 7..8 layer;"
              "hit arm e3 1..2 3..4 5..6 7..8 layer loop;"
              "run leg e4 1..1 2..2 3..3 4..4 behind;"
              "run leg e5 1..2 3..4 5..6 7..8 follow loop;"
              "top 1..2 3..4 5..6 7..8 follow;"
              "key top p 1..2 3..4 5..6 7..8 behind;"
              "opacity 44;");
    // The width of 2 comes from getCharaScale, so the scale has made the way to the character and
    // back.
    EXPECT_EQ(alien.hitSize, Size(2, 3));
}

TEST(CharacterScripts, WhatIsDelayedWaitsAndIsDroppedByTheNextAction) {
    Alien alien;
    // The text is copied into the inner function, which runs long after this call has returned;
    // the character is only referred to and must outlive its delays.
    auto say = [&](const char* text) { return [&alien, text] { alien.say(text); }; };
    alien.AddDelayFunc(0.5f, say("a"));
    alien.AddDelayFunc(0.2f, [&] {
        alien.say("b");
        // Clears the list from inside a function that the list is running, and then adds to it.
        // "a" is dropped for good, while "c", added after the clearing, stays.
        alien.ClearDelayScript();
        alien.AddDelayFunc(0.1f, say("c"));
    });
    alien.UpdateDelayScript(0.1f);
    EXPECT_EQ(alien.log, "");
    alien.UpdateDelayScript(0.1f);
    // "c" does not run in the update that added it.
    EXPECT_EQ(alien.log, "b;");
    alien.UpdateDelayScript(1);
    EXPECT_EQ(alien.log, "b;c;");
}

TEST(CharacterScripts, EveryCreatureOfTheSampleWorldHasItsOwn) {
    CAppLua::ReadMode(CAppLua::kCompiled);
    // Forgets what was noted earlier, so the last check speaks of this run alone.
    missing::clear();
    int creatures = 0;
    for (auto& file : std::filesystem::directory_iterator(FileUtils::getPackagePath() + "motion")) {
        std::string name = file.path().stem();
        if (file.path().extension() != ".atlas" || name.ends_with("_sp")) continue;  // those only talk
        Alien alien;
        alien.LoadLua(name);
        // The product needs both a width and a duration, so a script that leaves either at 0
        // fails.
        EXPECT_GT(alien.hitSize.width * alien.attackDuration, 0) << name;
        // Loading may have logged effects already; from here on only the actions count.
        alien.log.clear();
        for (auto* action : {"act_idle", "act_run", "act_win", "act_atk", "act_damage", "act_dead",
                             "act_guard", "act_spatk", "act_reborn"})
            alien.Act(action);
        // Some action must log something; an action that stays silent is no failure.
        EXPECT_NE(alien.log, "") << name;
        ++creatures;
    }
    // Without a lower bound, a folder with no creatures would pass the test.
    EXPECT_GE(creatures, 13);
    EXPECT_EQ(missing::list(), std::set<std::string>());
}

}  // namespace
