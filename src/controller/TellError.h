#pragma once

#include "platform/value/Value.h"

#include <vector>

namespace olvara {

// Tells the player what went wrong: a key of the texts, and what else ServerErrorAlert takes.
void tellError(const char* text, const std::vector<Value::Entry>& more = {});

} // namespace olvara
