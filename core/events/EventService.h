#pragma once
#include "engine/base/DateTime.h"
#include "engine/base/Members.h"
#include "engine/scene/GameSystem.h"

#include <cstring>
#include <deque>

namespace torvane {

// A game event is a plain record. It is heard by those who listen for exactly its class.
template <class T>
concept IGameEvent = std::is_class_v<T> && !std::is_polymorphic_v<T>;

// The game's event bus: one for the whole run.
//
//     System<EventService>().AddListener(*this, &PitWall::HearLapDone);      // void HearLapDone(const OnLapDone&)
//     EventService::Raise(OnLapDone{car, lap});
//
// Listeners run at once, in the order in which they subscribed. The owner and the function name a listener: subscribing
// it twice changes nothing. A subscription goes with its owner.
class EventService : public GameSystem {
public:
    // Triggers the event; where nobody has listened yet, there is nothing to do.
    template <IGameEvent Event>
    static void Raise(const Event& event) {
        if (EventService* bus = FindSystem<EventService>()) bus->TriggerEvent(event);
    }

    template <class Owner, IGameEvent Event>
    void AddListener(std::type_identity_t<Owner>& owner, void (Owner::*handler)(const Event&)) {
        Add(owner, handler, Stay::UntilDropped);
    }
    // Stays when races and restarts drop all others: for rules that mustn't miss anything.
    template <class Owner, IGameEvent Event>
    void AddLastingListener(std::type_identity_t<Owner>& owner, void (Owner::*handler)(const Event&)) {
        Add(owner, handler, Stay::Lasting);
    }
    // Heard by one trigger and then dropped.
    template <class Owner, IGameEvent Event>
    void AddListenerOnce(std::type_identity_t<Owner>& owner, void (Owner::*handler)(const Event&)) {
        Add(owner, handler, Stay::Once);
    }
    template <class Owner, IGameEvent Event>
    void RemoveListener(const std::type_identity_t<Owner>& owner, void (Owner::*handler)(const Event&)) {
        Remove(typeid(Event), Key(owner, handler));
    }
    template <class Owner, IGameEvent Event>
    bool HasListener(const std::type_identity_t<Owner>& owner, void (Owner::*handler)(const Event&)) const {
        return Contains(typeid(Event), Key(owner, handler));
    }
    // The scenes change: lasting listeners stay, and those on objects that outlive scenes, like popups.
    void RemoveAll();
    Signal<> dropped;

    // What listeners change while this runs counts for the next trigger.
    template <IGameEvent Event>
    void TriggerEvent(const Event& event) {
        Trigger(typeid(Event), &event);
    }
    // Raises the event when the game clock will show that date: at once when it has passed. The wait is real time.
    template <IGameEvent Event>
    void TriggerEvent(Event event, DateTime fireDate) {
        StartRoutine([this, event = std::move(event), seconds = SecondsUntil(fireDate)]() -> Routine {
            if (seconds > 0) co_await UnscaledSeconds(seconds);
            TriggerEvent(event);
        });
    }
    // Raises the event in the next frame. False, and nothing, when nobody listens now.
    template <IGameEvent Event>
    bool QueueEvent(Event event) {
        if (!m_chains.contains(typeid(Event))) return false;
        m_eventQueue.push_back([this, event = std::move(event)] { TriggerEvent(event); });
        return true;
    }

    void OnFrame() override;
    void OnQuit() override;

    // The queue's share of a frame, in seconds, where it is limited.
    bool limitQueueProcessing = false;
    float queueProcessTime = 0;
    MEMBERS(limitQueueProcessing, queueProcessTime)

private:
    enum class Stay { Once, UntilDropped, Lasting };
    // The owner and the bytes of its member function.
    using ListenerKey = std::array<uintptr_t, 3>;
    struct Listener {
        ListenerKey key;
        Ref<Tracked> owner;
        std::function<void(const void*)> call;
        Stay stay;
    };
    // A chain is never changed, only replaced, so that a trigger goes on with the one that it began with.
    using Chain = std::shared_ptr<const std::vector<Listener>>;

    template <class Owner, class Handler>
    static ListenerKey Key(const Owner& owner, Handler handler) {
        static_assert(sizeof(handler) == 2 * sizeof(uintptr_t));
        ListenerKey key{reinterpret_cast<uintptr_t>(static_cast<const Tracked*>(&owner))};
        std::memcpy(&key[1], &handler, sizeof(handler));
        return key;
    }
    template <class Owner, class Event>
    void Add(Owner& owner, void (Owner::*handler)(const Event&), Stay stay) {
        Add(typeid(Event),
            {Key(owner, handler), owner,
             [&owner, handler](const void* event) { (owner.*handler)(*static_cast<const Event*>(event)); }, stay});
    }

    void Add(std::type_index type, Listener listener);
    void Remove(std::type_index type, const ListenerKey& key);
    bool Contains(std::type_index type, const ListenerKey& key) const;
    void Trigger(std::type_index type, const void* event);
    template <class Condition>
    void Drop(std::type_index type, Condition&& condition);
    static double SecondsUntil(DateTime date);

    std::unordered_map<std::type_index, Chain> m_chains;
    std::deque<std::function<void()>> m_eventQueue;
};

} // namespace torvane
