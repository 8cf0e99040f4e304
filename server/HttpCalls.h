#pragma once

#include "server/Desk.h"
#include "server/Kind.h"

#include <map>

namespace olvara::server {

using Texts = std::map<std::string, std::string>;

// The fields of a call: their texts as they came, and the same with JSON decoded.
struct Form {
    explicit Form(Texts texts, std::string file = {});

    const Texts texts;
    const std::string file; // uploaded with them
    const Value fields;

    std::string text(const std::string& name) const; // "null" for an absent one, as the game writes it
};

// A field that a call can't do without.
struct NeededField {
    std::string name;
    const Kind& kind;
};

// One call of the game's HTTP interface.
struct HttpCall {
    std::string name;   // "/initMobi", "share/level"
    std::string player; // the field that names the caller, whom the server must know; empty: nobody
    std::vector<NeededField> needed;
    std::vector<std::string> signedParts; // what the hash is made of, "secret" for the shared one; empty: unsigned
    Value (*answer)(Desk& desk, const Form& form);
    // What the caller may know in place of the secret: a page can keep none, so it signs with the player's password.
    enum class Also { nothing, debugHash, password } also = Also::nothing;
};

// The call behind a path, or nullptr.
const HttpCall* findHttpCall(std::string_view path);

// Checks the fields and the hash, then does the call.
Value answerHttpCall(const HttpCall& call, Desk& desk, const Form& form);

// The fields for the list of received calls: in place of the hash they say whether it was right.
Value fieldsToWriteDown(const HttpCall& call, const Office& office, const Form& form);

} // namespace olvara::server
