#pragma once
#include "engine/ui/Label.h"

namespace torvane {

// Lets a second label always read like the one that it stands on, for a badge's outline or its shadow.
class BadgeWidget : public Component {
public:
    void OnLateFrame() override;

    Ref<Label> doNotEditText;
    MEMBERS(doNotEditText)
};

} // namespace torvane
