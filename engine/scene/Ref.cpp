#include "engine/scene/Ref.h"

#include <cxxabi.h>

namespace torvane {
namespace {

std::string ClassName(const std::type_info& type) {
    int status = 0;
    char* text = abi::__cxa_demangle(type.name(), nullptr, nullptr, &status);
    std::string name = status == 0 ? text : type.name();
    std::free(text);
    if (const size_t scope = name.rfind("::"); scope != std::string::npos) name.erase(0, scope + 2);
    return name;
}

} // namespace

MissingReference::MissingReference(const std::type_info& type)
    : std::runtime_error("a reference to " + ClassName(type) + " is missing") {}

Tracked::~Tracked() {
    m_life->exists = false;
    m_life->Release();
}

void Tracked::End() {
    m_life->exists = false;
    if (m_life->keeps == 0) delete this;
}

Keep::~Keep() {
    if (m_life && --m_life->keeps == 0 && !m_life->exists) delete m_life->object;
}

} // namespace torvane
