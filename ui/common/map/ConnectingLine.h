#pragma once
#include "engine/ui/Rectangle.h"

namespace torvane {

// Joins a label to its pin, upright, from the near edge of one to that of the other.
class ConnectingLine : public Component {
public:
    void OnLateFrame() override;

    Ref<Rectangle> pin;
    Ref<Rectangle> informationPanel;
    MEMBERS(pin, informationPanel)
};

} // namespace torvane
