/*
 * Follows pictures that load in the background until an image view shows them. The first test
 * drives the loader directly and records how its requests end; the others go through CImageTrait,
 * which finds the image by name and puts a loader under it. As loading takes real time, results
 * are awaited by polling the picture's name.
 */
#include "game/ui/layout/image_trait.h"

#include "game/app/sdk/twitter_manager.h"
#include "game/app/stage/texture_cache.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/profile.h"
#include "tests/ui/ui_test.h"

namespace {

struct Images : UiTest {
    CAppTextureCacheManager* cache = CAppTextureCacheManagerST::create(scene.get(), 75, 50);
    Widget* root = show(R"({"panel": "root", "children": [{"image": "img"}]})");
    ImageView* image = CAppUIUtil::GetImage(root, "img");

    void waitForPicture(const std::string& name) {
        // Steps the engine and sleeps a millisecond per turn, so a picture that doesn't come fails
        // the check below after some 20 seconds instead of hanging the run.
        for (int i = 0; i < 20000 && image->getPictureName() != name; ++i) {
            Engine::get().advance();
            usleep(1000);
        }
        EXPECT_EQ(image->getPictureName(), name);
    }
};

TEST_F(Images, ANewRequestOvertakesTheOldOne) {
    using Request = CAsyncLoadTextureWidget::tDataSet;
    std::string log;
    auto request = [&](const char* path) {
        return Request{.path = path, .waitPath = "UI/w4.png", .done = [&log](Texture2D* texture) {
                           // A null texture means that the request ended without its picture.
                           log += texture ? "loaded " : "given up ";
                       }};
    };
    auto* loader = CAsyncLoadTextureWidget::create();
    loader->SetData(request("particl/heart.png"));
    EXPECT_EQ(log, "") << "it waits for an image view";
    image->addChild(loader);
    EXPECT_EQ(image->getPictureName(), "UI/w4.png");
    // Replacing a request that is still loading ends it at once: its callback gets null before the
    // new picture arrives.
    loader->SetData(request("UI/marker.png"));
    EXPECT_EQ(log, "given up ");
    waitForPicture("UI/marker.png");
    EXPECT_EQ(log, "given up loaded ");
    loader->SetData(request("particl/star.png"));
    // Leaving the image view also ends the pending request, so no callback is left waiting.
    loader->removeFromParent();
    EXPECT_EQ(log, "given up loaded given up ");
}

TEST_F(Images, AProfileShowsThePictureOfItsSex) {
    // The text is the middle of the file name: {1, 0} must lead to UI/profile/prf_icn_f01.png.
    const std::pair<tProfileData, const char*> cases[] = {{{1, 0}, "f01"}, {{2, 11}, "s12"}, {{5, 0}, "m01"}};
    for (auto& [profile, picture] : cases) {
        CImageTrait::SetData(root, "img", profile);
        waitForPicture("UI/profile/prf_icn_" + std::string(picture) + ".png");
    }
    CImageTrait::SetData(root, "img", tProfileData{0, nsSNSProfileData::kFacebook});
    waitForPicture("chara/chr_htn_icon.png");  // not the last player's
}

TEST_F(Images, OneLoaderServesAnImageForGood) {
    CImageTrait::SetData(root, "img", "no such picture.png", "UI/w4.png");
    // Follows with no frame in between, so the missing file must neither block this request nor
    // leave a second loader behind.
    CImageTrait::SetData(root, "img", "UI/marker.png", "UI/w4.png");
    EXPECT_EQ(image->getChildrenCount(), 1u);
    waitForPicture("UI/marker.png");
    CImageTrait::SetData(root, "img", tUserCharaOne{});  // another kind of picture
    EXPECT_EQ(image->getChildrenCount(), 1u);
    EXPECT_EQ(CImageTrait::SetData(root, "nowhere", "UI/w4.png"), nullptr);
    // Throws the loader away too, so the next call has to manage without it.
    image->removeAllChildren();
    CImageTrait::SetData(root, "img", "UI/w4.png");
    EXPECT_EQ(image->getPictureName(), "UI/w4.png") << "known already";
    CImageTrait::SetData(root, "img", "UI/font_01.png");
    // The load may finish after its image is gone; the test passes if the frames that follow
    // survive that.
    scene->removeAllChildren();  // with a picture on its way
    pass(0.1f);
}

}  // namespace
