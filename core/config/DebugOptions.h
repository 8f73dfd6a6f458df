#pragma once
#include "core/config/RaceSwitches.h"
#include "engine/scene/Signal.h"
#include "engine/scene/World.h"

#include <array>

namespace torvane {

// Tuning and test switches for staff, set on the developers' page and read where they have their effect. With all of
// them as they are here the game plays normally; every start of the game begins with that.
struct DebugOptions : RaceSwitches {
    static DebugOptions& Current() { return System<DebugOptions>(); }

    // Where the player's cars finish when the rewards are opened without a race.
    int FirstCar = 1;
    int SecondCar = 2;
    int PlayerPosition = 1;
    bool PlayerWinsRace = false;
    // The pre-race panel leads to the rewards instead of the race.
    bool DebugRewards = false;

    // Where the player's cars start.
    int FirstCarPosition = 1;
    int SecondCarPosition = 2;
    bool FixedPostion = false;
    bool FixedLapNb = false;
    int LapNb = 9;

    bool SkipTutorial = false;
    int CurrentLevel = 1;
    int BonusHours = 0;
    int BonusDays = 0;
    // Racing events are won without a race.
    bool SkipRaceForEvent = false;
    // Ranked races keep the cars, drivers and parts of the race before.
    bool DeveloperMode = false;
    // The car shop sells what is missing of a car for credits.
    bool IsCarPurchaseCheatEnabled = false;
    // The game doesn't come from a store, so that offers of each can be seen.
    bool IsEditorBuild = false;
    // What he has paid, for the value that is told to the networks of adverts.
    int AdRevenue = 0;
    DERIVED_MEMBERS(RaceSwitches, FirstCar, SecondCar, PlayerPosition, PlayerWinsRace, DebugRewards, FirstCarPosition,
                    SecondCarPosition, FixedPostion, FixedLapNb, LapNb, SkipTutorial, CurrentLevel, BonusHours,
                    BonusDays, SkipRaceForEvent, DeveloperMode, IsCarPurchaseCheatEnabled, IsEditorBuild, AdRevenue)

    // Each car's speed beside it.
    bool m_enableSpeedInfo = false;
    // Of a circuit; -1 for all.
    int raceId = -1;
    // Circuits that ranked races are drawn from; all that are open to the player when there is none.
    std::vector<int> ChosenTracks;
    // The weather of a race's first, second and third slot; -1 for what the content says.
    std::array<int, 3> weatherId{-1, -1, -1};

    void SwitchSpeedInfoDisplay();

    Signal<> m_OnSwitchSpeedInfo;
    // True to raise it.
    Signal<bool> m_OnQualitySettingChange;
    Signal<int> m_OnSwitchCarUI;
    // Runs of the player's cars alone, on the chosen circuit.
    Signal<> onPractice;
};

} // namespace torvane
