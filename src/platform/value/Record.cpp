#include "platform/value/Record.h"

#include <algorithm>

namespace olvara {

FieldTable FieldTable::with(std::initializer_list<Field> more) const {
    FieldTable table = *this;
    table.all.insert(table.all.end(), more);
    return table;
}

const Field* FieldTable::find(std::string_view name) const {
    const auto found = std::ranges::find(all, name, &Field::name);
    return found == all.end() ? nullptr : &*found;
}

void Record::copyFrom(const Value& data) {
    for (const auto& [name, value] : data.entries())
        setField(name, value);
}

Value Record::toValue() const {
    Value object = Value::object();
    for (const Field& field : fields().fields())
        object.set(field.name, field.read(*this));
    return object;
}

bool Record::setField(std::string_view name, const Value& value) {
    const Field* field = fields().find(name);
    if (field)
        field->write(*this, value);
    return field != nullptr;
}

} // namespace olvara
