#pragma once
#include "engine/scene/Component.h"

#include <vector>

namespace torvane {

// The active components that have one of the frame hooks, in the order in which they became active.
class HookList {
public:
    explicit HookList(Component::Hook hook) : m_hook(hook) {}

    void Add(Component& component);
    void Remove(Component& component);

    // Calls all that are in the list now; what a call removes is skipped, what it adds waits for the next time.
    template <class Call>
    void ForEach(Call&& call) {
        if (m_holes > 0) Close();
        const size_t count = m_components.size();
        for (size_t i = 0; i < count; ++i) {
            if (Component* component = m_components[i]) call(*component);
        }
    }

private:
    void Close();

    Component::Hook m_hook;
    std::vector<Component*> m_components;
    int m_holes = 0;
};

} // namespace torvane
