#pragma once

#include "platform/value/Record.h"

#include <optional>
#include <vector>

namespace olvara {

// One number (or text) for each level that has one. A level without an entry reads as 0, which is not the same as an entry
// of 0: somebody has played that.
template <class T> class LevelList {
public:
    static constexpr int kHighestLevel = 10000; // numbers beyond are taken for a mistake

    // Entry i belongs to the level whose number is entry i of the other list.
    static LevelList keyed(const Value& entries, const Value& levelNumbers) {
        LevelList list;
        for (std::size_t i = 0; i < levelNumbers.size(); ++i)
            list.take(levelNumbers[i].toWhole(), entries[i]);
        return list;
    }
    // Entry i belongs to level i + 1.
    static LevelList inOrder(const Value& entries) {
        LevelList list;
        for (std::size_t i = 0; i < entries.size(); ++i)
            list.take(static_cast<int>(i) + 1, entries[i]);
        return list;
    }

    std::optional<T> entry(int levelNo) const { return levelNo >= 1 && levelNo <= length() ? entries[levelNo - 1] : std::nullopt; }
    T get(int levelNo) const { return entry(levelNo).value_or(T()); }
    void set(int levelNo, T value) {
        if (levelNo < 1 || levelNo > kHighestLevel)
            return;
        if (levelNo > length())
            entries.resize(levelNo);
        entries[levelNo - 1] = std::move(value);
    }
    int length() const { return static_cast<int>(entries.size()); } // the highest level with an entry

    // With holes where there is no entry.
    Value toValue() const {
        Value list = Value::list();
        for (std::size_t i = 0; i < entries.size(); ++i)
            if (entries[i])
                list.set(i, valueOf(*entries[i]));
        return list;
    }

private:
    void take(int levelNo, const Value& value) {
        if (value.isNothing())
            return;
        T taken{};
        assign(taken, value);
        set(levelNo, std::move(taken));
    }

    std::vector<std::optional<T>> entries;
};

} // namespace olvara
