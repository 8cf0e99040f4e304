#pragma once

#include "core/vos/GenericVO.h"
#include "platform/base/Geometry.h"
#include "platform/display/TextField.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace olvara {

// How a text of the game looks and where it stands. Most come from the layout data:
//
//     auto title = DisplayUtil::createTextFieldFromStyle(LayoutManager::askStyle("LevelPanel.titleStyle"));
class TextStyle : public GenericVO {
public:
    static constexpr const char* GAME_FONT = "Game Bold";

    TextStyle() = default;
    explicit TextStyle(const Value& data, const Value& base = {}); // data wins over the base

    std::string font = "Times New Roman";
    double size = 12;
    std::uint32_t color = 0;
    double alpha = 1;
    bool bold = false, italic = false, underline = false;
    std::string hAlign = "center", vAlign = "center"; // empty: the field keeps its own
    bool kerning = false;
    double letterSpacing = 0, leading = 0; // only carried along
    bool autoScale = true;                 // shrinks to fit the field
    bool border = false;

    int x = 0, y = 0, width = 0, height = 0; // of the field
    std::optional<Point> offsets;            // added to x and y

    std::uint32_t glowColor = 0xFFFFFF;
    double glowAlpha = 1, glowBlur = 3, glowStrength = 0; // strength 0: no glow
    int glowQuality = 1;

    int shadowAngle = 45; // degrees
    double shadowDistance = 2;
    std::uint32_t shadowColor = 0;
    double shadowAlpha = 1, shadowBlur = 3, shadowStrength = 0; // strength 0: no shadow
    int shadowQuality = 1;

    bool swapFilters = false; // the shadow before the glow

    std::string layoutKey; // where it was read from; becomes the field's name

    // filters: an object with the glow's and the shadow's entries.
    static TextStyle createStyle(const std::string& font, double size, std::uint32_t color, const Value& filters = {},
                                 const std::string& align = "center", bool bold = false, const Rectangle& bounds = {},
                                 std::optional<Point> offsets = {}, double alpha = 1, double letterSpacing = 0, double leading = 0);

    // Gives the field the look and the place. Every text is set in the game's own font, which the style then names too.
    static void applyStyle(const Ref<TextField>& field, TextStyle& style);

    static Align alignNamed(std::string_view name, Align otherwise = Align::centre); // "left", "center", "top" and so on

    Value toObject() const; // without swapFilters
    const FieldTable& fields() const override;
};

} // namespace olvara
