/*
 * Demangles a type's name and keeps what follows the last scope: torvane::Color gives Color.
 */
#include "engine/base/ClassName.h"

#include <cstdlib>
#include <cxxabi.h>

namespace torvane {

std::string ClassName(const std::type_info& type) {
    int status = 0;
    char* text = abi::__cxa_demangle(type.name(), nullptr, nullptr, &status);
    std::string name = status == 0 ? text : type.name();
    // The demangler allocates with malloc, and freeing null is allowed.
    std::free(text);
    if (const size_t scope = name.rfind("::"); scope != std::string::npos) name.erase(0, scope + 2);
    return name;
}

} // namespace torvane
