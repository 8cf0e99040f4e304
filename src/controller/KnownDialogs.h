#pragma once

#include <string>

namespace olvara {

// Does anything open when somebody asks for the panel or alert of that name?
bool isKnownDialog(const std::string& name);

} // namespace olvara
