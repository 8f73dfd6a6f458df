#pragma once
#include "engine/scene/motion/Timeline.h"
#include "engine/scene/view/DollyCamera.h"

namespace torvane {

// Plays a film of its scene, the timeline beside it, when nobody has touched the screen for a while. The next touch
// ends it.
class IdleCameraPathing : public Component {
public:
    float startIdlingTime = 5;
    // What the film moves along tracks: off until it plays, and back at their beginning then.
    std::vector<Ref<DollyCamera>> splineIdles;
    MEMBERS(startIdlingTime, splineIdles)

    void StartIdle();
    void StopIdle();
    OPERATIONS(StartIdle, StopIdle)

    static bool IsPlaying();
    // A touch has ended the film: what it began on was seen there.
    static bool IsWaking();

    void OnEnabled() override { m_idleTimer = 0; }
    void OnDisabled() override;
    void OnFrame() override;

private:
    struct Film {
        bool isPlaying = false;
        bool isWaking = false;
    };
    static bool MayIdle();
    void ShowFilm(bool isShown);

    float m_idleTimer = 0;
    bool m_isPlaying = false;
};

} // namespace torvane
