#include "platform/value/ObjectData.h"

#include <algorithm>

namespace olvara {

namespace {
constexpr std::size_t kMostWithoutIndex = 16;
}

std::size_t ObjectData::placeOf(std::string_view key) const {
    if (all.size() <= kMostWithoutIndex) {
        const auto found = std::ranges::find(all, key, &Value::Entry::first);
        return found == all.end() ? kNone : static_cast<std::size_t>(found - all.begin());
    }

    // Entries are added at the end only, so the index lacks at most the last ones.
    for (std::size_t place = index.size(); place < all.size(); ++place)
        index.insert(static_cast<std::uint32_t>(place));
    const auto found = index.find(key);
    return found == index.end() ? kNone : *found;
}

const Value* ObjectData::find(std::string_view key) const {
    const std::size_t place = placeOf(key);
    return place == kNone ? nullptr : &all[place].second;
}

void ObjectData::set(std::string_view key, Value value) {
    const std::size_t place = placeOf(key);
    if (place == kNone)
        all.emplace_back(key, std::move(value));
    else
        std::swap(all[place].second, value); // the old value ends after the new one stands
}

void ObjectData::remove(std::string_view key) {
    const std::size_t place = placeOf(key);
    if (place == kNone)
        return;
    index.clear(); // the places behind it change
    const Value::Entry removed = std::move(all[place]);
    all.erase(all.begin() + static_cast<std::ptrdiff_t>(place));
}

} // namespace olvara
