#pragma once
#include "engine/scene/view/Camera.h"
#include "ui/common/home/HomeEvents.h"

#include <optional>

namespace torvane {

// The workshop's views: its cars, and over them all drivers. A control in each leads to the other, with a mark when
// something new waits there.
class WorkshopViews : public Component {
public:
    // The tab was opened. `isForCar`: for one that waits there.
    void Open(bool isForCar);
    void Close() { Show(OnWorkshopWanted::View::Cars); }
    void ShowCars();
    void ShowDrivers();

    void OnStarted() override;

    Ref<SceneObject> drivers;
    Ref<SceneObject> toDrivers;
    Ref<SceneObject> newDrivers;
    Ref<SceneObject> newCars;
    MEMBERS(drivers, toDrivers, newDrivers, newCars)
    OPERATIONS(ShowCars, ShowDrivers)

private:
    using View = OnWorkshopWanted::View;

    void HearWish(const OnWorkshopWanted& wish);
    void Show(View view);

    std::optional<View> m_wanted;
    // Nothing of the podium can be seen.
    std::optional<SceneCamerasOff> m_camerasOff;
};

} // namespace torvane
