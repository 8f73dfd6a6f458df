#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "events/rules/RacingEvent.h"

namespace torvane {

// An event's name: its logo, or for a daily one the car that it is for.
class EventTitle : public Component {
public:
    void Show(const RacingEvents::RacingEvent& event);

    Ref<Image> logo;
    // Only for a daily one.
    Ref<SceneObject> dailyTitle;
    Ref<Label> carName;
    Ref<Image> carLogo;
    Ref<Image> carPicture;
    MEMBERS(logo, dailyTitle, carName, carLogo, carPicture)
};

} // namespace torvane
