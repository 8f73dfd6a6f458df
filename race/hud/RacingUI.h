#pragma once
#include "core/events/EventService.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "race/hud/StandingsList.h"
#include "race/model/RaceFlowEvents.h"
#include "race/sim/RaceEvents.h"

namespace torvane {

// What stands over the race: the curtain while nothing is shown yet, the start lights, the order of the race. It goes
// on by itself where the player has nothing to choose.
class RacingUI : public Component {
public:
    // Between the lap for the grid and the race.
    void ChooseTires();
    void StartRacingLightSequence(float seconds);
    // All lights are out: go.
    void DisplayLights() { lightPanel->SetActive(false); }
    void DisplayHUD(float delta);

    void OnCreated() override;

    Ref<CanvasGroup> curtain;
    Ref<SceneObject> lightPanel;
    std::vector<Ref<Image>> lights;
    Ref<SceneObject> raceInfo;
    Ref<Label> lap;
    Ref<StandingsList> places;
    MEMBERS(curtain, lightPanel, lights, raceInfo, lap, places)

private:
    void HearQualifStartDisplay(const OnQualifStartDisplay&);
    void HearNextFinished(const OnNextFinished&);
    void HearTurnOffGridCam(const OnTurnOffGridCam&) { raceInfo->SetActive(true); }
    void HearRaceCompleted(const OnRaceCompleted&);
    void HearMustPitStop(const OnMustPitStop& event);
    void HearWeather(const OnWeatherSwitched&);
    static std::vector<Standing> Standings();

    bool m_isPracticeOver = false;
};

} // namespace torvane
