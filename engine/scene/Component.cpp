/*
 * Leads a component through creation, changes of activity and destruction, and calls its hooks
 * guarded. Flags are set before the hooks run, so that a hook may call back into the component.
 * Routines and delayed calls go to the current World, with the component as their owner.
 */
#include "engine/scene/Component.h"

#include "engine/scene/Failure.h"
#include "engine/scene/World.h"

namespace torvane {

void Component::SetEnabled(bool enabled) {
    m_isEnabled = enabled;
    RefreshActive();
}

void Component::CallCreated() {
    // When Enter refuses, the component stays uncreated, and CallDestroyed then leaves out
    // OnDestroyed too.
    if (m_isCreated || !Enter()) return;
    m_isCreated = true;
    Guarded(*this, [this] { OnCreated(); });
    // Whoever has left the objects that it was made with is active before them.
    RefreshActive();
}

void Component::RefreshActive() {
    const bool active = m_isCreated && !m_isDestroyed && m_isEnabled && m_object->IsActive();
    if (active == m_isActive) return;
    // Set before the hook, so that an OnEnabled which disables its own component gets a nested
    // OnDisabled instead of being ignored.
    m_isActive = active;
    if (active) {
        World::Current().Wake(*this);
        Guarded(*this, [this] { OnEnabled(); });
    } else {
        World::Current().Rest(*this);
        Guarded(*this, [this] { OnDisabled(); });
    }
}

void Component::CallDestroyed() {
    if (m_isDestroyed) return;
    // Makes RefreshActive find it inactive, so OnDisabled comes before OnDestroyed, and routines
    // that OnDisabled starts are still stopped below.
    m_isDestroyed = true;
    RefreshActive();
    StopAllRoutines();
    CancelAllCalls();
    if (m_isCreated) Guarded(*this, [this] { OnDestroyed(); });
}

RoutineHandle Component::StartRoutine(Routine routine, std::string_view name) {
    return StartRoutine(std::move(routine), name, nullptr);
}

// The closure has to live as long as the routine: a coroutine made from a lambda reads the
// captures from the lambda object, not from its own frame.
RoutineHandle Component::StartRoutine(Routine routine, std::string_view name, std::shared_ptr<void> closure) {
    m_hasRoutines = true;
    return World::Current().scheduler.Start(*this, std::move(routine), name, std::move(closure));
}

void Component::StopRoutine(const RoutineHandle& routine) { World::Current().scheduler.Stop(routine); }

void Component::StopRoutines(std::string_view name) { World::Current().scheduler.StopAll(*this, name); }

void Component::StopAllRoutines() {
    // The flag stays set when routines end by themselves; it merely spares the search where none
    // was started.
    if (m_hasRoutines) World::Current().scheduler.StopAll(*this);
    m_hasRoutines = false;
}

void Component::CallLater(std::string_view name, double seconds, std::function<void()> call) {
    World::Current().delayedCalls.Add(*this, name, seconds, std::nullopt, std::move(call));
}

void Component::CallRepeatedly(std::string_view name, double firstSeconds, double everySeconds,
                               std::function<void()> call) {
    World::Current().delayedCalls.Add(*this, name, firstSeconds, everySeconds, std::move(call));
}

bool Component::IsCallPending(std::string_view name) const {
    return World::Current().delayedCalls.IsPending(*this, name);
}

void Component::CancelCalls(std::string_view name) { World::Current().delayedCalls.Cancel(*this, name); }

void Component::CancelAllCalls() { World::Current().delayedCalls.CancelAll(*this); }

} // namespace torvane
