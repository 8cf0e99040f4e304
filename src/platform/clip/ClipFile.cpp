#include "platform/clip/ClipFile.h"

#include "platform/base/Colour.h"
#include "platform/files/Compression.h"
#include "platform/value/Json.h"

#include <algorithm>
#include <climits>
#include <cmath>
#include <map>

namespace olvara {

namespace {

constexpr int kMostFrames = 100000;
constexpr int kMostNested = 1000; // clips within a clip
constexpr int kDeepestNested = 50;

// An entry of the description with the way to it, for messages.
struct Entry {
    const Value& value;
    std::string where;

    [[noreturn]] void fail(const std::string& what) const { throw DecodeError("Animation file, " + where + ": " + what); }

    Entry operator[](const char* key) const { return {value[key], where + "." + key}; }
    Entry at(std::size_t index) const { return {value[index], where + "[" + std::to_string(index) + "]"}; }

    double number(double otherwise) const { return value.isAbsent() ? otherwise : number(); }
    double number() const {
        const double number = value.toReal();
        if (!value.isNumber() || !std::isfinite(number))
            fail("a number is missing");
        return number;
    }
    double positive() const {
        const double size = number();
        if (size <= 0)
            fail("must be above 0");
        return size;
    }
    int whole(int least, int most) const {
        const double number = this->number();
        if (number < least || number > most)
            fail("must lie between " + std::to_string(least) + " and " + std::to_string(most));
        return static_cast<int>(number);
    }
    std::string text() const {
        if (!value.isText())
            fail("a text is missing");
        return value.toText();
    }
};

template <class Read> auto readAll(const Entry& list, Read read) {
    std::vector<decltype(read(list))> all;
    for (std::size_t i = 0; i < list.value.size(); ++i)
        all.push_back(read(list.at(i)));
    return all;
}

std::optional<Ease> readEase(const Entry& entry) {
    static const std::map<std::string, std::optional<Ease>, std::less<>> eases{
        {"linear", Ease::linear}, {"in", Ease::quadIn}, {"out", Ease::quadOut}, {"inOut", Ease::quadInOut}, {"hold", std::nullopt}};
    const auto found = eases.find(entry.value.textOr("linear"));
    if (found == eases.end())
        entry.fail("unknown ease");
    return found->second;
}

// A value left out is that of the key before.
std::vector<ClipKey> readKeys(const Entry& list) {
    std::vector<ClipKey> keys;
    ClipPose pose;
    for (std::size_t i = 0; i < list.value.size(); ++i) {
        const Entry key = list.at(i);
        pose = {key["x"].number(pose.x),       key["y"].number(pose.y),        key["sx"].number(pose.scaleX),
                key["sy"].number(pose.scaleY), key["r"].number(pose.rotation), key["a"].number(pose.alpha)};
        keys.push_back({key["f"].number(), pose, readEase(key["e"])});
        if (i > 0 && keys[i].frame <= keys[i - 1].frame)
            key.fail("keys must be sorted by their frames");
    }
    if (keys.empty())
        list.fail("a layer needs a key");
    return keys;
}

void readText(const Entry& text, ClipLayer& layer) {
    static const std::map<std::string, Align, std::less<>> aligns{
        {"left", Align::left}, {"center", Align::centre}, {"right", Align::right}};
    const auto rgb = colourFromText(text["color"].value.textOr("#000000"));
    const auto align = aligns.find(text["align"].value.textOr("center"));
    if (!rgb || align == aligns.end())
        text.fail("unknown colour or side");
    layer.text = TextFormat{.font = text["font"].value.toText(), .size = text["size"].positive(), .rgb = *rgb, .horizontal = align->second};
    layer.words = text["text"].value.toText();
    layer.textWidth = text["width"].positive();
    layer.textHeight = text["height"].positive();
    layer.pivot = {layer.textWidth / 2, layer.textHeight / 2};
}

ClipLayer readLayer(const Entry& entry, const std::vector<ClipFile::Part>& parts) {
    ClipLayer layer;
    layer.name = entry["name"].text();
    layer.keys = readKeys(entry["keys"]);
    layer.spans = readAll(entry["spans"],
                          [](const Entry& span) { return std::pair(span.at(0).whole(1, kMostFrames), span.at(1).whole(1, kMostFrames)); });
    if (entry.value.has("text")) {
        readText(entry["text"], layer);
    } else if (entry.value.has("clip")) {
        layer.clip = entry["clip"].text();
    } else {
        const auto part = std::ranges::find(parts, entry["picture"].text(), &ClipFile::Part::name);
        if (part == parts.end())
            entry["picture"].fail("unknown picture");
        layer.picture = static_cast<int>(part - parts.begin());
        layer.pivot = part->pivot;
    }
    return layer;
}

ClipTimeline readTimeline(const Entry& entry, const std::vector<ClipFile::Part>& parts) {
    const int frames = entry["frames"].whole(1, kMostFrames);
    return {.name = entry["name"].text(),
            .linkage = entry["linkage"].text(),
            .bounds = {entry["x"].number(0), entry["y"].number(0), entry["width"].number(), entry["height"].number()},
            .frames = frames,
            .labels = readAll(entry["labels"],
                              [&](const Entry& label) {
                                  const int first = label["first"].whole(1, frames);
                                  return ClipLabel{label["name"].text(), first, label["last"].whole(first, frames)};
                              }),
            .layers = readAll(entry["layers"], [&](const Entry& layer) { return readLayer(layer, parts); })};
}

ClipFile::Part readPart(const std::string& name, const Entry& entry, const PictureFile& pictures) {
    const auto length = [&entry](const char* key) { return static_cast<std::size_t>(entry[key].whole(0, INT_MAX)); };
    const PackedPicture picture{length("at"), length("reduced"), length("length"), entry["w"].whole(1, INT_MAX),
                                entry["h"].whole(1, INT_MAX)};
    if (!pictures.holds(picture))
        entry.fail("lies outside its file");
    return {name, picture, entry["scale"].positive(), {entry["pivotX"].number(0), entry["pivotY"].number(0)}};
}

// Counts the clips within each timeline, at any depth. Fails for one that contains itself, or so many that showing it would
// never end.
class NestedClips {
public:
    explicit NestedClips(const std::vector<ClipTimeline>& timelines) : timelines(timelines) {}

