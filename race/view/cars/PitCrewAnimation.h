#pragma once
#include "core/events/EventService.h"
#include "engine/scene/motion/Animator.h"
#include "engine/scene/view/ModelView.h"
#include "race/model/RaceModel.h"

namespace torvane {

// The player's mechanics. They wait at his box with new wheels while one of his cars is in the pits, and change them
// while it stands there.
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
    // Like those of that car.
    void LayOutWheels(const SceneObject& car);
    Vector3 WaitingWheel(size_t mechanic, float height) const;
    void SetShown(bool value);

    const Race& m_race = System<RaceModel>().race;
    // Where they wait, as the box sees it.
    std::vector<Pose> m_waiting;
    std::vector<Ref<ModelView>> m_newWheels;
    std::shared_ptr<const Model> m_carModel;
    int m_carsInPits = 0;
};

} // namespace torvane
