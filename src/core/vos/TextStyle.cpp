#include "core/vos/TextStyle.h"

#include "core/utils/MathUtil.h"
#include "platform/graphics/Filter.h"

#include <algorithm>

namespace olvara {

namespace {

struct AlignName {
    std::string_view name;
    Align align;
};
constexpr AlignName kAlignNames[] = {
    {"left", Align::left}, {"center", Align::centre}, {"right", Align::right}, {"top", Align::top}, {"bottom", Align::bottom},
};

Ref<Filter> filterOf(const TextStyle& style) {
    std::vector<Ref<Filter>> filters;
    if (style.glowStrength != 0)
        filters.push_back(make<GlowFilter>(style.glowColor, style.glowAlpha, style.glowBlur, style.glowStrength));
    if (style.shadowStrength != 0)
        filters.push_back(make<DropShadowFilter>(style.shadowDistance, MathUtil::degreesToRadians(style.shadowAngle), style.shadowColor,
                                                 style.shadowAlpha, style.shadowBlur, style.shadowStrength));
    if (style.swapFilters)
        std::ranges::reverse(filters);
    if (filters.empty())
        return nullptr;
    return filters.size() == 1 ? filters.front() : make<FilterChain>(std::move(filters));
}

} // namespace

TextStyle::TextStyle(const Value& data, const Value& base) {
    copyFrom(base);
    copyFrom(data);
}

Align TextStyle::alignNamed(std::string_view name, Align otherwise) {
    const auto* found = std::ranges::find(kAlignNames, name, &AlignName::name);
    return found == std::end(kAlignNames) ? otherwise : found->align;
}

TextStyle TextStyle::createStyle(const std::string& font, double size, std::uint32_t color, const Value& filters, const std::string& align,
                                 bool bold, const Rectangle& bounds, std::optional<Point> offsets, double alpha, double letterSpacing,
                                 double leading) {
    TextStyle style;
    for (const auto& [name, value] : filters.entries())
        if (name.starts_with("glow") || name.starts_with("shadow"))
            style.setField(name, value);
    style.font = font;
    style.size = size;
    style.color = color;
    style.hAlign = align;
    style.bold = bold;
    style.x = static_cast<int>(bounds.x);
    style.y = static_cast<int>(bounds.y);
    style.width = static_cast<int>(bounds.width);
    style.height = static_cast<int>(bounds.height);
    style.offsets = offsets;
    style.alpha = alpha;
    style.letterSpacing = letterSpacing;
    style.leading = leading;
    return style;
}

void TextStyle::applyStyle(const Ref<TextField>& field, TextStyle& style) {
    style.font = GAME_FONT;
    if (!field)
        return;
    TextFormat format = field->format();
    format.font = style.font;
    format.size = style.size;
    format.rgb = style.color;
    format.bold = style.bold;
    format.italic = style.italic;
    format.underline = style.underline;
    format.kerning = style.kerning;
    format.border = style.border;
    format.horizontal = alignNamed(style.hAlign, format.horizontal);
    format.vertical = alignNamed(style.vAlign, format.vertical);
    field->setFormat(format);
    field->setShrinkToFit(style.autoScale);
    field->setAlpha(style.alpha);
    if (const auto filter = filterOf(style))
        field->setFilter(filter);

    const Point offset = style.offsets.value_or(Point());
    field->setPosition(style.x + offset.x, style.y + offset.y);
    field->setWidth(style.width);
    field->setHeight(style.height);
    if (!style.layoutKey.empty())
        field->name = style.layoutKey;
}

Value TextStyle::toObject() const {
    Value object = toValue();
    object.remove("swapFilters");
    object.set("offsets", valueOf(offsets.value_or(Point())));
    return object;
}

const FieldTable& TextStyle::fields() const {
    static const FieldTable table{
        field("font", &TextStyle::font),
        field("size", &TextStyle::size),
        field("color", &TextStyle::color),
        field("alpha", &TextStyle::alpha),
        field("bold", &TextStyle::bold),
        field("italic", &TextStyle::italic),
        field("underline", &TextStyle::underline),
        field("hAlign", &TextStyle::hAlign),
        field("vAlign", &TextStyle::vAlign),
        field("kerning", &TextStyle::kerning),
        field("letterSpacing", &TextStyle::letterSpacing),
        field("leading", &TextStyle::leading),
        field("autoScale", &TextStyle::autoScale),
        field("border", &TextStyle::border),
        field("x", &TextStyle::x),
        field("y", &TextStyle::y),
        field("width", &TextStyle::width),
        field("height", &TextStyle::height),
        field("offsets", &TextStyle::offsets),
        field("glowColor", &TextStyle::glowColor),
        field("glowAlpha", &TextStyle::glowAlpha),
        field("glowBlur", &TextStyle::glowBlur),
        field("glowStrength", &TextStyle::glowStrength),
        field("glowQuality", &TextStyle::glowQuality),
        field("swapFilters", &TextStyle::swapFilters),
        field("shadowAngle", &TextStyle::shadowAngle),
        field("shadowDistance", &TextStyle::shadowDistance),
        field("shadowColor", &TextStyle::shadowColor),
        field("shadowAlpha", &TextStyle::shadowAlpha),
        field("shadowBlur", &TextStyle::shadowBlur),
        field("shadowStrength", &TextStyle::shadowStrength),
        field("shadowQuality", &TextStyle::shadowQuality),
    };
    return table;
}

} // namespace olvara
