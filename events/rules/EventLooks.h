#pragma once
#include "engine/base/Members.h"

#include <string>
#include <vector>

namespace torvane {

// How an event with a look of its own is dressed: pictures by their paths.
struct SpecialEventAdditionnalInfos {
    std::string RacingEventName;
    std::string LocalizedKeyName;
    // Its letters take it downwards; colours are written as "#RRGGBB".
    std::string NameColor;
    // Of the tile that leads there, with room for the name, and of its own screen.
    std::string Background;
    std::string BackgroundPopup;
    std::string PanelGradiantColor;
    // Tells what it is about.
    std::string LocalizedKeyPopup;
    // In place of how many races are driven, and of the prize.
    std::string CustomRewardTextKey;
    MEMBERS(RacingEventName, LocalizedKeyName, NameColor, Background, BackgroundPopup, PanelGradiantColor,
            LocalizedKeyPopup, CustomRewardTextKey)
};

class RacingEventSpecialSO {
public:
    RacingEventSpecialSO();
    // None for an event without a look of its own.
    const SpecialEventAdditionnalInfos* Find(std::string_view eventName) const;

private:
    std::vector<SpecialEventAdditionnalInfos> m_infos;
};

} // namespace torvane
