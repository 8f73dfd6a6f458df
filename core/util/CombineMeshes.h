#pragma once
#include "engine/scene/view/ModelView.h"

namespace torvane {

// Joins the models on and below its object into one of its own, with one mesh for each material name.
class CombineMeshes : public Component {
public:
    // The models that it was made from stay as they are.
    void Combine();
    OPERATIONS(Combine)
};

} // namespace torvane
