#pragma once
#include "engine/scene/SceneObject.h"

namespace torvane {

// Shows one of three objects, for "LOW", "MED" and "HIGH", and none for all else.
class ThreeStateController : public Component {
public:
    void SetData(const std::string& state);

    void OnCreated() override { SetData(data); }

    std::string data;
    Ref<SceneObject> low;
    Ref<SceneObject> med;
    Ref<SceneObject> high;
    MEMBERS(data, low, med, high)
    OPERATIONS(SetData)
};

} // namespace torvane
