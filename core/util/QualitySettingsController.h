#pragma once
#include "engine/scene/Component.h"

namespace torvane {

// Lets the developers' page change the quality level.
class QualitySettingsController : public Component {
public:
    void OnCreated() override;
    // One level up, or down.
    void HandleQSChange(bool value);
};

} // namespace torvane
