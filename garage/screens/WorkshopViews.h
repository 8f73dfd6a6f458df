#pragma once
#include "engine/scene/Signal.h"
#include "engine/scene/motion/Animator.h"
#include "engine/scene/view/Camera.h"
#include "engine/ui/Canvas.h"
#include "ui/common/home/HomeEvents.h"

#include <optional>

namespace torvane {

// What the workshop shows: all cars, one of them on the podium, or all drivers. A control beside the cars leads to the
// drivers and back, with a mark when something new waits there.
class WorkshopViews : public Component {
public:
    enum class View { Closed, Cars, Podium, Drivers };

    void Show(View view);
    bool IsShown(View view) const { return m_view == view; }
    // The player was sent to the drivers, or has a new one for whom nobody has led him there.
    bool TakeWishForDrivers();
    void ShowDrivers() { Show(View::Drivers); }
    void ShowCars() { carsWanted(); }
    // The drivers have been seen.
    Signal<> carsWanted;

    void OnStarted() override;

    Ref<SceneObject> cars;
    // Its clips bring it in and take it away.
    Ref<CanvasGroup> podium;
    Ref<Animator> podiumAnimator;
    Ref<SceneObject> drivers;
    Ref<SceneObject> toDrivers;
    Ref<SceneObject> newDrivers;
    Ref<SceneObject> newCars;
    MEMBERS(cars, podium, podiumAnimator, drivers, toDrivers, newDrivers, newCars)
    OPERATIONS(ShowCars, ShowDrivers)

private:
    void HearWish(const OnWorkshopWanted& wish);
    void ShowPodium(bool show);

    View m_view = View::Closed;
    std::optional<OnWorkshopWanted::View> m_wanted;
    // Cards cover the picture.
    std::optional<SceneCamerasOff> m_camerasOff;
};

} // namespace torvane
