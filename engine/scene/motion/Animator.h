#pragma once
#include "engine/scene/motion/ClipPlayer.h"

namespace torvane {

// The states that an animator can be in, each with a clip, and what leads from one to the next.
struct AnimatorStates {
    static constexpr const char* kEndings[] = {".animator.json"};

    struct State : AnimationClip {
        // The state that follows when the clip has ended; empty to stay at its end.
        std::string next;
        DERIVED_MEMBERS(AnimationClip, next)
    };
    struct Trigger {
        std::string name;
        std::string state;
        // The state in which it counts; empty for any.
        std::string from;
        MEMBERS(name, state, from)
    };
    struct Flag {
        std::string name;
        std::string on;
        std::string off;
        MEMBERS(name, on, off)
    };

    // The first state is the one that it begins in.
    std::vector<State> states;
    std::vector<Trigger> triggers;
    std::vector<Flag> flags;
    MEMBERS(states, triggers, flags)
};

// Moves its object and those below it through the states of a file.
class Animator : public Component {
public:
    // An unknown name is logged and changes nothing.
    void Play(std::string_view state);
    void SetTrigger(std::string_view name);
    // A trigger that hasn't led anywhere yet is forgotten.
    void ResetTrigger(std::string_view name);
    void SetFlag(std::string_view name, bool value);

    const std::string& CurrentState() const;
    bool IsIn(std::string_view state) const { return CurrentState() == state; }
    // 1 at the clip's end; beyond it while the clip loops.
    float NormalizedTime() const { return m_player.NormalizedTime(); }
    // 0 for an unknown state.
    float ClipLength(std::string_view state) const;

    void OnEnabled() override { Begin(); }
    void OnFrame() override;

    // May be exchanged at any time: it then begins anew.
    std::shared_ptr<const AnimatorStates> states;
    float speed = 1;
    MEMBERS(states, speed)
    void PlayState(const std::string& state) { Play(state); }
    void Trigger(const std::string& name) { SetTrigger(name); }
    OPERATIONS(PlayState, Trigger)

private:
    const AnimatorStates::State* Find(std::string_view name) const;
    void Begin();
    void Follow();

    ClipPlayer m_player;
    // Holds the state that is shown.
    std::shared_ptr<const AnimatorStates> m_shown;
    const AnimatorStates::State* m_state = nullptr;
    std::vector<std::string> m_pending;
};

} // namespace torvane
