#pragma once

#include "platform/value/Record.h"

#include <map>

namespace olvara::server {

// The part of a player's record that has a row for each level, item, booster and so on. In JSON it is an object, so its
// keys are texts there.
template <class Key, class Row> class Table : public std::map<Key, Row> {
public:
    using std::map<Key, Row>::map;

    // The row, or an empty one that is not kept.
    Row rowOr(const Key& key, Row otherwise = {}) const {
        const auto found = this->find(key);
        return found == this->end() ? otherwise : found->second;
    }
};

using olvara::assign;
using olvara::valueOf;

template <class Key, class Row> void assign(Table<Key, Row>& table, const Value& value) {
    table.clear();
    for (const auto& [name, row] : value.entries()) {
        Key key{};
        assign(key, Value(name));
        assign(table[key], row);
    }
}

template <class Key, class Row> Value valueOf(const Table<Key, Row>& table) {
    Value object = Value::object();
    for (const auto& [key, row] : table)
        object.set(valueOf(key).toText(), valueOf(row));
    return object;
}

} // namespace olvara::server
