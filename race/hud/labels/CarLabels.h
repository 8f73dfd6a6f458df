#pragma once
#include "core/events/EventService.h"
#include "core/events/ScreenEvents.h"
#include "engine/scene/Template.h"
#include "race/hud/labels/CarSelectionUI.h"
#include "race/model/RaceFlowEvents.h"

namespace torvane {

// Labels the player's cars and those of his rival, on the grid and in the race.
class CarLabels : public Component {
public:
    void OnCreated() override;
    void OnLateFrame() override;

    // With a face while they stand, smaller once they race.
    std::shared_ptr<const Template> gridLabel;
    std::shared_ptr<const Template> raceLabel;
    // A label that would be half hidden behind one isn't shown.
    std::vector<Ref<Rectangle>> panels;
    MEMBERS(gridLabel, raceLabel, panels)

private:
    // As the cars' marks lie in the view from above: the player's on top, and better places above worse ones.
    std::pair<bool, int> OrderOf(int car) const;
    // By a panel, or from above by another label.
    bool IsCovered(const CarSelectionUI& label) const;
    void Make(const Template& label);
    void MakeFor(const RacePlayer& team, const Template& label);
    void HearStartGrid(const OnStartGrid&);
    void HearGridCam(const OnCarGridCamSelected& event);
    void HearLight(const OnRacingLightTurningOn& event);
    void HearTurnOffGridCam(const OnTurnOffGridCam&);
    void HearTopView(const OnTopView& event);
    void HearResults(const OnRaceResultPanelDisplay&) { Object().SetActive(false); }

    const RaceModel& m_model = System<RaceModel>();
    std::vector<Ref<CarSelectionUI>> m_labels;
    enum class Shown { None, One, All } m_shown = Shown::None;
    int m_shownCar = -1;
    bool m_isAbove = false;
    bool m_isOnGrid = false;
};

} // namespace torvane
