#include "platform/graphics/Typeface.h"

#include "platform/value/DecodeError.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_ADVANCES_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H
#include FT_TRUETYPE_TABLES_H
#include <hb.h>

#include <algorithm>
#include <cmath>
#include <span>
#include <unordered_map>

namespace olvara {

namespace {

constexpr int kHeavyWeight = 700;

template <class T, auto release> struct Releaser {
    void operator()(T* object) const { release(object); }
};
template <class T, auto release> using Owned = std::unique_ptr<T, Releaser<T, release>>;
using OwnedGlyph = Owned<std::remove_pointer_t<FT_Glyph>, FT_Done_Glyph>;

FT_Pos inSixtyFourths(double pixels) { return std::lround(pixels * 64); }

GlyphMask maskOf(FT_Glyph outline) {
    FT_Glyph copy = nullptr;
    if (FT_Glyph_Copy(outline, &copy) != 0)
        return {};
    const int failed = FT_Glyph_To_Bitmap(&copy, FT_RENDER_MODE_NORMAL, nullptr, 1);
    const OwnedGlyph owner(copy);
    if (failed)
        return {};

    const auto& drawn = *reinterpret_cast<FT_BitmapGlyph>(copy);
    const int width = static_cast<int>(drawn.bitmap.width), height = static_cast<int>(drawn.bitmap.rows);
    GlyphMask mask{width, height, drawn.left, -drawn.top, Bytes(static_cast<std::size_t>(width) * height)};
    for (int y = 0; y < height; ++y)
        std::copy_n(drawn.bitmap.buffer + y * drawn.bitmap.pitch, width, mask.cover.begin() + static_cast<std::ptrdiff_t>(y) * width);
    return mask;
}

// The same with clear pixels on all sides.
GlyphMask withBorder(const GlyphMask& mask, int border) {
    GlyphMask larger{mask.width + 2 * border, mask.height + 2 * border, mask.left - border, mask.top - border, {}};
    larger.cover.resize(static_cast<std::size_t>(larger.width) * larger.height);
    for (int y = 0; y < mask.height; ++y)
        std::copy_n(mask.cover.begin() + static_cast<std::ptrdiff_t>(y) * mask.width, mask.width,
                    larger.cover.begin() + static_cast<std::ptrdiff_t>(y + border) * larger.width + border);
    return larger;
}

// Adds a mask that lies within the other one.
void unite(GlyphMask& mask, const GlyphMask& inner) {
    for (int y = 0; y < inner.height; ++y)
        for (int x = 0; x < inner.width; ++x) {
            const int toX = x + inner.left - mask.left, toY = y + inner.top - mask.top;
            if (toX < 0 || toY < 0 || toX >= mask.width || toY >= mask.height)
                continue;
            std::uint8_t& cover = mask.cover[static_cast<std::size_t>(toY) * mask.width + toX];
            cover = std::max(cover, inner.cover[static_cast<std::size_t>(y) * inner.width + x]);
        }
}

// Bell-shaped weights for a pixel and those on one side of it; with the other side they add up to 1.
std::vector<double> blurWeights(double reach) {
    std::vector<double> weights{1};
    double sum = 1;
    for (double away = 1; away < reach + 1; ++away) {
        weights.push_back(std::exp(-4 * away * away / ((reach + 1) * (reach + 1))));
        sum += 2 * weights.back();
    }
    for (double& weight : weights)
        weight /= sum;
    return weights;
}

// Smooths rows or columns: "step" lies between neighbours, "next" between the lines.
void blur(Bytes& cover, std::span<const double> weights, int length, int step, int lines, int next) {
    const int reach = static_cast<int>(weights.size()) - 1;
    std::vector<double> line(static_cast<std::size_t>(length) + 2 * reach);
    for (int i = 0; i < lines; ++i) {
        std::uint8_t* const first = cover.data() + static_cast<std::ptrdiff_t>(i) * next;
        for (int at = 0; at < length; ++at)
            line[at + reach] = first[static_cast<std::ptrdiff_t>(at) * step];
        for (int at = 0; at < length; ++at) {
            const double* const middle = &line[at + reach];
            double sum = weights[0] * *middle;
            for (int away = 1; away <= reach; ++away)
                sum += weights[away] * (middle[-away] + middle[away]);
            first[static_cast<std::ptrdiff_t>(at) * step] = static_cast<std::uint8_t>(sum + 0.5);
        }
    }
}

GlyphMask blurred(const GlyphMask& mask, double reach) {
    const std::vector<double> weights = blurWeights(reach);
    GlyphMask soft = withBorder(mask, static_cast<int>(weights.size()) - 1);
    blur(soft.cover, weights, soft.width, 1, soft.height, soft.width);
    blur(soft.cover, weights, soft.height, soft.width, soft.width, 1);
    return soft;
}

// The letter with a round pen drawn along its edge.
GlyphMask widened(FT_Library library, FT_Glyph letter, const GlyphMask& mask, double by) {
    FT_Stroker pen = nullptr;
    FT_Stroker_New(library, &pen);
    const Owned<std::remove_pointer_t<FT_Stroker>, FT_Stroker_Done> penOwner(pen);
    FT_Stroker_Set(pen, inSixtyFourths(by), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
    if (FT_Glyph_Stroke(&letter, pen, 0) != 0)
        return mask;
    const OwnedGlyph lineOwner(letter); // the line now; the letter belongs to the caller
    GlyphMask wide = maskOf(letter);
    unite(wide, mask);
    return wide;
}

} // namespace

struct Typeface::Inside {
    Bytes file;
    Owned<std::remove_pointer_t<FT_Library>, FT_Done_FreeType> library;
    Owned<std::remove_pointer_t<FT_Face>, FT_Done_Face> face;
    Owned<hb_font_t, hb_font_destroy> shaper; // knows which letters move closer together
    Owned<hb_buffer_t, hb_buffer_destroy> pair;
    std::unordered_map<std::uint64_t, double> kernings;

