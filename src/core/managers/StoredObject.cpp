#include "core/managers/StoredObject.h"

#include "core/Runtime.h"
#include "platform/files/Files.h"
#include "platform/files/StateFiles.h"
#include "platform/files/ValueFile.h"

namespace olvara {

StoredObject::StoredObject(const std::string& path, Form formInFile) : formInFile(formInFile) {
    if (!path.empty()) {
        StateFiles& files = Runtime::application().stateFiles();
        files.endTurn();
        files.wait(); // an earlier object may have left changes to write
        file = std::make_shared<ValueFile>(Runtime::application().storage().full(path));
        root = file->read();
    }
    if (!root.isObject())
        root = Value::object();
}

void StoredObject::flushData() {
    if (file && !suspended)
        Runtime::application().stateFiles().change(file, [root = root, form = formInFile] { return form(root); });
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
