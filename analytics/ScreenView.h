#pragma once
#include "engine/scene/Component.h"

namespace torvane {

// Lets a layout's controls tell which screen they open.
class ScreenView : public Component {
public:
    void Track(std::string screenID);
    OPERATIONS(Track)
};

} // namespace torvane
