#pragma once
#include "core/events/EventService.h"
#include "engine/scene/motion/Animator.h"
#include "race/model/RaceModel.h"

namespace torvane {

// The player's mechanics. They wait at his box while one of his cars is in the pits, and work at its wheels while it
// stands there.
class PitCrewAnimation : public Component {
public:
    void OnCreated() override;

    // One for each wheel, in the order of the car's.
    std::vector<Ref<Animator>> wheelGunner;
    MEMBERS(wheelGunner)

private:
    void HearPitLaneEnter(const OnPitLaneEnterTrigger& event);
    void HearPitStop(const OnPitstopPointTrigger& event);
    void HearPitStopOver(const OnPitstopPointPreviousExit& event);
    void HearPitLaneExit(const OnPitLaneExitTrigger& event);

    void StandAtBox(int team);
    void SetShown(bool value);

    const Race& m_race = System<RaceModel>().race;
    // Where they wait, as the box sees it.
    std::vector<Pose> m_waiting;
    int m_carsInPits = 0;
};

} // namespace torvane
