#include "engine/scene/System.h"

namespace torvane {

void Systems::Put(std::type_index type, Entry entry) {
    if (const auto found = m_places.find(type); found != m_places.end()) {
        std::swap(m_all[found->second], entry);
    } else {
        m_places.emplace(type, m_all.size());
        m_all.push_back(std::move(entry));
    }
}

void Systems::Tell(void (WorldSystem::*moment)()) {
    for (size_t i = 0; i < m_all.size(); ++i) {
        if (!m_all[i].heard) continue;
        // Another one may take its place meanwhile.
        const Entry told = m_all[i];
        (told.heard->*moment)();
    }
}

void Systems::Clear() {
    while (!m_all.empty()) {
        std::erase_if(m_places, [&](const auto& place) { return place.second == m_all.size() - 1; });
        const Entry last = std::move(m_all.back());
        m_all.pop_back();
    }
}

} // namespace torvane
