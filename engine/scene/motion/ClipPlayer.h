#pragma once
#include "engine/scene/Action.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/motion/AnimationClip.h"

#include <span>

namespace torvane {

// A clip bound to the objects that it moves.
class ClipPlayer {
public:
    ClipPlayer() = default;
    // Throws a LayoutError when the clip names something that isn't there. The clip has to outlive the player.
    ClipPlayer(const AnimationClip& clip, SceneObject& object);

    const AnimationClip* Clip() const { return m_clip; }
    float Time() const { return m_time; }
    // Beyond 1 while it loops.
    float NormalizedTime() const { return m_clip && m_clip->length > 0 ? m_time / m_clip->length : 1; }
    bool HasEnded() const { return !m_clip || (!m_clip->loop && m_time >= m_clip->length); }

    // Shows the values of that moment; without the calls.
    void Show(float time);
    // Goes on, and makes the calls on the way.
    void Advance(float seconds);

private:
    struct Target {
        Ref<SceneObject> object;
        // Of the component that has the member, with the numbers to write.
        Ref<Component> component;
        std::span<float> numbers;
        enum class Kind { Numbers, Position, Rotation, Scale, Active } kind = Kind::Numbers;
    };

    static Target Find(const AnimationClip::Track& track, SceneObject& object);
    static void Apply(const Target& target, const float* value);
    // False when one of them made this player show another clip.
    bool MakeCalls(float from, float to);

    const AnimationClip* m_clip = nullptr;
    std::vector<Target> m_targets;
    std::vector<Action> m_calls;
    float m_time = 0;
};

} // namespace torvane
