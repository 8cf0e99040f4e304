#pragma once

#include "platform/value/Json.h"

#include <cstring>
#include <string>
#include <vector>

namespace olvara {

// A model file for tests: a square of 20 by 20 that lies in the ground plane and looks up. One joint moves it: from frame 0
// to 30 it slides from x 0 to 300, from 30 to 60 it stands at z 200.
class SlidingSquare {
public:
    SlidingSquare() {
        // In the order in which the description counts them.
        add<float>({-10, 0, -10, -10, 0, 10, 10, 0, -10, 10, 0, 10}, 5126, 3);
        add<std::uint8_t>({0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0}, 5121, 4);
        add<std::uint8_t>({255, 0, 0, 0, 255, 0, 0, 0, 255, 0, 0, 0, 255, 0, 0, 0}, 5121, 4);
        add<std::uint16_t>({0, 1, 2, 2, 1, 3}, 5123, 1);
        add<float>({0, 0.999f, 1, 2}, 5126, 1);
        add<float>({0, 0, 0, 300, 0, 0, 0, 0, 200, 0, 0, 200}, 5126, 3);

        description = decodeJson(R"({
            "nodes": [{"mesh": 0, "skin": 0}, {}],
            "skins": [{"joints": [1]}],
            "meshes": [{"primitives": [{"attributes": {"POSITION": 0, "JOINTS_0": 1, "WEIGHTS_0": 2}, "indices": 3}]}],
            "animations": [{"channels": [{"sampler": 0, "target": {"node": 1, "path": "translation"}}],
                            "samplers": [{"input": 4, "output": 5}]}]})");
        description.set("accessors", accessors);
        description.set("bufferViews", views);
    }

    Value description;

    Bytes file() const {
        std::string text = encodeJson(description);
        text.resize((text.size() + 3) / 4 * 4, ' ');
        Bytes all;
        for (const std::size_t number : {std::size_t{0x46546C67}, std::size_t{2}, 28 + text.size() + binary.size()})
            append(all, static_cast<std::uint32_t>(number));
        append(all, static_cast<std::uint32_t>(text.size()));
        append(all, std::uint32_t{0x4E4F534A});
        all.insert(all.end(), text.begin(), text.end());
        append(all, static_cast<std::uint32_t>(binary.size()));
        append(all, std::uint32_t{0x004E4942});
        all.insert(all.end(), binary.begin(), binary.end());
        return all;
    }

private:
    template <class T> static void append(Bytes& bytes, T number) {
        const std::size_t end = bytes.size();
        bytes.resize(end + sizeof(T));
        std::memcpy(&bytes[end], &number, sizeof(T));
    }

    template <class T> void add(const std::vector<T>& numbers, int kind, int perElement) {
        const std::size_t start = binary.size();
        for (const T number : numbers)
            append(binary, number);
        views.push(Value::object({{"buffer", 0}, {"byteOffset", start}, {"byteLength", binary.size() - start}}));
        accessors.push(Value::object(
            {{"bufferView", views.size() - 1}, {"componentType", kind}, {"count", numbers.size() / static_cast<std::size_t>(perElement)}}));
    }

    Bytes binary;
    Value views = Value::list(), accessors = Value::list();
};

} // namespace olvara
