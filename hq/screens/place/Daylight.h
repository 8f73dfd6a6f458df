#pragma once
#include "engine/scene/SceneObject.h"

namespace torvane {

// Shows its scene by day, and from the evening on by the light of lamps and windows. What counts is the time where the
// player is.
class Daylight : public Component {
public:
    std::vector<Ref<SceneObject>> day;
    std::vector<Ref<SceneObject>> dusk;
    // Hours of the day.
    int dayBegins = 6;
    int duskBegins = 18;
    MEMBERS(day, dusk, dayBegins, duskBegins)

    void OnEnabled() override;
    void OnDisabled() override { CancelAllCalls(); }

private:
    void Refresh() const;
};

} // namespace torvane
