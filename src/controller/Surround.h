#pragma once

#include "platform/base/Hold.h"
#include "platform/display/Image.h"
#include "platform/display/Layer.h"

namespace olvara {

// What a browser shows around the stage where the screen has another shape, as beside a level on the full screen: more of the
// picture that stands behind all, and darker. On phones the stage is the whole screen.
class Surround : public Counted {
public:
    static Rectangle screen(); // all of it, in units of the stage

    // A background that goes beyond the stage is seen there too.
    static void show(const Ref<Image>& background);

    // As dark as the stage while a lesson darkens that.
    [[nodiscard]] static Hold darken();

    Surround();
    ~Surround() override;
    void draw(); // beneath the stage

private:
    void countLessons(int more);

    inline static Surround* shown = nullptr;
    Ref<Layer> layer; // counts in units of the stage, from the corner of the screen
    Ref<Quad> clouds; // until the curtain opens: it ends with the stage
    Ref<Image> picture;
    Ref<Quad> shade; // over both
    int lessons = 0;
};

} // namespace olvara
