#pragma once

#include "platform/value/Value.h"

#include <cstdint>
#include <unordered_set>

namespace olvara {

// What an object value holds: its entries in the order in which they were first set. Few are searched one by one, many
// through an index, which is made when the first search needs it.
class ObjectData : public Counted {
public:
    const std::vector<Value::Entry>& entries() const { return all; }
    const Value* find(std::string_view key) const;
    void set(std::string_view key, Value value);
    void remove(std::string_view key);

private:
    static constexpr std::size_t kNone = static_cast<std::size_t>(-1);
    std::size_t placeOf(std::string_view key) const;

    // The index holds places of entries and compares them by their keys.
    struct Hash {
        using is_transparent = void;
        const std::vector<Value::Entry>* entries;
        std::size_t operator()(std::string_view key) const { return std::hash<std::string_view>()(key); }
        std::size_t operator()(std::uint32_t place) const { return (*this)(std::string_view((*entries)[place].first)); }
    };
    struct SameKey {
        using is_transparent = void;
        const std::vector<Value::Entry>* entries;
        bool operator()(std::uint32_t a, std::uint32_t b) const { return a == b; }
        bool operator()(std::string_view key, std::uint32_t place) const { return key == (*entries)[place].first; }
        bool operator()(std::uint32_t place, std::string_view key) const { return (*this)(key, place); }
    };

    std::vector<Value::Entry> all;
    mutable std::unordered_set<std::uint32_t, Hash, SameKey> index{0, Hash{&all}, SameKey{&all}};
};

} // namespace olvara
