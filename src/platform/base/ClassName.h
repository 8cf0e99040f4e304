#pragma once

#include <string>
#include <typeinfo>

namespace olvara {

// The name of a class as its source has it, without namespaces: className(typeid(object)).
std::string className(const std::type_info& type);

} // namespace olvara
