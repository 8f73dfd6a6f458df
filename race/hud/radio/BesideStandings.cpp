#include "race/hud/radio/BesideStandings.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/World.h"

namespace torvane {

COMPONENT(BesideStandings, "Rectangle")

void BesideStandings::OnFrame() {
    // Of the arrow that brings them back.
    constexpr float kArrow = 100;
    const bool isLandscape = World::Current().screen.IsLandscape();
    Object().Get<Rectangle>()->position.x = isLandscape ? std::max(standings->position.x + room, kArrow) : 0;
}

} // namespace torvane
