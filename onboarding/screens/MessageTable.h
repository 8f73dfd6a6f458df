#pragma once
#include "engine/base/Members.h"

#include <string>
#include <vector>

namespace torvane {

// How one of the manager's messages is shown. Its text has the key "Onboarding." + name.
struct MessageSettings {
    std::string name;
    // Her picture: Talks, Hints or Cheers. Empty where she would hide what she speaks of.
    std::string figure = "Talks";
    // Of her usual size, where there is something beside her to look at.
    float figureSize = 1;
    bool isOnRight = false;
    bool slidesIn = true;
    bool isTyped = true;
    // Otherwise it stays until what it asks for is done.
    bool closesOnTap = false;
    bool stopsRace = false;
    bool isDark = false;
    // Units above its usual place, to leave the controls below it free.
    float height = 0;
    // That counts from the screen's middle, around which the picture shows what she speaks of.
    bool isAboveMiddle = false;
    MEMBERS(name, figure, figureSize, isOnRight, slidesIn, isTyped, closesOnTap, stopsRace, isDark, height,
            isAboveMiddle)
};

// All of them: content/Data/OnboardingMessages.json.
struct MessageTable {
    std::vector<MessageSettings> messages;
    MEMBERS(messages)
};

} // namespace torvane
