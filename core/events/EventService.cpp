/*
 * Keeps a chain of listeners for each event type and calls them when such an event is triggered. A
 * change replaces the chain with a copy, so a running trigger keeps the list it began with while
 * its listeners subscribe, leave or trigger again. Listeners whose owner is gone are skipped and
 * swept out at the next change or trigger of their type. Queued events wait for OnFrame, which
 * raises them in the order in which they came.
 */
#include "core/events/EventService.h"

#include "core/time/GameClock.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(EventService)

namespace {

// Like popups, which are made once and shown again after a race.
bool OutlivesScenes(const Tracked* owner) {
    // A null owner, or one that is no component, gives null here and so doesn't count as outliving
    // scenes.
    const auto* component = dynamic_cast<const Component*>(owner);
    const Scenes& scenes = World::Current().scenes;
    return component && scenes.Count() > 0 && &component->Object().GetScene() == &scenes.Kept();
}

} // namespace

void EventService::OnQuit() {
    m_chains.clear();
    m_eventQueue.clear();
}

void EventService::RemoveAll() {
    for (auto chain = m_chains.begin(); chain != m_chains.end();) {
        // The iterator moves on first, because Drop may erase this type's entry.
        const std::type_index type = (chain++)->first;
        Drop(type, [](const Listener& listener) {
            return listener.stay != Stay::Lasting && !OutlivesScenes(listener.owner.Get());
        });
    }
    dropped();
}

bool EventService::Contains(std::type_index type, const ListenerKey& key) const {
    const auto chain = m_chains.find(type);
    // A listener with a dead owner doesn't count, so a new object at the same address can
    // subscribe under the same key.
    return chain != m_chains.end() && std::ranges::any_of(*chain->second, [&](const Listener& listener) {
               return listener.key == key && listener.owner;
           });
}

void EventService::Add(std::type_index type, Listener listener) {
    if (Contains(type, listener.key)) return;
    Chain& chain = m_chains[type];
    auto longer = chain ? std::make_shared<std::vector<Listener>>(*chain) : std::make_shared<std::vector<Listener>>();
    std::erase_if(*longer, [](const Listener& old) { return !old.owner; });
    longer->push_back(std::move(listener));
    chain = std::move(longer);
}

template <class Condition>
void EventService::Drop(std::type_index type, Condition&& condition) {
    const auto chain = m_chains.find(type);
    // The chain is copied only if something in it has to go.
    if (chain == m_chains.end() || std::ranges::none_of(*chain->second, condition)) return;
    auto shorter = std::make_shared<std::vector<Listener>>(*chain->second);
    std::erase_if(*shorter, condition);
    if (shorter->empty()) {
        m_chains.erase(chain);
    } else {
        chain->second = std::move(shorter);
    }
}

void EventService::Remove(std::type_index type, const ListenerKey& key) {
    Drop(type, [&](const Listener& listener) { return listener.key == key; });
}

void EventService::Trigger(std::type_index type, const void* event) {
    const auto found = m_chains.find(type);
    if (found == m_chains.end()) return;
    // Holding the pointer keeps this list alive even if a listener replaces or erases the chain.
    const Chain chain = found->second;
    for (const Listener& listener : *chain) {
        if (listener.owner) listener.call(event);
    }
    Drop(type, [](const Listener& listener) { return listener.stay == Stay::Once || !listener.owner; });
}

double EventService::SecondsUntil(DateTime date) { return ToSeconds(date - Now()); }

void EventService::OnFrame() {
    float spent = 0;
    while (!m_eventQueue.empty() && !(limitQueueProcessing && spent > queueProcessTime)) {
        // Taken out before it runs, so that listeners can add to the queue meanwhile.
        const std::function<void()> raise = std::move(m_eventQueue.front());
        m_eventQueue.pop_front();
        raise();
        spent += World::Current().clock.FrameTime();
    }
}

} // namespace torvane
