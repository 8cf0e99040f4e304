#pragma once

#include "olvara/model/vos/StoreItemVO.h"

#include <algorithm>
#include <functional>
#include <string>
#include <vector>

namespace olvara {

// What the models ask of the scene's shop. The shop enters its functions when the program starts; until then nothing is
// for sale.
struct SceneCatalogue {
    // The first row of the type, of the scene of that number where one is given; nothing for an unknown one.
    inline static std::function<Ref<StoreItemVO>(const std::string& type, int olvara)> getStoreItemByType =
        [](const std::string&, int) { return Ref<StoreItemVO>(); };
    // One entry for each type and scene.
    inline static std::function<std::vector<Ref<StoreItemVO>>()> uniqueItems = [] { return std::vector<Ref<StoreItemVO>>(); };

    static int countOf(const std::string& category) {
        const auto items = uniqueItems();
        return static_cast<int>(std::ranges::count(items, category, [](const auto& item) { return item->category; }));
    }

    static constexpr const char* TUNED_LIKE = "fish01"; // a fish of an unknown type swims like this one
};

} // namespace olvara
