#pragma once
#include "core/events/EventService.h"
#include "race/hud/qualifying/QualifTireSelect.h"
#include "race/model/RaceFlowEvents.h"

namespace torvane {

// For staff: what the player's cars drive their practice runs with, and the times of all runs so far. Wings and
// suspension are only kept: the simulation doesn't know them.
class PracticeSetup : public Component {
public:
    void OnCreated() override;

    // By the layout's buttons.
    void RunSimulation();
    void BackToHQ();

    Ref<SceneObject> settings;
    std::vector<Ref<QualifTireSelect>> drivers;
    // By driver, a line for each run.
    std::vector<Ref<Label>> results;
    MEMBERS(settings, drivers, results)
    OPERATIONS(RunSimulation, BackToHQ)

private:
    void HearBegin(const OnFreePracticeStateBegin&);
    void HearFinished(const OnFreePracticeFinished& event);

    int m_carsOnTrack = 0;
};

} // namespace torvane
