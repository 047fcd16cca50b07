/*
 * Captures the screen to a file, then shrinks the saved picture if it is taller than the design.
 * The work after the capture goes through CAppCall::RegistOnce, and the caller is told last, when
 * the file has its final size.
 */
#include "game/app/stage/screenshot.h"

#include "engine/platform/capture.h"
#include "engine/platform/files.h"
#include "engine/render/texture.h"
#include "game/app/base/flow/call.h"
#include "game/app/stage/screen.h"

namespace {

// Each pixel is the mean of those that it covers.
Bitmap shrink(const Bitmap& from, float factor) {
    // Both sides round down: 1280 by 2272 at 0.5 gives 640 by 1136.
    Bitmap to = Bitmap::create(static_cast<int>(from.width * factor), static_cast<int>(from.height * factor));
    for (int y = 0; y < to.height; ++y) {
        // Neighbours share a bound, so no source row is skipped or counted twice: 5 rows into 2
        // gives rows 0 to 1 and 2 to 4. As the picture only shrinks, each range has at least one
        // row.
        int top = y * from.height / to.height, bottom = (y + 1) * from.height / to.height;
        for (int x = 0; x < to.width; ++x) {
            int left = x * from.width / to.width, right = (x + 1) * from.width / to.width;
            // One sum for each of the four bytes of a pixel.
            unsigned sums[4] = {};
            for (int row = top; row < bottom; ++row)
                for (int i = 4 * (row * from.width + left); i < 4 * (row * from.width + right); ++i)
                    sums[i % 4] += from.pixels[i];
            for (int i = 0; i < 4; ++i)
                to.pixels[4 * (y * to.width + x) + i] =
                    static_cast<uint8_t>(sums[i] / ((bottom - top) * (right - left)));
        }
    }
    return to;
}

void fitToDesign(const std::string& path) {
    std::vector<unsigned char> data;
    files::read(path, data);
    Bitmap picture = Bitmap::decode(data.data(), data.size());
    float height = CAppTool::DesignWinSize().height;
    if (picture.height > height) shrink(picture, height / picture.height).savePng(path);
}

}  // namespace

void CAppTool::ScreenShot(std::function<void(bool, const std::string&)> done, const std::string& name) {
    captureScreen(name, [done = std::move(done)](bool success, const std::string& path) {
        // Copies the path and the callback, since the reference to the path needn't outlast the
        // capture's call.
        CAppCall::RegistOnce([=] {
            TextureCache::get().remove(path);  // a picture of that name may have been shown before
            if (success) fitToDesign(path);
            done(success, path);
        });
    });
}
