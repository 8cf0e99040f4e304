#pragma once

#include "platform/value/Value.h"

#include <string>

namespace olvara {

// What somebody outside answered, as data. Nothing where it can't be read, as with the page of a broken server; the log has the reason.
Value readAnswer(const std::string& json);

} // namespace olvara
