#include "core/managers/StoredObject.h"

#include "core/Runtime.h"

namespace olvara {

StoredObject::StoredObject(const std::string& path) {
    if (!path.empty())
        root = file.emplace(Runtime::application().storage().full(path)).read();
    if (!root.isObject())
        root = Value::object();
}

void StoredObject::flushData() {
    if (file && !suspended)
        file->write(fileContent());
}

void StoredObject::setFlushingSuspended(bool isSuspended) {
    suspended = isSuspended;
    flushData();
}

void StoredObject::store(std::string_view key, const Value& value) {
    root.set(key, value);
    flushData();
}

} // namespace olvara
