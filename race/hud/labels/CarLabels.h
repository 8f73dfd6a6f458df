#pragma once
#include "core/events/EventService.h"
#include "core/events/ScreenEvents.h"
#include "engine/scene/Template.h"
#include "race/hud/labels/CarSelectionUI.h"
#include "race/hud/radio/HudEvents.h"
#include "race/model/RaceFlowEvents.h"

namespace torvane {

// Labels the player's cars and those of his rival, on the grid and in the race.
class CarLabels : public Component {
public:
    void OnCreated() override;
    void OnLateFrame() override;

    // None while the car has no visible one.
    const Rectangle* LabelOf(int car) const;
    // An area in units from the lower left corner.
    bool Covers(const Rect& area) const;

    // With a face while they stand, smaller once they race.
    std::shared_ptr<const Template> gridLabel;
    std::shared_ptr<const Template> raceLabel;
    // A label of which only a part could be seen beside them isn't shown.
    std::vector<Ref<Rectangle>> panels;
    MEMBERS(gridLabel, raceLabel, panels)

private:
    // The followed car first, then the player's other one; better places before worse ones, which alone counts above.
    void PutInOrder(int followedCar);
    // Where two would lie over each other, the one that matters less gives way: on the road it stands higher, but in
    // the pits, where cars hide each other, it goes.
    void Stack();
    CarSelectionUI* Find(int car) const;
    // By a panel or the screen's edge, or nearly. One that has made room wants more of it to come back.
    bool IsCutOff(const CarSelectionUI& label, bool hasMadeRoom) const;
    void Make(const Template& label);
    void MakeFor(const RacePlayer& team, const Template& label);
    void HearStartGrid(const OnStartGrid&);
    void HearGridCam(const OnCarGridCamSelected& event);
    void HearHighlight(const OnTutoHighlightDriverLabel& event);
    void HearLight(const OnRacingLightTurningOn& event);
    void HearStart(const OnRaceCountdownFinished&) { m_isOnGrid = false; }
    void HearTurnOffGridCam(const OnTurnOffGridCam&);
    void HearTopView(const OnTopView& event);
    void HearResults(const OnRaceResultPanelDisplay&) { Object().SetActive(false); }

    const RaceModel& m_model = System<RaceModel>();
    // Those that matter most first.
    std::vector<Ref<CarSelectionUI>> m_labels;
    // The areas of those that stand already, while the others look for theirs.
    std::vector<Rect> m_taken;
    enum class Shown { None, One, All } m_shown = Shown::None;
    int m_shownCar = -1;
    bool m_isAbove = false;
    bool m_isOnGrid = false;
};

} // namespace torvane
