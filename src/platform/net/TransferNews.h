#pragma once

#include "platform/net/Http.h"

#include <map>

namespace olvara {

// What requests have brought since the last turn, over a browser's network as over that of all others.
struct TransferNews {
    std::map<Http::Id, double> progress;
    std::vector<std::pair<Http::Id, HttpAnswer>> answers; // in the order in which they came in
};

HttpAnswer failure(std::string error, int status = 0);
void saveBody(HttpAnswer& answer, const HttpRequest& request); // where that wants it; that it can't be written is the answer's error
std::filesystem::path fileOf(std::string_view address); // "file:///a%20b.png?rev=3" gives "/a b.png"

} // namespace olvara
