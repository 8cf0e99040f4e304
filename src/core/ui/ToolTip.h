#pragma once

#include "core/vos/TextStyle.h"
#include "platform/display/Container.h"
#include "platform/display/SliceImage.h"
#include "platform/time/Ease.h"

#include <concepts>
#include <functional>
#include <string>

namespace olvara {

// A picture whose borders keep their size, with the part of it that stretches.
struct Scale9Texture {
    Ref<Texture> texture = {};
    Rectangle grid = {};
};

// A text that stands as it is, or one that is made anew each time it is shown.
class ShownText {
public:
    ShownText() = default;
    template <std::convertible_to<std::string> Text> ShownText(Text&& text) : make([fixed = std::string(text)] { return fixed; }) {}
    template <std::invocable Make> ShownText(Make make) : make(std::move(make)) {}

    explicit operator bool() const { return static_cast<bool>(make); }
    std::string operator()() const { return make(); }

private:
    std::function<std::string()> make;
};

// How a tooltip looks; what is left out is the default of all.
struct ToolTipLook {
    Value textStyle = {}; // over DEFAULT_STYLE
    int fixedWidth = 0;   // 0: as wide as the text
    int padding = 0;      // around the text
    Scale9Texture scale9Texture = {};
};

// The bubble that explains something beside the finger. It is as large as its text needs.
class ToolTip : public Container {
public:
    inline static double TOOLTIP_FADE_TIME = 0.2; // seconds
    inline static double TOOLTIP_DELAY = 0.7;     // seconds
    inline static Ease TOOLTIP_FADE_EASING = Ease::linear;
    inline static std::string DEFAULT_ALIGN = "alignRight-alignBottom";
    inline static Point DEFAULT_OFFSET{10, 10};
    inline static int DEFAULT_PADDING = 6;
    inline static Weak<Container> DEFAULT_PARENT;
    static Value DEFAULT_STYLE;
    inline static Scale9Texture DEFAULT_SCALE9_TEXTURE;

    explicit ToolTip(ShownText text = {}, ToolTipLook look = {});

    virtual void update(); // asks for the text and takes its size
    void setText(ShownText text);
    void setLook(ToolTipLook look); // the background keeps its picture
    void dispose() override;

protected:
    virtual void createChildren(); // when it is first needed

    Ref<SliceImage> support;
    Ref<TextField> txtTip;

private:
    ShownText text;
    ToolTipLook look;
    bool isBuilt = false;
};

} // namespace olvara
