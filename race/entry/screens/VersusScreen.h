#pragma once
#include "core/events/EventService.h"
#include "engine/scene/Task.h"
#include "engine/scene/motion/Animator.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "race/entry/screens/CarChoice.h"
#include "race/entry/screens/CircuitCard.h"
#include "race/entry/screens/TeamBlock.h"
#include "race/model/OpponentSearch.h"
#include "race/model/RaceFlowEvents.h"
#include "race/view/cameras/CameraStudio.h"
#include "race/view/cameras/VersusFlashTrigger.h"

namespace torvane {

// From the search for a rival until the race is shown: it meets him, lets the player choose his car, loads the race and
// stays in front of it until there is something to see. Where the race has no rival, it tells what it is about. A
// player who turns back, or whose search fails, gets his fee back and goes home.
class VersusScreen : public Component {
public:
    void Cancel();
    void OpenCircuit(bool isOpen) { detailsPanel->SetActive(isOpen); }

    void OnCreated() override;
    void OnStarted() override;
    void OnDestroyed() override;

    Ref<CameraStudio> studio;
    Ref<Animator> versusCamAnimator;
    Ref<VersusFlashTrigger> flashTrigger;
    Ref<SceneObject> waiting;
    Ref<Label> waitingText;
    Ref<SceneObject> cancelButton;
    Ref<SceneObject> loadingBar;
    // Once he is there.
    Ref<SceneObject> vsImage;
    Ref<TeamBlock> opponentInfo;
    Ref<TeamBlock> playerInfo;
    Ref<Rectangle> bottomPanel;
    // Only in races without a rival.
    Ref<CircuitCard> specialCircuit;
    Ref<CircuitCard> circuit;
    // All that is known of it; it waits until the player taps the map.
    Ref<SceneObject> detailsPanel;
    Ref<CircuitCard> circuitDetails;
    Ref<CarChoice> cars;
    Ref<Image> flash;
    // Shows how far the race has loaded.
    Ref<Image> raceProgress;
    // Seconds without a touch until the race begins.
    float acceptedDelay = 3;
    // Where the lower panel stands when there is no car to choose.
    float bottomPanelYAnchoredPos = 0;
    MEMBERS(studio, versusCamAnimator, flashTrigger, waiting, waitingText, cancelButton, loadingBar, vsImage,
            opponentInfo, playerInfo, bottomPanel, specialCircuit, circuit, detailsPanel, circuitDetails, cars, flash,
            raceProgress, acceptedDelay, bottomPanelYAnchoredPos)
    OPERATIONS(Cancel, OpenCircuit)

private:
    Task<> SearchAfterLastRace();
    void Search();
    void HearFound(const OnOpponentsFoundBackend& news) { Forget(MeetRival(news.rivalId)); }
    void HearFailed(const OnOpponentSearchFailed&);
    void HearRace(const OnQualifStartDisplay&);
    Task<> MeetRival(std::string rivalId);
    Routine PresentRival(bool isVip);
    Routine GoWithoutRival();
    Routine EndSequence();
    // From here on nobody turns back.
    Task<> Leave();
    void LoadRace();
    void Cover(const Scene& race);
    void ShowPlayersCar() const;

    // Of the race, which has a curtain of its own.
    std::vector<Ref<Canvas>> m_covered;
    double m_matchmakingStart = 0;
    // Home or into the race.
    bool m_isLeaving = false;
};

} // namespace torvane
