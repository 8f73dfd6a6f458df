#include "engine/scene/HookList.h"

namespace torvane {

void HookList::Add(Component& component) {
    if (component.m_hookPlaces[m_hook] >= 0) return;
    component.m_hookPlaces[m_hook] = static_cast<int>(m_components.size());
    m_components.push_back(&component);
}

void HookList::Remove(Component& component) {
    int& place = component.m_hookPlaces[m_hook];
    if (place < 0) return;
    m_components[static_cast<size_t>(place)] = nullptr;
    place = -1;
    ++m_holes;
}

void HookList::Close() {
    std::erase(m_components, nullptr);
    for (size_t i = 0; i < m_components.size(); ++i) m_components[i]->m_hookPlaces[m_hook] = static_cast<int>(i);
    m_holes = 0;
}

} // namespace torvane
