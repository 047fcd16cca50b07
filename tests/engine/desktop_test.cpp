// What a desktop has in the place of a phone's web view and accelerometer.
#include <gtest/gtest.h>

#include <ctime>

#include "engine/input/event_dispatcher.h"
#include "engine/input/layer.h"
#include "engine/input/shake.h"
#include "engine/scene/engine.h"
#include "engine/scene/scene.h"
#include "engine/web/page.h"

namespace {

using web_view::Paragraph;
using enum Paragraph::Kind;

// Title, style and script leave no paragraph, runs of white space shrink to one blank, and inline
// tags such as <i> and <b> do not split the text. A link or a <br> does split it.
TEST(WebPage, IsItsHeadingsParagraphsAndLinks) {
    const char* html = R"(<title>no</title><style>p {}</style>
        <h1>Eggs &amp; <i>more</i></h1><script>no()</script>
        <p>They   ripen.
           See <a href="../help?on=eggs"><b>the</b> help</a> first.<br>Then hatch.
        <p><a href="razuzere:close">Close</a><a name="no link">End</a>)";
    // The relative address starts from the page's folder, /site/news/, so ../help becomes
    // /site/help, and the page's own query is dropped. An address with its own scheme stays as it
    // is, and an anchor without href is plain text.
    const std::vector<Paragraph> wanted = {{Heading, "Eggs & more"},
                                           {Text, "They ripen. See"},
                                           {Link, "the help", "http://host/site/help?on=eggs"},
                                           {Text, "first."},
                                           {Text, "Then hatch."},
                                           {Link, "Close", "razuzere:close"},
                                           {Text, "End"}};
    EXPECT_EQ(web_view::readPage(html, "http://host/site/news/event?user=1"), wanted);
}

// Told apart by what they say, the open formats would each come again in every block.
TEST(WebPage, OfAnySizeIsReadAtOnce) {
    // Each <b> has its own attribute, so no two tags read alike. Reopening 2000 of them in each of
    // 2000 blocks would mean 4 million openings.
    std::string blocks, formats, ends;
    for (int i = 0; i < 2000; ++i) {
        blocks += "<div>";
        formats += "<b a=" + std::to_string(i) + ">";
        ends += "</div>x";
    }
    // Processor time is measured rather than time on the wall, so other busy programs count less.
    const std::clock_t begin = std::clock();
    web_view::readPage(blocks + formats + ends, "http://host/");
    EXPECT_LT(std::clock() - begin, 5 * CLOCKS_PER_SEC);
}

struct Sensor : Layer {
    // Copies the sample, so the list does not depend on how long the pointer stays valid.
    void onAcceleration(Acceleration* sample, Event*) override { samples.push_back(*sample); }
    std::vector<Acceleration> samples;
};

TEST(Shake, SwingsBothWaysAtTheIntervalAndComesToRest) {
    Engine::get().runScene(Scene::create());
    Sensor* sensor = makeRef<Sensor>();
    Engine::get().getScene()->addChild(sensor);
    sensor->setAccelerometerEnabled(true);
    // At 60 frames a second this is one sample in three frames, so the 31 frames below give 10.
    EventDispatcher::get().setAccelerometerInterval(0.05f);
    shakeDevice();
    shakeDevice();
    for (int frame = 0; frame < 31; ++frame) Engine::get().advance();
    const auto& samples = sensor->samples;
    ASSERT_EQ(samples.size(), 10u);
    // Timestamps are in nanoseconds: 0.05 s is 5e7, with a little room for rounding.
    EXPECT_NEAR(samples[1].timestamp - samples[0].timestamp, 5e7, 10);
    // Neighbouring samples swing past 1 to opposite sides.
    EXPECT_GT(samples[3].x, 1);
    EXPECT_LT(samples[4].x, -1);
    // After the shake has died away, x must be exactly 0 and not merely small.
    for (int frame = 0; frame < 200; ++frame) Engine::get().advance();
    EXPECT_EQ(samples.back().x, 0);
}

}  // namespace
