#include "platform/base/ClassName.h"

#include <cstdlib>
#include <cxxabi.h>
#include <memory>

namespace olvara {

std::string className(const std::type_info& type) {
    int status = 0;
    const std::unique_ptr<char, void (*)(void*)> readable(abi::__cxa_demangle(type.name(), nullptr, nullptr, &status), std::free);
    const std::string full = status == 0 ? readable.get() : type.name();
    const std::size_t colon = full.rfind("::");
    return colon == std::string::npos ? full : full.substr(colon + 2);
}

} // namespace olvara
