#pragma once

#include "platform/value/Value.h"

#include <string>
#include <string_view>

namespace olvara {

// What the application remembers between runs: the player's local state, with an object of its own for each account, and a
// few keys for all. Values come shared: change them in place and call flushData():
//
//     Value player = storage->userData();
//     player.set("locale", "de");
//     storage->flushData();
//
// On the web the root object is kept by the hosting page's storage; without a name it lives in memory only.
class StorageManager : public Counted {
public:
    inline static std::string UNIDENTIFIED_ACCOUNT = "unidentified"; // until an account is known

    explicit StorageManager(const std::string& storageName = {});

    Value data() const { return root; }
    void flushData(); // writes everything at once, unless that is suspended

    bool isFlushingSuspended() const { return suspended; }
    void setFlushingSuspended(bool isSuspended); // ending it always writes

    Value userData(); // of the present account; made when it is missing
    Value getUserData() { return userData(); }
    std::string activeUser(); // the account's key
    void setActiveUser(const std::string& account);

    std::string soDataRev() const { return root["dataRev"].toText(); }
    void setSoDataRev(const std::string& revision);
    Value soGateways() const { return root["gateways"]; }
    void setSoGateways(const Value& gateways);

    bool hasBoolProperty(std::string_view name) const { return root[name].toFlag(); }
    void setBoolProperty(std::string_view name) { store(name, true); }
    void unsetBoolProperty(std::string_view name) { store(name, false); }

    Value appleSignIn(); // {user}
    void setAppleSignIn(const Value& record) { store("appleSignIn", record); }
    Value soundsData();
    void setSoundsData(const Value& sounds);

protected:
    StorageManager(const std::string& folder, const std::string& storageName);

private:
    void store(std::string_view key, const Value& value); // and writes

    std::string path; // empty: in memory only
    Value root = Value::object();
    bool suspended = false;
};

// The same on phones: a file in the application's storage folder.
class MobileStorageManager : public StorageManager {
public:
    explicit MobileStorageManager(const std::string& storageName);
};

} // namespace olvara
