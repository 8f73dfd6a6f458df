#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <string>

namespace torvane {

// What a season shows of itself, each by its resource path. Empty where it has no such picture.
struct SeasonPictures {
    // Of the running season, from "Data/Seasons" and its folder.
    static SeasonPictures Of(int32_t season);

    // Behind the curtain.
    std::string loadingPicture = "Pictures/Seasons/LoadingScreen";
    std::string headerPicture;
    std::string logoPicture;
    std::string neckBadgePicture;
    std::string newSeasonPicture;
    std::string winnerPicture;
    std::string racePassRewardPicture;
    std::string racePassButtonPicture;
    std::string shopRacePassPicture;
    MEMBERS(loadingPicture, headerPicture, logoPicture, neckBadgePicture, newSeasonPicture, winnerPicture,
            racePassRewardPicture, racePassButtonPicture, shopRacePassPicture)

    // These two may also be those of the season before.
    std::string shopHeaderPicture;
    std::string backgroundPicture;
};

} // namespace torvane
