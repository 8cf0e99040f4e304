#pragma once

#include "platform/base/Counted.h"
#include "platform/base/Geometry.h"
#include "platform/value/Value.h"

#include <cstdint>
#include <functional>
#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace olvara {

class Record;

// One named member of a record class, with its conversion from and to a dynamic value.
struct Field {
    std::string_view name;
    std::function<void(Record&, const Value&)> write;
    std::function<Value(const Record&)> read;
};

// The fields of a record class in the order of their declaration, those of its base class first.
class FieldTable {
public:
    FieldTable(std::initializer_list<Field> fields) : all(fields) {}
    FieldTable with(std::initializer_list<Field> more) const; // for a derived class

    const std::vector<Field>& fields() const { return all; }
    const Field* find(std::string_view name) const;

private:
    std::vector<Field> all;
};

// Base of events, value objects and styles: typed members that can be filled from data and turned back into data.
// A class lists its members once:
//
//     const FieldTable& LifeEvent::fields() const {
//         static const FieldTable table = Event::fields().with({field("lives", &LifeEvent::lives)});
//         return table;
//     }
class Record : public Counted {
public:
    virtual const FieldTable& fields() const = 0;

    void copyFrom(const Value& data); // takes the entries whose names are in the table, leaves the rest
    Value toValue() const;            // an object with every field
    bool setField(std::string_view name, const Value& value); // false for an unknown name
};

// How a member of each type takes a value.
inline void assign(int& member, const Value& value) { member = value.toWhole(); }
inline void assign(std::uint32_t& member, const Value& value) { member = static_cast<std::uint32_t>(value.toWhole()); }
inline void assign(double& member, const Value& value) { member = value.toReal(); }
inline void assign(bool& member, const Value& value) { member = value.toFlag(); }
inline void assign(std::string& member, const Value& value) { member = value.toText(); }
inline void assign(Value& member, const Value& value) { member = value; }
inline void assign(Point& member, const Value& value) { member = {value["x"].realOr(0), value["y"].realOr(0)}; }
template <class T> void assign(std::optional<T>& member, const Value& value) {
    if (value.isNothing()) {
        member.reset();
        return;
    }
    assign(member.emplace(), value);
}

template <class T> void assign(Ref<T>& member, const Value& value) { member = Ref<T>(value.handle<T>()); }
template <class T> void assign(std::vector<T>& member, const Value& value) {
    member.clear();
    for (const Value& item : value.items())
        assign(member.emplace_back(), item);
}

template <class T> Value valueOf(const T& member) { return Value(member); }
inline Value valueOf(const Point& member) { return Value::object({{"x", member.x}, {"y", member.y}}); }
template <class T> Value valueOf(const std::optional<T>& member) { return member ? valueOf(*member) : Value(nullptr); }
template <class T> Value valueOf(const std::vector<T>& member) {
    Value list = Value::list();
    for (const T& item : member)
        list.push(valueOf(item));
    return list;
}

template <class Owner, class Member> Field field(std::string_view name, Member Owner::* member) {
    return {name, [member](Record& record, const Value& value) { assign(static_cast<Owner&>(record).*member, value); },
            [member](const Record& record) { return valueOf(static_cast<const Owner&>(record).*member); }};
}

} // namespace olvara
