#pragma once
#include "core/events/ScreenEvents.h"
#include "engine/scene/Component.h"
#include "engine/ui/Anchors.h"

namespace torvane {

// Stands on what fills the width of an upright screen from its lower edge on. While the screen lies on its side, it is
// a column at the right edge, as large as the height allows.
class LandscapeColumn : public Component {
public:
    // The share of a lying screen's width that a column of that height leaves free.
    static float ShareBeside(float height);

    void OnCreated() override;

private:
    void HearOrientation(const OnScreenOrientationChange& event) { SetOrientation(event.IsLandscape); }
    void SetOrientation(bool isLandscape);

    Anchors m_portraitAnchors;
};

} // namespace torvane
