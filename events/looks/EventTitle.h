#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "events/rules/RacingEvent.h"

namespace torvane {

// An event's name, or for a daily one the car that it is for.
class EventTitle : public Component {
public:
    void Show(const RacingEvents::RacingEvent& event);

    Ref<Label> eventName;
    // Only for a daily one.
    Ref<SceneObject> dailyTitle;
    Ref<Label> carName;
    Ref<Image> carLogo;
    Ref<Image> carPicture;
    MEMBERS(eventName, dailyTitle, carName, carLogo, carPicture)
};

} // namespace torvane
