#include "engine/scene/Ref.h"

#include "engine/base/ClassName.h"

namespace torvane {
MissingReference::MissingReference(const std::type_info& wanted)
    : std::runtime_error("a reference to " + ClassName(wanted) + " is missing"), type(wanted) {}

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
