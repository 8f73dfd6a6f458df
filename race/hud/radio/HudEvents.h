#pragma once
#include "race/hud/radio/RaceMessages.h"

namespace torvane {

// What the parts of the race's screen tell each other. `driver` is a slot of the player, 0 or 1, and -1 for none.

// He asks his crew about a car, or about the weather.
struct OnCrewAsked {
    RaceMessageCondition condition = RaceMessageCondition::NONE;
    int driver = -1;
    // Nobody has asked, so what he has read just now isn't said again.
    bool comesByItself = false;
};
// Worth a word on the radio when its turn has come; `detail` as in RaceMessageTexts.
struct OnCrewNews {
    RaceMessageCondition condition = RaceMessageCondition::NONE;
    int driver = -1;
    float detail = 0;
    // The lowest is said first.
    int priority = 3;
    // Until the player goes on.
    bool staysOpen = false;
};
// The tutorial speaks of that car, whose label is framed by light.
struct OnTutoHighlightDriverLabel {
    int carIndex = 0;
};
// He has called the car in.
struct OnStopOrdered {
    int driver = 0;
};
// A hint at the screen itself.
struct OnScreenHint {
    TutoMessage message;
};
// A line above a driver's slot, for so many seconds.
struct OnDriverMessage {
    int driver = 0;
    std::string text;
    float time = 4;
};
// The race waits until the player asks this.
struct OnForcedNotification {
    RaceMessageCondition question = RaceMessageCondition::INT_TIRE;
    int driver = 0;
};
// He has something else to do than to read what the crew says.
struct OnRadioClosed {
    // The hint that he needs no more, by its picture; -1 for none.
    int hint = -1;
};

} // namespace torvane
