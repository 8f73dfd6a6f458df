#include "engine/scene/Ref.h"

#include "engine/base/ClassName.h"

namespace torvane {
MissingReference::MissingReference(const std::type_info& wanted)
    : std::runtime_error("a reference to " + ClassName(wanted) + " is missing"), type(wanted) {}

// Of one that goes although somebody keeps it, like a system at the game's end, the last Keep ends what is left.
Tracked::~Tracked() {
    m_life->exists = false;
    m_life->object = nullptr;
    if (m_life->keeps == 0) m_life->Release();
}

void Tracked::End() {
    m_life->exists = false;
    if (m_life->keeps == 0) delete this;
}

Keep::~Keep() {
    if (!m_life || --m_life->keeps > 0 || m_life->exists) return;
    if (m_life->object) {
        delete m_life->object;
    } else {
        m_life->Release();
    }
}

} // namespace torvane
