/*
 * Drives one CCricketSound through free functions such as gPlaySE and gPlayBGMInLoop, then asks
 * the object itself what plays. The fixture makes, initializes and loads that object before each
 * test, because the free functions take no sound object of their own. No test waits in real time:
 * pass() hands Update sixtieths of a second.
 */
#include "game/app/sound/sound.h"

#include <gtest/gtest.h>

namespace {

// Without a sound card time passes with the updates.
struct Sounds : testing::Test {
    Sounds() {
        sound->Initialize();
        sound->LoadAllBankFile();
    }
    void pass(int frames) {
        for (int i = 0; i < frames; ++i) sound->Update(1 / 60.0f);
    }
    std::unique_ptr<CCricketSound> sound = std::make_unique<CCricketSound>();
};

TEST_F(Sounds, EffectsPlayByTheirNames) {
    EXPECT_GE(gPlaySE("se_001_decide"), 0);
    EXPECT_EQ(gPlaySE("se_nobody_made"), -1);
}

TEST_F(Sounds, AnIntroRunsIntoItsLoop) {
    gPlayBGMInLoop("bgm_001_tittle_intro", "bgm_001_tittle_loop");
    EXPECT_EQ(sound->GetNowPlayingBGMName(), "bgm_001_tittle_intro");
    // Each turn is one simulated second, so an intro that did not end would give up after a minute
    // instead of hanging the test.
    for (int i = 0; i < 60 && sound->IsPlayBGM(0); ++i) pass(60);
    EXPECT_EQ(sound->GetNowPlayingBGMName(), "bgm_001_tittle_loop");
    gPlayBGMInLoop("bgm_001_tittle_intro", "bgm_001_tittle_loop");
    EXPECT_EQ(sound->GetNowPlayingBGMName(), "bgm_001_tittle_loop") << "it plays already";
}

TEST_F(Sounds, MusicFadesFrameByFrame) {
    gPlayBGM("bgm_002_home");
    gFadeOutBGM(30);
    // After 29 of the 30 frames the music must still count as playing.
    pass(29);
    EXPECT_TRUE(sound->IsPlayBGM());
    pass(1);
    EXPECT_FALSE(sound->IsPlayBGM());
    gPlayBGM("bgm_002_home");
    gStopBGM(0);
    EXPECT_EQ(sound->GetNowPlayingBGMName(), "");
}

}  // namespace
