#pragma once
#include "engine/ui/ScrollView.h"

namespace torvane {

// Two fingers make a map larger and smaller; meanwhile it doesn't scroll.
class MapController : public Component {
public:
    void OnFrame() override;

    float smallest = 1;
    float largest = 3;
    MEMBERS(smallest, largest)
};

} // namespace torvane
