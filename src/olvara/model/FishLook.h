#pragma once

#include "platform/scene3d/Model.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <string>
#include <string_view>

namespace olvara {

// What is special about the models of some types of fish.
struct FishLook {
    // The two characters behind "fish" as a number: 7 for "fish07", and 10 for "fish100".
    static int typeNumber(std::string_view type) {
        int number = 0;
        const std::string_view digits = type.substr(std::min<std::size_t>(4, type.size()), 2);
        std::from_chars(digits.data(), digits.data() + digits.size(), number);
        return number;
    }

    // The parts of the model's timeline: "swim", "turn_right", "turn_left".
    static std::array<FrameRange, 3> ranges(std::string_view type) {
        if (type == "fish48")
            return {FrameRange{"swim", 0, 50}, {"turn_right", 51, 110}, {"turn_left", 110, 210}};
        const int number = typeNumber(type);
        if (number < 26 || number == 41 || number == 57)
            return {FrameRange{"swim", 0, 70}, {"turn_right", 71, 140}, {"turn_left", 141, 211}};
        return {FrameRange{"swim", 0, 70}, {"turn_right", 141, 211}, {"turn_left", 71, 140}};
    }

    // From large ones the others flee.
    static int threat(std::string_view type) {
        constexpr int kLarge[] = {40, 53, 54, 56, 57, 58, 59, 60};
        return std::ranges::find(kLarge, typeNumber(type)) == std::end(kLarge) ? 1 : 5;
    }

    static bool swimsLow(std::string_view type) { return type == "fish22" || type == "fish48"; }

    // 0 for those that are lights or clouds themselves.
    static double shadowScale(std::string_view type) {
        struct Row {
            std::string_view type;
            double scale;
        };
        static constexpr Row rows[] = {{"fish12", 1.3}, {"fish41", 0.9}, {"fish48", 0.9}, {"fish55", 0.9}, {"fish44", 0.8}, {"fish52", 0.8},
                                       {"fish49", 1.5}, {"fish53", 1.5}, {"fish51", 1.6}, {"fish21", 0},   {"fish40", 0},   {"fish50", 0},
                                       {"fish56", 0},   {"fish57", 0},   {"fish58", 0},   {"fish59", 0},   {"fish60", 0}};
        const auto row = std::ranges::find(rows, type, &Row::type);
        return row == std::end(rows) ? 1 : row->scale;
    }
};

} // namespace olvara
