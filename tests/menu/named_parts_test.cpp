/*
 * Builds a screen whose widgets are registered under names of its own and fetched by name and
 * kind, and checks what happens to them when they are unregistered. Layouts come first, because
 * texts, images, buttons and panels are looked up inside a layout registered earlier. Characters
 * and effects are registered in the same way but are made by the screen itself. The last test
 * covers a background that finds its effects by the names of the widgets in a layout.
 */
#include "game/menu/named_parts.h"

#include "game/app/scene/scene_manager.h"
#include "game/app/stage/particle.h"
#include "game/data/master/chara/chara_param.h"
#include "game/menu/bars/effect_background.h"
#include "game/ui/chara/chara_spine.h"
#include "tests/support/game_test.h"

namespace {

struct Screen : nsMenu::TBase<Screen> {
    bool init() override {
        // Without an animation the buttons can be pressed as soon as the screen is shown.
        AnimeMode(nAnimeMode::None);
        CMenuDialogBase::Initialize(this, "UI/dialog_common_double.json");
        // The root is registered under a name first, since the registrations below give
        // "layout_base" as the place to search in.
        RegisterNode("layout_base", GetRoot());
        RegisterText({"text_question", "txt_main"}, "layout_base");
        // The name is already taken, so this one is ignored: text_question stays with txt_main.
        RegisterText({"text_question", "txt_1"}, "layout_base");
        RegisterText({"text_yes", "txt_1"}, "layout_base");
        RegisterText({"text_none", "no such text"}, "layout_base");
        // txt_1 is a text, so asking for it as an image registers nothing that GetImage could
        // return.
        RegisterImage({"image_text", "txt_1"}, "layout_base");
        RegisterButton({"button_yes", "button_1"}, "layout_base", [this] { ++answers; });
        Show(true);
        return true;
    }
    int answers = 0;
};

struct NamedParts : GameTest {
    Screen* screen = makeRef<Screen>();
    NamedParts() {
        // The missing text and the widget of the wrong kind are part of the test, so their two
        // messages are announced as expected.
        mayMiss("widget: no such text *");
        mayMiss("widget: txt_1 * of another kind");
        CSceneManager::AddToStable(screen, 10);
    }
};

TEST_F(NamedParts, AreFoundByNameAndKind) {
    screen->GetText("text_question")->setString("Really?");
    EXPECT_EQ(text("txt_main"), "Really?") << "a name keeps its first part";
    EXPECT_EQ(screen->GetText("text_none"), nullptr);
    EXPECT_EQ(screen->GetText("text_never_registered"), nullptr);
    EXPECT_EQ(screen->GetImage("text_yes"), nullptr) << "it is a text";
    EXPECT_EQ(screen->GetImage("image_text"), nullptr);
    std::vector<std::string> texts;
    // Visits the registered parts of one kind whose names begin with "text_". The visitor gets the
    // widgets, so the list has their names from the layout, and the text that was not found is
    // left out.
    screen->Foreach<TextBMFont>([&](TextBMFont* text) { texts.push_back(text->getName()); }, "text_");
    EXPECT_EQ(texts, (std::vector<std::string>{"txt_main", "txt_1"}));
    tap("button_1");
    EXPECT_EQ(screen->answers, 1);
}

TEST_F(NamedParts, LeaveTheScreenOnlyWhenTheyWereAddedToIt) {
    screen->RegisterLayout({"layout_other", "UI/canvas.json"});
    screen->RegisterPanel({"panel_region", "region"}, "layout_other");
    Button* button = screen->GetButton("button_yes");
    screen->Unregister("button_yes");
    EXPECT_EQ(screen->GetButton("button_yes"), nullptr);
    // The button belongs to the layout file, so unregistering drops its name and leaves the widget
    // where it is.
    EXPECT_TRUE(button->getParent());
    size_t children = screen->getChildrenCount();
    screen->Unregister("layout_other");
    // This layout became a child of the screen when it was registered, so here the widget goes
    // together with its name.
    EXPECT_EQ(screen->getChildrenCount(), children - 1);
    frames(1);
    EXPECT_EQ(screen->GetPanel("panel_region"), nullptr) << "gone with its layout";
}

TEST_F(NamedParts, CharactersStandOnTheScreen) {
    // Takes the first character valid at the present time instead of a fixed one. No position is
    // given, so it stands at the default x of 80.
    screen->RegisterCharacter({"chara", tCharaParam::Select(CGameTool::NowTime())[0]->id});
    auto* chara = screen->Get<CCharaSpine>("chara");
    ASSERT_TRUE(chara);
    EXPECT_EQ(chara->getPositionX(), 80);
    screen->Unregister("chara");
    // Unregister takes the character off its parent within the call; no frame passes before this
    // check.
    EXPECT_EQ(chara->getParent(), nullptr);
    screen->RegisterCharacter({"chara", "nobody"});
    EXPECT_EQ(screen->Get<CCharaSpine>("chara"), nullptr);
}

TEST_F(NamedParts, EffectsTellTheirMarkersAndTheirEnd) {
    bool ended = false;
    std::string markers;
    screen->RegisterXaePlayer({"xae_spark", "hf001_001"}, [&] { ended = true; });
    // Returning true reports the marker as handled. OnMarkerReceived returns false for the sound
    // marker, which this callback does not get.
    screen->RegisterMarkerCallback("chr", [&](Node*, const std::string& marker, const Mat4&) {
        markers += marker;
        return true;
    });
    EXPECT_TRUE(screen->OnMarkerReceived(nullptr, "chr", {}));
    EXPECT_FALSE(screen->OnMarkerReceived(nullptr, "se:se_001_decide", {})) << "the effect plays it itself";
    EXPECT_EQ(markers, "chr");
    CAppXae* spark = screen->GetXaePlayer("xae_spark");
    spark->Play();
    waitUntil("the end of the effect", [&] { return ended; });
    EXPECT_FALSE(spark->isVisible());
}

struct EffectBackground : GameTest {
    template <class Kind>
    Kind* in(const char* name) {
        // Looks at the first child of the named widget, where the background puts its player. The
        // result is null when the widget is missing, has no children or holds another kind.
        Node* node = find(name);
        return node && node->getChildrenCount() ? dynamic_cast<Kind*>(node->getChildren()[0].get()) : nullptr;
    }
};

TEST_F(EffectBackground, PlaysWhatItsLayoutNames) {
    auto* background = CBackGroundEffectPlayer::create();
    CSceneManager::AddToStable(background, 10);
    // The name of a widget says which effect or particle to play and its title carries the
    // options. A loop of 0 plays without end, while other numbers let it come to an end.
    background->Initialize(device.write("background.json", R"({"panel": "root", "children": [
        {"button": "xae_hf001_001", "title": "loop=0", "pos": [320, 800]},
        {"button": "xae_hf001_002", "title": "size=3,loop=5", "pos": [320, 600]},
        {"panel": "particle_heart02", "pos": [320, 400]},
        {"button": "particle_bg_star01", "title": "loop=3", "pos": [320, 200]},
        {"panel": "group", "children": [{"panel": "xae_hf002_001"}]}
    ]})"),
                           true, true);
    // The title was there for the options alone, so it is emptied after reading and does not show
    // on the button.
    EXPECT_EQ(static_cast<Button*>(find("xae_hf001_001"))->getTitleText(), "");
    EXPECT_FALSE(in<CAppXae>("xae_hf002_001")) << "only direct children play";
    wait(0.5f);
    picture("effects");
    EXPECT_TRUE(in<CAppXae>("xae_hf001_001"));
    EXPECT_TRUE(in<CAppXae>("xae_hf001_002"));
    waitUntil("the end of the second effect", [&] { return !in<CAppXae>("xae_hf001_002"); });
    EXPECT_TRUE(in<CAppXae>("xae_hf001_001")) << "it plays for ever";
    // A finished effect is taken away from its widget, but a finished particle stays there and
    // reports its end, so the two are waited for differently.
    waitUntil("the last star", [&] { return in<CAppParticle>("particle_bg_star01")->IsFinished(); });
}

}  // namespace
