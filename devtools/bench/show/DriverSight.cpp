/*
 * Draws anew on each late frame what the followed driver aims at and watches, from the shared race
 * and the simulation's own watched areas.
 */
#include "devtools/bench/show/DriverSight.h"

#include "devtools/bench/show/Drawing.h"
#include "engine/scene/ComponentClass.h"
#include "race/model/RaceModel.h"
#include "race/sim/Driving.h"
#include "race/view/cameras/RacingCamera.h"

namespace torvane {

COMPONENT(DriverSight, "ModelView")

void DriverSight::OnLateFrame() {
    constexpr Color kFree{1, 1, 1, 1};
    constexpr Color kTaken{1, 0.15f, 0.1f, 1};
    const Race& race = System<RaceModel>().race;
    const int car = FindSystem<RacingCamera>() ? System<RacingCamera>().TargetIndex() : -1;
    // Without a camera the index is -1. The view then keeps the drawing it had.
    if (car < 0 || car >= race.CarCount) return;
    const CarDriving& driving = race.driving[car];
    Drawing drawing;
    drawing.AddPoint(driving.target.position, 0.6f, {0.1f, 0.9f, 0.2f, 1});
    // The offset counts to the left of the target's direction, so a negative one lies to the
    // right.
    drawing.AddPoint(driving.target.position + LeftOf(driving.target.direction) * driving.offset, 0.6f,
                     {1, 0.85f, 0.1f, 1});
    for (const WatchedArea& area : GetWatchedAreas(race, car)) {
        drawing.AddFrame(area.box, area.car == -1 ? kFree : kTaken);
    }
    drawing.ShowIn(*Object().Get<ModelView>());
}

} // namespace torvane
