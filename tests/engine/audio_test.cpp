// Without a sound card `update` moves sounds on, so tests see them come and go.
#include "engine/audio/audio.h"

#include <gtest/gtest.h>

#include "engine/audio/audio_player.h"
#include "engine/audio/voice.h"
#include "tests/support/test_folder.h"

namespace {

// Writes a bank of two sounds at 1000 samples a second: 1000 samples last 1 s and 100 last 0.1 s.
// The map sorts by name, so "long" gets index 0 and "short" index 1, whatever order they are
// listed in.
struct Sounds : testing::Test {
    Sounds() {
        audio::start({});
        std::string bytes = "BANK" + number(2, 4);
        for (auto& [name, samples] : std::map<std::string, int>{{"long", 1000}, {"short", 100}}) {
            bytes += number(name.size(), 2) + name + number(1000, 4) + number(samples, 4);
            // The ramp climbs from 0 to 29970 in the long sound, about 0.91 of full scale, so a
            // sudden cut late in it makes a large step.
            for (int i = 0; i < samples; ++i) bytes += number(i * 30000 / samples, 2);  // rises
        }
        bank = SoundBank::create(folder.write("a.ckb", bytes));
        whole = bytes;
    }
    // This body runs before the members are destroyed, so audio stops while the bank and its
    // folder still exist.
    ~Sounds() override { audio::stop(); }

    // Writes the low byte first: number(1000, 4) gives the bytes E8 03 00 00.
    static std::string number(size_t value, int bytes) {
        std::string text;
        for (; bytes > 0; --bytes, value >>= 8) text += static_cast<char>(value);
        return text;
    }

    TestFolder folder;
    RefPtr<SoundBank> bank;
    std::string whole;
};

TEST_F(Sounds, PlayThroughAndAgain) {
    EXPECT_EQ(bank->getSoundName(1), "short");
    RefPtr<Sound> sound = Sound::create(bank.get(), 1);
    EXPECT_FALSE(sound->isPlaying());
    sound->play();
    EXPECT_TRUE(sound->isPlaying()) << "without waiting for an update";
    audio::update(0.09f);
    EXPECT_TRUE(sound->isPlaying());
    sound->play();
    audio::update(0.09f);
    EXPECT_TRUE(sound->isPlaying()) << "it began anew";
    // Suspended time does not count: the second passed here would have ended the sound, which
    // stands at 0.09 s of its 0.1 s.
    audio::suspend();
    audio::update(1);
    audio::resume();
    EXPECT_TRUE(sound->isPlaying());
    audio::update(0.02f);
    EXPECT_FALSE(sound->isPlaying());

    // A loop count of 1 means one repeat, and double speed halves each pass: 2 x 0.05 s is 0.1 s
    // again, between the two updates.
    sound->setLoopCount(1);
    sound->setSpeed(2);
    sound->play();
    audio::update(0.09f);
    EXPECT_TRUE(sound->isPlaying());
    audio::update(0.02f);
    EXPECT_FALSE(sound->isPlaying());
    sound->setLoopCount(-1);
    sound->play();
    audio::update(10);
    EXPECT_TRUE(sound->isPlaying());
    sound->stop();
    EXPECT_FALSE(sound->isPlaying());
}

TEST_F(Sounds, OneLeadsIntoTheNext) {
    RefPtr<Sound> intro = Sound::create(bank.get(), 1), loop = Sound::create(bank.get(), 0);
    loop->setLoopCount(-1);
    intro->setNext(loop.get());
    intro->play();
    audio::update(0.05f);
    EXPECT_FALSE(loop->isPlaying());
    // The intro ends 0.1 s after its start, and 0.15 s have now passed, so the next sound has
    // taken over.
    audio::update(0.1f);
    EXPECT_FALSE(intro->isPlaying());
    EXPECT_TRUE(loop->isPlaying());

    // With the test's hold on the next sound gone, the intro must still play and come to its end.
    loop = nullptr;
    intro->play();
    audio::update(1);
    EXPECT_FALSE(intro->isPlaying());
}

TEST_F(Sounds, ChangesDoNotClickAndCrowdsDoNotClip) {
    RefPtr<Sound> sound = Sound::create(bank.get(), 0), other = Sound::create(bank.get(), 0);
    float highest = 0, jump = 0, last = 0;
    // Pulls frames straight from the mixer. The peak and the largest step start afresh on each
    // call, but `last` carries over, so a step right at the border between two calls, where a
    // change takes effect, is measured too.
    auto listen = [&](float seconds) {
        std::vector<SoundFrame> heard(static_cast<size_t>(seconds * kMixRate));
        VoiceList::get().mix(heard);
        highest = jump = 0;
        for (SoundFrame frame : heard) {
            highest = std::max(highest, std::abs(frame.left));
            jump = std::max(jump, std::abs(frame.left - std::exchange(last, frame.left)));
        }
    };
    // The order matters: "loud" needs the zero volume that "quiet" left behind to have something
    // to rise from.
    const std::pair<const char*, std::function<void()>> changes[] = {
        {"quiet", [&] { sound->setVolume(0); }},     {"loud", [&] { sound->setVolume(1); }},
        {"paused", [&] { sound->setPaused(true); }}, {"begun anew", [&] { sound->play(); }},
        {"stopped", [&] { sound->stop(); }},
    };
    for (auto& [what, change] : changes) {
        sound->play();
        listen(0.5f);
        change();
        listen(0.1f);
        // The ramp itself moves by a tiny fraction per frame, while a hard cut after half a second
        // would step by about 0.46.
        EXPECT_LT(jump, 0.02f) << what;
    }
    sound->play();
    other->play();
    // At 0.9 s each ramp has reached about 0.82, so a plain sum would be near 1.65. The mix has to
    // stay loud yet below 1.
    listen(0.9f);
    EXPECT_GT(highest, 0.9f);
    EXPECT_LT(highest, 1);
}

TEST_F(Sounds, BrokenFilesAreRefused) {
    EXPECT_EQ(SoundBank::create("none.ckb"), nullptr);
    // Lengths below 60 end inside the header or the first sound's samples, which alone take 2000
    // bytes.
    for (size_t length = 0; length < 60; ++length)
        EXPECT_EQ(SoundBank::create(folder.write("b.ckb", whole.substr(0, length))), nullptr) << length;
    // The bank holds indices 0 and 1, so 2 is the first one out of range.
    EXPECT_EQ(Sound::create(bank.get(), 2), nullptr);
    EXPECT_EQ(Sound::createStream(folder.path() + "a.ckb"), nullptr);
    EXPECT_EQ(audio_player::play("none.ogg", false, 1), audio_player::kNone);
    audio_player::stop(3);
}

}  // namespace
