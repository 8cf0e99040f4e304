#pragma once

#include "platform/value/Value.h"

#include <memory>
#include <string>
#include <string_view>

namespace olvara {

class ValueFile;

// One object that outlives the run: read at the start, written whole when a turn that changed it ends. The object is shared:
// what callers change in it is kept with the next flushData().
class StoredObject : public Counted {
public:
    Value data() const { return root; }
    void flushData(); // everything is written at the end of the turn, unless that is suspended

    bool isFlushingSuspended() const { return suspended; }
    void setFlushingSuspended(bool isSuspended); // ending it always writes

protected:
    using Form = Value (*)(const Value& root);

    // A file of the application's storage folder; without a path the object lives in memory only. The form is what the file
    // holds in place of the object.
    explicit StoredObject(const std::string& path = {}, Form formInFile = [](const Value& root) { return root; });

    void store(std::string_view key, const Value& value); // and writes

    Value root;

private:
    const Form formInFile;
    std::shared_ptr<ValueFile> file;
    bool suspended = false;
};

} // namespace olvara
