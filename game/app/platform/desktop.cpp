// What a desktop does in the place of a phone's activity: it shows web pages, and it knows where it is.
#include <climits>

#include "engine/platform/view.h"
#include "engine/scene/engine.h"
#include "engine/scene/scene.h"
#include "engine/web/page_node.h"
#include "game/app/base/settings.h"
#include "game/app/platform/java_accessor.h"

namespace {

// The scene owns the page. When that is gone this turns null, and the functions below do nothing.
WeakPtr<PageNode> gPage;

void DestroyPage() {
    if (gPage) gPage->removeFromParent();
}

// Over everything, as on a phone.
void CreatePage() {
    // Keeps it to one page: creating again replaces the old one.
    DestroyPage();
    Scene* scene = Engine::get().getScene();
    if (!scene) return;
    gPage = PageNode::create();
    scene->addChild(gPage.get(), INT_MAX);
}

void PlacePage(int x, int y, int width, int height) {
    if (!gPage || !View::get()) return;
    // The rectangle comes in device pixels with y counted downwards, so y + height is the lower
    // edge. For 0, 100, 300, 200 the corners are (0, 300) and (300, 100).
    Vec2 lowerLeft = View::get()->toDesign(Vec2(x, y + height));
    Vec2 size = View::get()->toDesign(Vec2(x + width, y)) - lowerLeft;
    gPage->setPosition(lowerLeft);
    gPage->setContentSize({size.x, size.y});
}

void ShowPage(bool visible) {
    if (gPage) gPage->setVisible(visible);
}

void LoadPage(const std::string& address) {
    if (gPage) gPage->load(address);
}

struct Location {
    double latitude = 0, longitude = 0;
    bool isOn = false;
};

// "latitude,longitude"; anything else switches it off.
Location Here() {
    Location here;
    std::string setting = settings::get("LOCATION", "35.68,139.77");
    // Both numbers must be read: "35.68" alone counts 1 and switches it off.
    here.isOn = std::sscanf(setting.c_str(), "%lf,%lf", &here.latitude, &here.longitude) == 2;
    // A fresh Location, so that a latitude read without its longitude is not passed on.
    return here.isOn ? here : Location();
}

// Exists for its initializer, which registers the answers at program start. The methods are
// constexpr and so ready by then.
const bool gAnswering = [] {
    using namespace CJavaAccessor;
    CreateWebView.answerWith(CreatePage);
    DestroyWebView.answerWith(DestroyPage);
    SetRectWebView.answerWith(PlacePage);
    SetVisibilityWebView.answerWith(ShowPage);
    LoadUrlWebView.answerWith(LoadPage);

    IsGpsPermissionEnable.answerWith([] { return true; });
    LocationState.answerWith([] { return kLocationGranted; });
    // The setting is asked for again on each call; it alone decides, as permission is always
    // granted here.
    IsGpsEnable.answerWith([] { return Here().isOn; });
    RequestGpsCommunication.answerWith([] { return Here().isOn; });
    // Nothing to wait for: the place is known at once.
    IsFinishedGpsCommunication.answerWith([] { return true; });
    GetLatitude.answerWith([] { return Here().latitude; });
    GetLongitude.answerWith([] { return Here().longitude; });
    return true;
}();

}  // namespace
