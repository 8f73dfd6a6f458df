/*
 * Holds two rotations and applies one of them whenever either of two screen events is heard.
 */
#pragma once
#include "core/events/ScreenEvents.h"
#include "engine/base/Vector3.h"
#include "engine/scene/Component.h"

namespace torvane {

// Turns its object with the screen.
class LandscapeHandler : public Component {
public:
    // In degrees.
    Vector3 portraitRotation;
    Vector3 landscapeRotation;
    MEMBERS(portraitRotation, landscapeRotation)

    void OnCreated() override;
    // Replaces the whole local rotation, so a repeated call with the same value changes nothing.
    void SetOrientation(bool isLandscape);

private:
    void HearTopView(const OnTopView& event);
    void HearOrientation(const OnScreenOrientationChange& event) { SetOrientation(event.IsLandscape); }
};

} // namespace torvane
