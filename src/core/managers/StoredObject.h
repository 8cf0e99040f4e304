#pragma once

#include "platform/files/ValueFile.h"

#include <optional>
#include <string>
#include <string_view>

namespace olvara {

// One object that outlives the run: read at the start, written whole with every change. The object is shared: what callers
// change in it is kept with the next flushData().
class StoredObject : public Counted {
public:
    Value data() const { return root; }
    void flushData(); // writes everything at once, unless that is suspended

    bool isFlushingSuspended() const { return suspended; }
    void setFlushingSuspended(bool isSuspended); // ending it always writes

protected:
    // A file of the application's storage folder; without a path the object lives in memory only.
    explicit StoredObject(const std::string& path = {});

    void store(std::string_view key, const Value& value); // and writes
    virtual Value fileContent() const { return root; }

    Value root;

private:
    std::optional<ValueFile> file;
    bool suspended = false;
};

} // namespace olvara
