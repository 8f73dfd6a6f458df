#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "hq/rules/StaffMessages.h"

namespace torvane {

// The bubble in which one of the staff speaks.
class HqFacilitiesMessage : public Component {
public:
    void Show(const Message& message);

    Ref<Label> crewMessageText;
    Ref<Label> crewName;
    Ref<Image> crewFace;
    // In the colour of the building that it is about.
    Ref<Image> side;
    MEMBERS(crewMessageText, crewName, crewFace, side)
};

} // namespace torvane
