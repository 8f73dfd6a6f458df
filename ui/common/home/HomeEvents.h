#pragma once
#include "core/kinds/EResourcesType.h"
#include "engine/scene/Picture.h"
#include "race/model/RaceTicket.h"
#include "social/rules/LeaderboardType.h"
#include "ui/common/home/PanelTag.h"

namespace torvane {

// XP or league points stand on the screen as the record has them, at once or after a run.
struct OnGaugeFilled {
    EResourcesType type{};
};
// The level or the league was tapped: its track is to open.
struct OnTrackWanted {
    EResourcesType type{};
    // At the first reward that waits there, in place of the player's car.
    bool atReward = false;
};
// The player wants to race: the choice lies over the home.
struct OnRaceButtonPressed {};
// All popups of an arrival at the headquarters have been seen.
struct OnArrivalPopupsEnd {};
// Another of the home's main panels is shown, or the same one anew.
struct OnBottomTabChanged {
    PanelTag panel{};
};
// What waits in the buildings may have changed: their billboards and the way there show it afresh.
struct UpdateBuildingBillboards {};

// Screens don't see each other, so these ask for one.

// The ranking has been opened, at this board.
struct OnLeaderboardWanted {
    LeaderboardType board{};
};

// The workshop, at one of its views.
struct OnWorkshopWanted {
    enum class View { Cars, Drivers, Trades };
    View view = View::Cars;
};
// The player's wish to all friends, for that car if it isn't -1, or what he takes from the friend who wishes himself.
struct OnTradeStoreWanted {
    int32_t car = -1;
    std::string friendId;
};
struct OnRacePassWanted {};
// The day's races, the test drive and the running event.
struct OnTodayWanted {};
struct OnWheelWanted {
    // The screen stays dark as long as anybody keeps this: an arrival at home leads straight to the wheel.
    std::shared_ptr<const void> dark;
};
// The player's team beside another one, with the cars that each of them drives; -1 for the best ones.
struct OnTeamCompareWanted {
    std::string teamId;
    std::shared_ptr<const Picture> picture;
    int32_t ownCar = -1;
    int32_t otherCar = -1;
};
struct OnProfileWanted {};
// This race is to begin. Its fee is taken here, or the player hears what he lacks.
struct OnRaceWanted {
    RaceTicket race;
};

} // namespace torvane
