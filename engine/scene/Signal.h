#pragma once
#include "engine/scene/Ref.h"

#include <functional>
#include <memory>
#include <vector>

namespace torvane {

// News that an engine object sends up to whoever listens, in the order in which they began to. A listener goes with its
// owner. Those who begin to listen while the news is being told hear the next one; those who stop hear no more.
template <class... Arguments>
class Signal {
public:
    using Listener = std::function<void(Arguments...)>;

    void Add(const Tracked& owner, Listener listener) {
        m_listeners.push_back(std::make_shared<Entry>(const_cast<Tracked*>(&owner), std::move(listener)));
    }
    void Remove(const Tracked& owner) {
        for (const auto& entry : m_listeners) {
            if (entry->owner == &owner) entry->owner = {};
        }
        std::erase_if(m_listeners, [](const auto& entry) { return !entry->owner; });
    }
    void operator()(Arguments... arguments) {
        const auto listeners = m_listeners;
        for (const auto& entry : listeners) {
            if (entry->owner) entry->listener(arguments...);
        }
        std::erase_if(m_listeners, [](const auto& entry) { return !entry->owner; });
    }

private:
    struct Entry {
        Ref<Tracked> owner;
        Listener listener;
    };
    std::vector<std::shared_ptr<Entry>> m_listeners;
};

} // namespace torvane
