/*
 * Reads the picture of a frame back from the renderer, for a caller at once or for a PNG file.
 * `captureScreen` hands its work to the renderer, which reads, trims and saves after a frame; the
 * result then goes through the engine's queue. `readScreen` keeps the bars.
 */
#include "engine/platform/capture.h"

#include "engine/platform/files.h"
#include "engine/platform/view.h"
#include "engine/render/renderer.h"
#include "engine/scene/engine.h"

namespace {
// Without the bars that a very long phone shows above and below the game.
Bitmap readFrame() {
    Bitmap picture = readScreen();
    const int bar = View::get()->getBarHeight();
    if (picture.empty() || bar == 0) return picture;
    const size_t bytes = size_t{4} * picture.width * bar;
    // The end goes first, so that the cut at the front has fewer bytes to move. At a width of 1080
    // and a bar of 100 rows, each cut takes 432000 bytes.
    picture.pixels.erase(picture.pixels.end() - bytes, picture.pixels.end());
    picture.pixels.erase(picture.pixels.begin(), picture.pixels.begin() + bytes);
    picture.height -= 2 * bar;
    return picture;
}
}  // namespace

void captureScreen(const std::string& path, std::function<void(bool, const std::string&)> done) {
    std::string fullPath = path.starts_with('/') ? path : FileUtils::get().getWritablePath() + path;
    // Copies path and callback, because it runs after `captureScreen` has returned. Failure takes
    // the same way as success.
    auto report = [=](bool success) {
        Engine::get().post([=] {
            if (done) done(success, fullPath);
        });
    };
    Renderer* renderer = Engine::get().getRenderer();
    if (!renderer) return report(false);
    renderer->afterFrame([=] {
        files::createFolder(fullPath.substr(0, fullPath.rfind('/')));
        report(readFrame().savePng(fullPath));
    });
}

Bitmap readScreen() {
    Renderer* renderer = Engine::get().getRenderer();
    if (!renderer) return {};
    Bitmap picture = renderer->readPixels();
    // Blending leaves odd values in the alpha channel, which no screen shows.
    for (size_t i = 3; i < picture.pixels.size(); i += 4) picture.pixels[i] = 255;
    return picture;
}
