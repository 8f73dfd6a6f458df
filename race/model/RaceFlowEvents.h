#pragma once

namespace torvane {

// What the phases of the race scene, its cameras and its screen tell each other. What happens on the track itself
// stands in race/sim/RaceEvents.h.

// All of the race's objects are there.
struct OnRacingSceneLoaded {};

// The lap for the grid: it is driven, shown from its middle on, and over.
struct OnFreePracticeStateBegin {};
struct OnQualifBegin {};
struct OnQualifStartDisplay {};
// Staff send the player's cars out alone.
struct OnPracticeRun {};
// The player doesn't want to watch it.
struct OnSkipQualificationPressed {};
// His first car is home, and the results come.
struct OnQualifResults {};
// The screen goes on from the lap's results to the choice of tyres.
struct OnQualifButtonStart {};
struct OnQualificationFinished {};

// All opponents are there, and the player chooses his tyres.
struct OnMatchFound {};
// The player has chosen his tyres and wants to race.
struct OnStartRacePressed {};
struct OnMatchmakingFinished {};
// The player's cars have left their garage.
struct OnAllCarsArrived {};
// The cars stand on the grid for so many seconds.
struct OnStartGrid {
    float time = 0;
};
// A shot shows one car of the grid, or none alone any more (-1).
struct OnCarGridCamSelected {
    int index = -1;
};
// The tutorial has shown all that stands on the grid.
struct OnTutoRacingLightSequence {};
// It asks for a pit stop, and for the way back from the view from above.
struct OnTutoPromptPitstop {};
struct OnTutoPromptExitTopView {};
// The shots of the grid are over, and the lights begin.
struct OnGridSequenceEnded {};
// The red lights come on within so many seconds, one after the other from 0 on.
struct OnRacingLightSequence {
    float time = 0;
};
struct OnRacingLightTurningOn {
    int index = 0;
};
struct OnRaceCountdownFinished {};
// The race begins; the view goes over to the cars after so many seconds.
struct OnStartGridSwitch {
    float delay = 0;
};
struct OnTurnOffGridCam {};
struct OnRaceStarted {};

// The screens tell another order of the cars.
struct OnShownOrderChanged {};

// The player wants to see less of the race.
struct OnNextButtonPressed {};
struct OnNextButtonConfirmed {
    bool status = false;
};
// He has seen enough of that; the end of the practice and of the race say so too.
struct OnNextFinished {};

// The player wants a car to go faster by so many paces, or slower; its driver follows in a moment.
struct OnPaceWanted {
    int indexCar = 0;
    int change = 0;
};
// A car of the player has passed another one on the road.
struct OnCarOvertaken {
    int indexCar = 0;
    int otherCar = 0;
};

// The race slows down, or comes back to its speed, within so many seconds.
struct OnSlowMotion {
    float time = 0;
    float targetScale = 1;
    float originScale = 1;
};

// The player looks at another car.
struct OnTargetSwitch {
    int indexCar = 0;
};
// All cars of the player have finished, with so many others.
struct OnFocusCarFinished {
    int nbCarFinished = 0;
};
struct OnRaceCompleted {};
struct OnRaceResultPanelDisplay {};

// Scripted shots end.
struct OnTurnOffSceneryCam {};

} // namespace torvane
