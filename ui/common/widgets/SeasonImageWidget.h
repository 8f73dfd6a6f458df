#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace torvane {

enum class SeasonImageCategory {
    Logo,
    Header,
    Badge,
    BigBadge,
    PopupHeader,
    WinnerReward,
    RacePassButton,
    ShopRacePass
};

// Shows a picture of the running season, and its name beside the logo. What the season has no picture of isn't there.
class SeasonImageWidget : public Component {
public:
    void OnStarted() override;

    SeasonImageCategory category = SeasonImageCategory::Logo;
    Ref<Label> seasonName;
    MEMBERS(category, seasonName)
};

} // namespace torvane
