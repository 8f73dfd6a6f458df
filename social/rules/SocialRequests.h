#pragma once
#include "engine/scene/Picture.h"
#include "social/rules/LeaderboardType.h"

#include <memory>
#include <string>

namespace torvane {

// Raised by other screens, to open these.

// The ranking has been opened, at this board.
struct OnLeaderboardWanted {
    LeaderboardType board{};
};
// The player's team beside another one, with the cars that each of them drives; -1 for the best ones.
struct OnTeamCompareWanted {
    std::string teamId;
    std::shared_ptr<const Picture> picture;
    int32_t ownCar = -1;
    int32_t otherCar = -1;
};
struct OnProfileWanted {};
// The player's wish to all friends, for that car if it isn't -1, or what he takes from the friend who wishes himself.
struct OnTradeStoreWanted {
    int32_t car = -1;
    std::string friendId;
};

} // namespace torvane
