#pragma once

#include <string>

namespace olvara {
class Folder;
}

namespace olvara::server {

// The players' passwords for remoting. They are derived from the player's id and a key that the server makes at its
// first start, so a player's password never changes and is stored nowhere.
class Credentials {
public:
    explicit Credentials(Folder& data); // makes the key where it is missing, readable by its owner alone

    std::string passwordOf(const std::string& userId) const;

private:
    std::string key;
};

std::string randomHex(int digits);

} // namespace olvara::server
