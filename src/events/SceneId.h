#pragma once

#include "platform/value/Value.h"

#include <compare>

namespace olvara {

// Underwater scenes are counted from 1.
using SceneNumber = int;
inline constexpr SceneNumber kScenes = 13; // that the game has

// How stored data, the server and what lives in a scene name it: by 1000 and its number.
class SceneId {
public:
    constexpr SceneId() = default; // of no scene
    constexpr explicit SceneId(SceneNumber number) : id(kBeforeFirst + number) {}

    constexpr SceneNumber number() const { return id - kBeforeFirst; }
    constexpr auto operator<=>(const SceneId&) const = default;

    // In data it is a plain number.
    operator Value() const { return id; }
    static SceneId from(const Value& data) { return SceneId(data.toWhole() - kBeforeFirst); }
    friend void assign(SceneId& member, const Value& data) { member = from(data); }

private:
    static constexpr int kBeforeFirst = 1000;

    int id = 0;
};

} // namespace olvara