    double inSizes(FT_Pos fontUnits) const { return static_cast<double>(fontUnits) / face->units_per_EM; }
};

Typeface::Typeface(Bytes file) : inside(std::make_unique<Inside>()) {
    inside->file = std::move(file);
    FT_Library library = nullptr;
    FT_Face face = nullptr;
    if (FT_Init_FreeType(&library) != 0)
        throw std::runtime_error("Letters can't be drawn: FreeType doesn't start");
    inside->library.reset(library);
    if (FT_New_Memory_Face(library, inside->file.data(), static_cast<FT_Long>(inside->file.size()), 0, &face) != 0)
        throw DecodeError("font: not a TrueType file");
    inside->face.reset(face);
    if (!FT_IS_SCALABLE(face) || face->units_per_EM == 0)
        throw DecodeError("font: its letters have no outlines");

    const Owned<hb_blob_t, hb_blob_destroy> blob(hb_blob_create(reinterpret_cast<const char*>(inside->file.data()),
                                                                static_cast<unsigned>(inside->file.size()), HB_MEMORY_MODE_READONLY,
                                                                nullptr, nullptr));
    const Owned<hb_face_t, hb_face_destroy> shapes(hb_face_create(blob.get(), 0));
    inside->shaper.reset(hb_font_create(shapes.get()));
    inside->pair.reset(hb_buffer_create());
}

Typeface::~Typeface() = default;

double Typeface::advance(char32_t letter) const {
    FT_Fixed advance = 0;
    FT_Get_Advance(inside->face.get(), FT_Get_Char_Index(inside->face.get(), letter), FT_LOAD_NO_SCALE, &advance);
    return inside->inSizes(advance);
}

double Typeface::kerning(char32_t left, char32_t right) const {
    const auto [known, isNew] = inside->kernings.try_emplace(static_cast<std::uint64_t>(left) << 32 | right, 0);
    if (!isNew)
        return known->second;

    hb_buffer_t* const pair = inside->pair.get();
    const std::uint32_t letters[] = {left, right};
    hb_buffer_clear_contents(pair);
    hb_buffer_add_utf32(pair, letters, 2, 0, 2);
    hb_buffer_guess_segment_properties(pair);
    hb_shape(inside->shaper.get(), pair, nullptr, 0);
    unsigned count = 0;
    const hb_glyph_position_t* const places = hb_buffer_get_glyph_positions(pair, &count);
    if (count == 2) // else the font joins them into one
        known->second = inside->inSizes(places[0].x_advance) - advance(left);
    return known->second;
}

double Typeface::ascent() const { return inside->inSizes(inside->face->ascender); }
double Typeface::lineHeight() const { return inside->inSizes(inside->face->height); }

bool Typeface::isHeavy() const {
    const auto* const about = static_cast<const TT_OS2*>(FT_Get_Sfnt_Table(inside->face.get(), FT_SFNT_OS2));
    return about && about->usWeightClass >= kHeavyWeight;
}

GlyphMask Typeface::draw(char32_t letter, const LetterShape& shape) const {
    const FT_Face face = inside->face.get();
    FT_Set_Char_Size(face, 0, inSixtyFourths(shape.size), 72, 72);
    if (FT_Load_Char(face, letter, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0)
        return {};
    FT_Outline& outline = face->glyph->outline;
    if (shape.bolder > 0)
        FT_Outline_Embolden(&outline, inSixtyFourths(shape.bolder));
    const FT_Matrix slanted{0x10000, std::lround(shape.slant * 0x10000), 0, 0x10000};
    FT_Outline_Transform(&outline, &slanted);

    FT_Glyph plain = nullptr;
    if (FT_Get_Glyph(face->glyph, &plain) != 0)
        return {};
    const OwnedGlyph owner(plain);
    GlyphMask mask = maskOf(plain);
    if (mask.cover.empty())
        return mask;

    if (shape.widened > 0)
        mask = widened(inside->library.get(), plain, mask, shape.widened);
    return shape.softened > 0 ? blurred(mask, shape.softened) : mask;
}

} // namespace olvara
