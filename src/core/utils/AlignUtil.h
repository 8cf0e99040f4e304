#pragma once

#include "platform/display/DisplayObject.h"
#include "platform/time/Tween.h"

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace olvara {

// What something is aligned to: a display object, measured in its parent, or a rectangle there. The target must stand in
// the same parent.
class AlignSource {
public:
    AlignSource(const Rectangle& rectangle) : rectangle(rectangle) {}
    AlignSource(const DisplayObject* object) : object(object) {}
    template <class T> AlignSource(const Ref<T>& object) : object(object.get()) {}

    bool exists() const { return object || rectangle; }
    Rectangle bounds() const; // what is seen, as it stands now
    Rectangle place() const;  // position and size, whatever the pivot
    double rotation() const { return object ? object->rotation() : 0; }

private:
    const DisplayObject* object = nullptr;
    std::optional<Rectangle> rectangle;
};

// How a flight runs; every part can be left out.
struct Flight {
    double scale = 1; // at the destination
    std::function<void()> onComplete = {};
    double duration = 0; // seconds; 0: FLY_PATH_DURATION
    double delay = 0;
    std::vector<Point> points = {}; // on the way; none: one by chance, beside the middle
    bool from = false;              // comes from the destination to where it stands
    double curvature = 0.3;         // how far beside the middle, as a part of the distance; 0 is straight
    bool ballistic = false;         // never below the middle
};

// Places things on the stage and beside each other. All layout is done in units of the logical stage, whose size stands
// here. Without a source or a target nothing happens.
class AlignUtil {
public:
    inline static int STAGE_WIDTH = 760;
    inline static int STAGE_HEIGHT = 750;
    inline static bool ROUND_COORDINATES = false;
    inline static double FLY_PATH_DURATION = 2; // seconds

    static constexpr const char* ALIGN_NONE = "alignNone";
    static constexpr const char* ALIGN_LEFT = "alignLeft";
    static constexpr const char* ALIGN_CENTER = "alignCenter";
    static constexpr const char* ALIGN_RIGHT = "alignRight";
    static constexpr const char* ALIGN_TOP = "alignTop";
    static constexpr const char* ALIGN_MIDDLE = "alignMiddle";
    static constexpr const char* ALIGN_BOTTOM = "alignBottom";
    static constexpr const char* ALIGN_CENTER_TOP = "alignCenter-alignTop";
    static constexpr const char* ALIGN_CENTER_MIDDLE = "alignCenter-alignMiddle";
    static constexpr const char* ALIGN_CENTER_BOTTOM = "alignCenter-alignBottom";
    static constexpr const char* ALIGN_LEFT_TOP = "alignLeft-alignTop";
    static constexpr const char* ALIGN_LEFT_MIDDLE = "alignLeft-alignMiddle";
    static constexpr const char* ALIGN_LEFT_BOTTOM = "alignLeft-alignBottom";
    static constexpr const char* ALIGN_RIGHT_TOP = "alignRight-alignTop";
    static constexpr const char* ALIGN_RIGHT_MIDDLE = "alignRight-alignMiddle";
    static constexpr const char* ALIGN_RIGHT_BOTTOM = "alignRight-alignBottom";
    static constexpr const char* FLIP_HORIZONTAL = "flipHorizontal";
    static constexpr const char* FLIP_VERTICAL = "flipVertical";

    using Target = Ref<DisplayObject>;

    // What is seen of the target is aligned, whatever its pivot.
    static void left(const AlignSource& source, const Target& target, double offset = 0);
    static void center(const AlignSource& source, const Target& target, double offset = 0);
    static void right(const AlignSource& source, const Target& target, double offset = 0);
    static void top(const AlignSource& source, const Target& target, double offset = 0);
    static void middle(const AlignSource& source, const Target& target, double offset = 0);
    static void bottom(const AlignSource& source, const Target& target, double offset = 0);

    static void leftTop(const AlignSource& source, const Target& target, Point offsets = {});
    static void leftMiddle(const AlignSource& source, const Target& target, Point offsets = {});
    static void leftBottom(const AlignSource& source, const Target& target, Point offsets = {});
    static void centerTop(const AlignSource& source, const Target& target, Point offsets = {});
    static void centerMiddle(const AlignSource& source, const Target& target, Point offsets = {});
    static void centerBottom(const AlignSource& source, const Target& target, Point offsets = {});
    static void rightTop(const AlignSource& source, const Target& target, Point offsets = {});
    static void rightMiddle(const AlignSource& source, const Target& target, Point offsets = {});
    static void rightBottom(const AlignSource& source, const Target& target, Point offsets = {});

    // By key; one that is none moves nothing.
    static void align(const AlignSource& source, const Target& target, std::string_view key, Point offsets = {});
    // Lines the elements up at the outermost of them, or at the average of their centres. Only for keys of one part.
    static void multiAlign(const std::vector<Ref<DisplayObject>>& elements, std::string_view key);
    static const std::map<std::string_view, const char*> OPPOSITE_DIRECTION; // "ALIGN_LEFT_TOP" gives "alignRight-alignBottom"

    static void matchWidth(const AlignSource& source, const Target& target, double difference = 0);
    static void matchHeight(const AlignSource& source, const Target& target, double difference = 0);
    static void matchSize(const AlignSource& source, const Target& target, Point difference = {});
    static void samePosition(const AlignSource& source, const Target& target, Point offset = {});
    static void position(const Target& target, double x, double y, bool roundCoordinates = true);
    static void scale(const Target& target, double scaleX, double scaleY = 0); // 0: the same as scaleX

    // To half the size; the object stays where it is seen unless told otherwise.
    static void pivotCenter(const Target& target, bool keepLocation = true);
    static void pivotCenterX(const Target& target, bool keepLocation = true);

    // Scales the target evenly into the source, or over it (invertFit), and centres it there.
    static void fit(const AlignSource& source, const Target& target, bool shrinkOnly = true, double differencePercentage = 1,
                    bool invertFit = false, Point offsets = {}, bool resetScale = true);
    // Scales the target so that a region of it fits; the region becomes the place that it then covers.
    static void fitRect(const AlignSource& source, const Target& target, Rectangle& region, double differencePercentage = 1);

    // Puts the target beside the source, where the stage has room; returns the side.
    static std::string placeAround(const AlignSource& source, const Target& target, Point distance = {}, Point screenPadding = {10, 10});
    static Point keepOnScreen(const Target& target, Point padding = {}); // returns how far it was moved
    static void flip(const Target& target, std::string_view orientation);

    // The way on which rewards and pieces fly to their counters; shows the target when it starts.
    static Ref<Tween> flyPath(const Target& target, Point destination, Flight flight = {});
    // Thrown: over the middle to the right, under it to the left.
    static Ref<Tween> flyBallisticPath(const Target& target, Point destination, Flight flight = {});

    static Point screenCenter() { return {STAGE_WIDTH / 2.0, STAGE_HEIGHT / 2.0}; }
    static Point screenSize() { return {static_cast<double>(STAGE_WIDTH), static_cast<double>(STAGE_HEIGHT)}; }
    static Rectangle stageRect() { return {0, 0, static_cast<double>(STAGE_WIDTH), static_cast<double>(STAGE_HEIGHT)}; }
    static Point localToLocal(const Target& source, const Target& target, Point point);
    static double aspectRatio(); // of the picture in pixels, width by height
    static Rectangle getBounds(const AlignSource& object) { return object.bounds(); }

    static double rounded(double coordinate); // halves upward, where ROUND_COORDINATES says so
};

} // namespace olvara
