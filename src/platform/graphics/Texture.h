#pragma once

#include "platform/base/Geometry.h"
#include "platform/graphics/Picture.h"

#include <string>

namespace olvara {

class Surface;
class TexturePage;

// A part of a page on the graphics card; its edges count from 0 to 1.
struct PagePart {
    const TexturePage* page;
    float u0 = 0, v0 = 0, u1 = 1, v1 = 1;
};

// One picture on the graphics card; atlases put many textures on it. It keeps its pixels, so that it can be made anew
// when the card loses it. Without a graphics card it only knows its size.
class TexturePage : public Counted {
public:
    TexturePage(Surface& surface, Ref<Picture> picture, bool repeats = false);
    ~TexturePage() override;

    const int width;
    const int height;
    const bool repeats;

    virtual unsigned glName() const; // uploads the pixels when first asked
    virtual void forgetGlName();     // the card has lost it
    virtual PagePart onCard() const { return {this}; } // where it lies, for the present frame: pictures of atlases share pages
    const Ref<Picture>& picture() const { return pixels; }

protected:
    TexturePage(Surface& surface, int width, int height); // for pages that are filled later

    Weak<Surface> surface; // textures may outlive it
    Ref<Picture> pixels;
    mutable unsigned name = 0;
};

// A named picture that images show: a page or a part of one. Sizes are logical units; an atlas holds more pixels for
// each. Empty borders that the packer cut away still count in the size.
class Texture : public Counted {
public:
    // region: the pixels on the page. frame: the whole picture relative to the region, in pixels (empty: the region).
    Texture(Ref<TexturePage> page, std::string name, Rectangle region, double pixelsPerUnit = 1, Rectangle frame = {});

    const Ref<TexturePage> page;
    const std::string name;
    const double width; // logical
    const double height;
    const double pixelsPerUnit;

    // The part of the picture that has pixels, in logical units relative to its upper left corner.
    const Rectangle filled;
    // The same part on the page, from 0 to 1.
    const float u0, v0, u1, v1;
    PagePart onCard() const; // and where it is drawn from in the present frame

    // Another texture showing a part (logical units) of this one.
    Ref<Texture> part(const Rectangle& part, std::string name = {}) const;

private:
    const Rectangle region; // pixels on the page
};

} // namespace olvara
