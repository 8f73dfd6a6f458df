#pragma once
#include "engine/scene/view/Camera.h"
#include "engine/ui/Button.h"
#include "ui/common/HomeStage.h"

namespace torvane {

// A celebration in front of the whole home. The stage is its own while it is shown, however it ends. A tap anywhere
// closes it and leads on to the track.
class CelebrationScreen : public Component {
public:
    void Close();

    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;

    Ref<Button> anywhere;
    // Comes when a tap closes it.
    Ref<SceneObject> goOn;
    // Until then taps do nothing, so that nobody misses it.
    float secondsToTap = 1;
    std::string sound;
    MEMBERS(anywhere, goOn, secondsToTap, sound)
    OPERATIONS(Close)

protected:
    virtual void LeadOn() = 0;

private:
    double m_shownAt = 0;
    StageHold m_stage;
    std::optional<SceneCamerasOff> m_camerasOff;
};

} // namespace torvane
