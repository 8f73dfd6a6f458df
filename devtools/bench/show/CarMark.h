#pragma once
#include "engine/ui/Label.h"

namespace torvane {

// Stands over a car and tells which one it is.
class CarMark : public Component {
public:
    void OnLateFrame() override;

    int car = 0;
    Ref<Label> number;
    MEMBERS(car, number)
};

} // namespace torvane
