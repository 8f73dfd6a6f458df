#pragma once
#include "engine/scene/SceneObject.h"

namespace torvane {

// The flat shadow below a car.
class PlanShadows : public Component {
public:
    void DeactivateShadow() { Object().SetActive(false); }
};

} // namespace torvane
