#pragma once

#include <string>

namespace olvara {
class Folder;
}

namespace olvara::server {

// What proves who a player is. All of it is derived from a key that the server makes at its first start, so it never changes and
// is stored nowhere.
class Credentials {
public:
    explicit Credentials(Folder& data); // makes the key where it is missing, readable by its owner alone

    std::string passwordOf(const std::string& userId) const; // for remoting
    std::string tokenOf(const std::string& userId) const;    // of the social network, for the web edition
    // A browser keeps a secret of its own, its login: always the same player, whom nobody reaches without it.
    std::string playerOf(const std::string& login) const;

private:
    std::string key;
};

std::string randomHex(int digits);

} // namespace olvara::server
