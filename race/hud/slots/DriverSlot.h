#pragma once
#include "engine/ui/Canvas.h"
#include "race/hud/radio/RaceMessageCondition.h"
#include "race/hud/slots/BoostButton.h"
#include "race/hud/slots/CarFinishedPanel.h"
#include "race/hud/slots/DriveModeButton.h"
#include "race/hud/slots/DriverPace.h"
#include "race/hud/slots/DriverPlace.h"
#include "race/hud/slots/GaugeNotifications.h"
#include "race/hud/slots/GaugeWithSeparators.h"
#include "race/hud/slots/PitStopButton.h"
#include "race/hud/slots/PitStopTimer.h"
#include "race/hud/slots/ReliabilityIcon.h"
#include "race/hud/slots/SlotControls.h"
#include "race/hud/slots/TirePanel.h"

namespace torvane {

// One of the player's drivers on the race screen: his car's state, and the controls that lead him.
class DriverSlot : public Component {
public:
    // Once the race has its cars.
    void Begin();
    // Once a frame.
    void Refresh(const RaceMoment& moment, float delta);
    // Once a frame in which the crew may speak of his gauges. `isListening`: the player hears something else.
    void Notify(bool isListening, float delta);
    // He looks at this car.
    void SetFollowed(bool value);

    // -1 where the player has no second car.
    int Car() const { return m_model.race.playerCars.at(static_cast<size_t>(slot)); }
    const SlotControls& Controls() const { return m_controls; }
    DriverPace& Pace() { return m_pace; }
    const DriverPace& Pace() const { return m_pace; }

    // What a tap does, if the race allows it.
    void ChooseMode(DriverState mode);
    void PressBoost();
    void PitStop();
    void SwitchTire(TireType tire);
    // New tyres are on; a stop that had to wait for the other car costs a word.
    void HearPitStop();

    // The player wants to look at this car.
    Signal<> OnFollow;

    void OnCreated() override;

    // 0 or 1, as in Race::playerCars.
    int slot = 0;
    Ref<Button> followButton;
    Ref<SceneObject> followedMark;
    Ref<SceneObject> watchSign;
    Ref<Image> face;
    Ref<DriverPlace> place;
    Ref<Label> nameText;
    Ref<Label> lapText;
    Ref<GaugeWithSeparators> tireGauge;
    Ref<Label> playerCarTireType;
    // Behind the gauges: new tyres could be had now, and fuel runs out.
    Ref<SceneObject> tireHighlight;
    Ref<SceneObject> gasHighlight;
    Ref<GaugeWithSeparators> gasGauge;
    Ref<ReliabilityIcon> reliability;
    // He himself with his gauges, and what leads him.
    Ref<CanvasGroup> driverGroup;
    Ref<CanvasGroup> buttonsGroup;
    Ref<DriveModeButton> driveModeButtonScript;
    Ref<BoostButton> boostButtonScript;
    Ref<PitStopButton> pitStopButtonScript;
    Ref<PitStopTimer> pitStopTimer;
    Ref<CarFinishedPanel> carFinished;
    Ref<TirePanel> tireChoicePanel;
    // The paces that push, and those that save the car, for lessons to point at.
    Ref<SceneObject> tutorialPush;
    Ref<SceneObject> tutorialPreserve;
    MEMBERS(slot, followButton, followedMark, watchSign, face, place, nameText, lapText, tireGauge, playerCarTireType,
            tireHighlight, gasHighlight, gasGauge, reliability, driverGroup, buttonsGroup, driveModeButtonScript,
            boostButtonScript, pitStopButtonScript, pitStopTimer, carFinished, tireChoicePanel, tutorialPush,
            tutorialPreserve)

private:
    void NameControls() const;
    void Ask(RaceMessageCondition question) const;
    void LeadDriver(float delta);
    // The gauges stand still in the lane, and fill up once he has left his box.
    void LockGauges();
    void FillGauges() const;
    void ShowGauges();
    void ShowPlace();
    void ShowControls();
    void ShowEnd();

    RaceModel& m_model = System<RaceModel>();
    SlotControls m_controls;
    DriverPace m_pace;
    std::optional<GaugeNotifications> m_notifications;
    bool m_isFollowed = false;
    bool m_isOver = false;
    bool m_wasInPits = false;
    // What the labels say.
    int m_shownLap = -1;
    std::optional<TireType> m_shownTire;
};

} // namespace torvane
