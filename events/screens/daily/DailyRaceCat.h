#pragma once
#include "engine/scene/SceneObject.h"

namespace torvane {

// Lets the clip in which a card falls away end with the card itself.
class DailyRaceCat : public Component {
public:
    void DestroyCat() { Destroy(Object()); }
    OPERATIONS(DestroyCat)
};

} // namespace torvane
