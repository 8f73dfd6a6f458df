#pragma once
#include "engine/scene/Signal.h"
#include "engine/scene/motion/ClipPlayer.h"

namespace torvane {

// One clip that is played on request: a camera shot, an entrance, a show. Without a clip it stops in the frame after it
// was started, so that whoever waits for its end goes on.
class Timeline : public Component {
public:
    // From the beginning.
    void Play();
    // Stays where it is; says "stopped" when it was playing.
    void Stop();
    bool IsPlaying() const { return m_isPlaying; }
    float Duration() const { return clip ? clip->length : 0; }
    float Time() const { return m_player.Time(); }
    // Shows that moment without playing.
    void Show(float time);

    // Raised when it has reached its end, and when it was stopped.
    Signal<Timeline&> stopped;

    void OnEnabled() override;
    void OnDisabled() override { Stop(); }
    void OnFrame() override;

    struct Resource : AnimationClip {
        static constexpr const char* kEndings[] = {".timeline.json"};
    };
    std::shared_ptr<const Resource> clip;
    bool playOnEnable = false;
    MEMBERS(clip, playOnEnable)
    OPERATIONS(Play, Stop)

private:
    void Bind();

    ClipPlayer m_player;
    bool m_isPlaying = false;
};

} // namespace torvane
