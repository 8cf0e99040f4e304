#include "controller/OlvaraMobile.h"

#include "controller/Context.h"
#include "core/Runtime.h"
#include "platform/base/Log.h"
#include "platform/value/DecodeError.h"

#include <algorithm>

namespace olvara {

namespace {

constexpr const char* kSplashScreen = "assets/graphics/mobile/SplashScreen.jpg";

Ref<Picture> readSplashScreen() {
    const auto file = Runtime::application().package().read(kSplashScreen);
    try {
        return file ? decodePicture(*file) : nullptr;
    } catch (const DecodeError& error) {
        logLine(std::string(kSplashScreen) + ": " + error.what());
        return nullptr;
    }
}

} // namespace

void OlvaraMobile::init() {
    Context::registerEnvironment(Context::MOBILE_ENVIRONMENT);
    GameBase::init();
}

// The picture covers the whole screen; what is too much is cut off evenly.
void OlvaraMobile::showPreloading(bool) {
    if (!splashScreenBitmap)
        splashScreenBitmap = readSplashScreen();
    if (!splashScreenBitmap)
        return;
    const double width = stage().fullWidth, height = stage().fullHeight;
    const double scale = std::max(width / splashScreenBitmap->width, height / splashScreenBitmap->height);
    const double shownWidth = splashScreenBitmap->width * scale, shownHeight = splashScreenBitmap->height * scale;
    stage().cover(splashScreenBitmap, {(width - shownWidth) / 2, (height - shownHeight) / 2, shownWidth, shownHeight});
}

} // namespace olvara
