#pragma once
#include "engine/scene/motion/Ease.h"
#include "engine/scene/view/Camera.h"
#include "engine/scene/view/VirtualCamera.h"

namespace torvane {

// Leads its object's camera to the live virtual camera. While it's disabled, the camera stays with whoever moves it.
class CameraBrain : public Listed<CameraBrain> {
public:
    // Seconds of the way from one virtual camera to the next; 0 cuts.
    float blendTime = 2;
    Ease blendEase = Ease::InOutSine;
    // The narrowest picture that the virtual cameras are made for, its width divided by its height; 0 for any. One that
    // is narrower still shows as much from side to side, and more above and below.
    float narrowest = 0;
    MEMBERS(blendTime, blendEase, narrowest)

    // The virtual camera that it shows or is on the way to; none when there is none.
    VirtualCamera* Live() const { return m_live.Get(); }
    bool IsBlending() const { return m_blendLeft > 0; }

    void OnCreated() override;
    void OnDisabled() override;
    void Update(float seconds);

private:
    VirtualCamera* FindLive() const;
    void SwitchTo(VirtualCamera& next);
    void Show(const Shot& shot);

    Ref<VirtualCamera> m_live;
    // Where the blend comes from: a virtual camera that goes on moving, or what was shown when one blend cut off
    // another.
    Ref<VirtualCamera> m_previous;
    Shot m_from;
    Shot m_shown;
    float m_blendLength = 0;
    float m_blendLeft = 0;
    // False at first, when there's nothing to come from.
    bool m_hasShown = false;
};

} // namespace torvane
