#pragma once
#include <string>
#include <typeinfo>

namespace torvane {

// The class's own name, without the namespaces around it.
std::string ClassName(const std::type_info& type);

} // namespace torvane
