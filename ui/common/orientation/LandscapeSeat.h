#pragma once
#include "core/events/ScreenEvents.h"
#include "engine/ui/Rectangle.h"

namespace torvane {

// Takes its object over to another rectangle while the screen lies on its side, and back, before the player's eyes.
// There and here the object fits in by its own anchors.
class LandscapeSeat : public Component {
public:
    void OnCreated() override;
    void OnStarted() override;

    Ref<SceneObject> landscapeSeat;
    MEMBERS(landscapeSeat)

private:
    void HearOrientation(const OnScreenOrientationChange& event);
    void Sit(bool isLandscape);

    Ref<SceneObject> m_portraitSeat;
    // In either seat.
    Vector2 m_position;
};

} // namespace torvane
