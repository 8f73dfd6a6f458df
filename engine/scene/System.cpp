/*
 * Lists the systems and finds each through m_places, which maps a class number to an index in that
 * list.
 */
#include "engine/scene/System.h"

#include "engine/scene/Failure.h"

namespace torvane {

void Systems::Put(Entry entry) {
    if (entry.classNumber >= m_places.size()) m_places.resize(entry.classNumber + 1, kNowhere);
    size_t& place = m_places[entry.classNumber];
    if (place != kNowhere) {
        // The newer one inherits the place in the order; the earlier one is released with entry,
        // when Put returns.
        std::swap(m_all[place], entry);
    } else {
        place = m_all.size();
        m_all.push_back(std::move(entry));
    }
}

void Systems::Tell(void (WorldSystem::*moment)()) {
    // The size is read anew each time, so systems added meanwhile are told too.
    for (size_t i = 0; i < m_all.size(); ++i) {
        if (!m_all[i].heard) continue;
        // Another one may take its place meanwhile.
        const Entry told = m_all[i];
        try {
            (told.heard->*moment)();
        } catch (...) {
            LogFailure(ClassName(typeid(*told.heard)), std::current_exception());
        }
    }
}

void Systems::Clear() {
    while (!m_all.empty()) {
        const Entry last = std::move(m_all.back());
        m_places[last.classNumber] = kNowhere;
        m_all.pop_back();
    }
}

} // namespace torvane
