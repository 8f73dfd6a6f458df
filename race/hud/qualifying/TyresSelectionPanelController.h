#pragma once
#include "core/events/EventService.h"
#include "engine/ui/Canvas.h"
#include "race/hud/qualifying/GridStrip.h"
#include "race/hud/qualifying/QualifTireSelect.h"
#include "race/model/RaceFlowEvents.h"
#include "ui/common/OnboardingGuide.h"

namespace torvane {

// The choice of the first tyres for both drivers, and the start of the race: by the player's tap, or by a clock that he
// has started.
class TyresSelectionPanelController : public Component {
public:
    void OnCreated() override;
    void OnFrame() override;

    // By the layout's buttons.
    void StartRace();
    void StartCoroutineInit();

    // Until the race starts by itself.
    float timer = 8;
    Ref<CanvasGroup> tyreSelection;
    Ref<GridStrip> raceRankTop;
    std::vector<Ref<QualifTireSelect>> tyreSelectContainers;
    // As high as all four compounds.
    Ref<Rectangle> shade;
    Ref<SceneObject> weatherStrip;
    Ref<Label> startRaceButtonText;
    Ref<Button> clockButton;
    MEMBERS(timer, tyreSelection, raceRankTop, tyreSelectContainers, shade, weatherStrip, startRaceButtonText,
            clockButton)
    OPERATIONS(StartRace, StartCoroutineInit)

private:
    void HearMatchFound(const OnMatchFound&);
    void HearMatchmakingFinished(const OnMatchmakingFinished&);
    void IntroduceTyreSelection();
    void DisplayWeatherTutorial();
    void EndIntroduction();

    RaceModel& m_model = System<RaceModel>();
    OnboardingGuide& m_guide = System<OnboardingGuide>();
    // While an introduction is read.
    RaceHold m_pause;
    std::optional<float> m_timeLeft;
    int m_shownSeconds = 0;
    bool m_isStarted = false;
};

} // namespace torvane