    int countIn(const ClipTimeline& timeline, int depth = 0) {
        if (const auto known = counts.find(&timeline); known != counts.end())
            return known->second;
        if (depth > kDeepestNested)
            fail(timeline, "contains itself");
        int count = 0;
        for (const ClipLayer& layer : timeline.layers) {
            if (!layer.clip.empty())
                count += 1 + countIn(nested(timeline, layer), depth + 1);
            if (count > kMostNested)
                fail(timeline, "contains too many clips");
        }
        return counts[&timeline] = count;
    }

private:
    const ClipTimeline& nested(const ClipTimeline& timeline, const ClipLayer& layer) const {
        for (const ClipTimeline& other : timelines)
            if (other.name == layer.clip && other.linkage == ClipTimeline::kNested)
                return other;
        fail(timeline, "shows an unknown clip, " + layer.clip);
    }
    [[noreturn]] static void fail(const ClipTimeline& timeline, const std::string& what) {
        throw DecodeError("Animation file, timeline " + timeline.name + ": " + what);
    }

    const std::vector<ClipTimeline>& timelines;
    std::map<const ClipTimeline*, int> counts;
};

} // namespace

ClipFile ClipFile::read(std::span<const std::uint8_t> zip, const std::filesystem::path& place) {
    auto files = unzip(zip);
    const auto description = files.find("bundle.json");
    if (description == files.end())
        throw DecodeError("Animation file: bundle.json is missing");
    const Value json = decodeJson(description->second);
    const Entry bundle{json, "bundle"};

    ClipFile file;
    if (json["pictures"].size() > 0 && !files.contains("pictures"))
        throw DecodeError("Animation file: its pictures are missing; content/build.py makes it anew");
    file.pictures = place.empty() ? make<PictureFile>(files["pictures"]) : make<PictureFile>(place, PictureFile::startIn(zip));
    for (const auto& [name, value] : json["pictures"].entries())
        file.parts.push_back(readPart(name, {value, "picture " + name}, *file.pictures));
    file.timelines = readAll(bundle["timelines"], [&](const Entry& timeline) { return readTimeline(timeline, file.parts); });

    NestedClips nested(file.timelines);
    for (const ClipTimeline& timeline : file.timelines)
        nested.countIn(timeline);
    return file;
}

} // namespace olvara
