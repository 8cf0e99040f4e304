#pragma once

#include "core/vos/DeviceInfoVO.h"
#include "core/vos/TextStyle.h"
#include "platform/display/FrameClip.h"
#include "platform/display/TextField.h"
#include "platform/time/Timeline.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace olvara {

// What to do when an object is touched; every part can be left out.
struct TouchActions {
    std::function<void()> onPress = {}, onRelease = {}, onMove = {};
    std::function<void()> onRollOver = {}; // again with each movement of the mouse over the object
    std::function<void()> onRollOut = {};
};

// Small things that all views do: texts, short effects, touches; and what the application asks about its device.
class DisplayUtil {
public:
    static constexpr const char* PHONE = "phone";
    static constexpr const char* TABLET = "tablet";
    static constexpr const char* FACEBOOK_SYSTEM = "FB"; // the web edition
    static constexpr const char* IOS_SYSTEM = "iOS";
    static constexpr const char* APPLE_SYSTEM = "Apple"; // as the maker
    static constexpr const char* ANDROID_SYSTEM = "Android";
    static constexpr const char* AMAZON_SYSTEM = "Amazon";
    static constexpr const char* OTHER_SYSTEM = "OtherOS";
    inline static double PHONE_DIAGONAL_THRESHOLD_INCHES = 6; // from here on it is a tablet

    // Texts that can't be touched and shrink to fit.
    static Ref<TextField> createTextField(const std::string& font, double size, std::uint32_t color, double width, double height,
                                          const std::vector<Ref<Filter>>& filters = {}, const std::string& align = "center",
                                          bool bold = false, double alpha = 1);
    static Ref<TextField> createTextFieldFromStyle(TextStyle style, const std::string& text = {});

    static void playAndDispose(const Ref<FrameClip>& clip, std::function<void()> callback = {});
    // With destroy the target goes at the end, else it is hidden.
    static Ref<Tween> fade(const Ref<DisplayObject>& target, double duration = 0.3, bool destroy = true);
    static Ref<Tween> shrink(const Ref<DisplayObject>& target, double duration = 0.3, bool destroy = true);
    // Hops and shakes; repeat -1: for ever.
    static Ref<Timeline> jiggle(const Ref<DisplayObject>& target, double speed = 1, int jiggleSteps = 3, int repeat = -1,
                                double repeatDelay = 1);
    static void reset(const Ref<DisplayObject>& target); // place, pivot, scale, rotation and alpha
    static void greyOut(const Ref<DisplayObject>& target, double time = 0);
    // A pointer that bobs at a place; the tip is its lower end, that of a wide picture its left one.
    static Ref<Image> showArrow(const Ref<Texture>& texture, Point position, double angle = 0, double scale = 1, double delay = 0.3,
                                double displacement = 20, std::optional<Point> pivot = {});

    static void addTouchAction(const Ref<DisplayObject>& target, const TouchActions& actions, bool useHandCursor = true,
                               bool clearPreviousActions = true);
    static void clearTouchActions(const Ref<DisplayObject>& target); // whoever added them
    static void setHandCursor(const Ref<DisplayObject>& target, bool use); // while the mouse is over the target

    static Rectangle toRectangle(const Value& data); // {x, y, width, height}
    static Point toPoint(const Value& data);         // {x, y}
    static void position(const Ref<DisplayObject>& target, const Value& place, Point offset = {}); // what place has of x and y

    static std::string getMobileDeviceType(double screenWidth, double screenHeight); // pixels
    static std::string getPlatform(bool isMobile = true);
    static DeviceInfoVO getMobileDeviceInfo();
    static std::string getMACAddress(); // of the first network interface that has one
};

} // namespace olvara
