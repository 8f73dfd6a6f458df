#pragma once
#include "cards/screens/GiftTile.h"
#include "events/rules/RacingEvent.h"

namespace torvane {

// One step of what an event's points bring.
class EventMilestone : public Component {
public:
    // `way`: how much of the way there is done, from 0 to 1.
    void Show(const UpgradableReward::Step& step, float way);

    Ref<GiftTile> prize;
    Ref<Label> points;
    Ref<Rectangle> fill;
    Ref<SceneObject> check;
    // On the last one, once all points are won.
    Ref<SceneObject> light;
    MEMBERS(prize, points, fill, check, light)

private:
    // None before the first showing.
    std::optional<float> m_way;
};

// All steps of the player's league.
class EventMilestones : public Component {
public:
    void Show(const RacingEvents::RacingEvent& event) { Show(event, event.CurrentPoints()); }
    // As it was or will be with so many points.
    void Show(const RacingEvents::RacingEvent& event, int32_t reached);

    std::vector<Ref<EventMilestone>> milestones;
    MEMBERS(milestones)
};

} // namespace torvane
