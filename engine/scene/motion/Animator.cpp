/*
 * Plays the clips of named states on an object. Play binds a ClipPlayer to a state; OnFrame starts
 * over when the states have been exchanged, advances the clip, moves on to the next state at its
 * end and then lets waiting triggers lead elsewhere. m_shown owns the states into which m_state
 * and the player point, so the three have to change together.
 */
#include "engine/scene/motion/Animator.h"

#include "engine/base/FindIn.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(Animator)

const AnimatorStates::State* Animator::Find(std::string_view name) const {
    if (!states) return nullptr;
    return FindIn(states->states, name, &AnimatorStates::State::name);
}

void Animator::Begin() {
    if (states == m_shown) return;
    m_shown = states;
    m_state = nullptr;
    m_player = {};
    if (states && !states->states.empty()) Play(states->states.front().name);
}

void Animator::Play(std::string_view name) {
    const AnimatorStates::State* state = Find(name);
    if (!state) {
        Log::Warning(Object().Name() + " has no animation " + std::string(name));
        return;
    }
    m_shown = states;
    m_state = state;
    m_player = ClipPlayer(*state, Object());
    // Shows the first values now, while calls at time 0 wait for the first Advance.
    m_player.Show(0);
}

void Animator::SetTrigger(std::string_view name) {
    m_pending.emplace_back(name);
    Follow();
}

void Animator::ResetTrigger(std::string_view name) { std::erase(m_pending, name); }

// A trigger waits until the animator is in a state from which it leads somewhere.
void Animator::Follow() {
    if (!states) return;
    for (size_t i = 0; i < m_pending.size(); ++i) {
        for (const AnimatorStates::Trigger& trigger : states->triggers) {
            if (trigger.name != m_pending[i] || (!trigger.from.empty() && !IsIn(trigger.from))) continue;
            // One trigger is used up for one change of state; the others stay and are tested
            // against the new state at the next call.
            m_pending.erase(m_pending.begin() + static_cast<ptrdiff_t>(i));
            Play(trigger.state);
            return;
        }
    }
}

void Animator::SetFlag(std::string_view name, bool value) {
    if (!states) return;
    const auto* flag = FindIn(states->flags, name, &AnimatorStates::Flag::name);
    if (!flag) return;
    const std::string& state = value ? flag->on : flag->off;
    // Setting the flag again in the same state mustn't restart its clip.
    if (!IsIn(state)) Play(state);
}

const std::string& Animator::CurrentState() const {
    static const std::string none;
    return m_state ? m_state->name : none;
}

float Animator::ClipLength(std::string_view state) const {
    const AnimatorStates::State* found = Find(state);
    return found ? found->length : 0;
}

void Animator::OnFrame() {
    Begin();
    if (!m_state) return;
    m_player.Advance(World::Current().clock.FrameTime() * speed);
    // The next state begins at 0, however far the step went beyond the end.
    if (m_player.HasEnded() && !m_state->next.empty()) Play(m_state->next);
    Follow();
}

} // namespace torvane
