#pragma once
#include "engine/scene/Signal.h"
#include "engine/scene/motion/Animator.h"
#include "engine/ui/Canvas.h"
#include "garage/rules/GarageRequests.h"

#include <optional>

namespace torvane {

// What the workshop shows: all cars, one of them on the podium, or all drivers. A control beside the cars leads to the
// drivers and back, with a mark when something new waits there.
class WorkshopViews : public Component {
public:
    enum class View { Closed, Cars, Podium, Drivers, Trades };

    void Show(View view);
    bool IsShown(View view) const { return m_view == view; }
    // Where the player was sent; none when he has come by himself.
    std::optional<View> TakeWish() { return std::exchange(m_wanted, std::nullopt); }
    // He hasn't seen the drivers since he got a new one.
    static bool HasNewDriver();
    void ShowDrivers() { Show(View::Drivers); }
    void ShowTrades() { Show(View::Trades); }
    void ShowCars() { carsWanted(); }
    // Drivers or trades have been seen.
    Signal<> carsWanted;

    void OnStarted() override;

    Ref<SceneObject> cars;
    // Its clips bring it in and take it away.
    Ref<CanvasGroup> podium;
    Ref<Animator> podiumAnimator;
    Ref<SceneObject> drivers;
    Ref<SceneObject> trades;
    Ref<SceneObject> toDrivers;
    Ref<SceneObject> toTrades;
    Ref<SceneObject> newDrivers;
    Ref<SceneObject> newCars;
    MEMBERS(cars, podium, podiumAnimator, drivers, trades, toDrivers, toTrades, newDrivers, newCars)
    OPERATIONS(ShowCars, ShowDrivers, ShowTrades)

private:
    void HearWish(const OnWorkshopWanted& wish);
    void ShowPodium(bool show);

    View m_view = View::Closed;
    std::optional<View> m_wanted;
};

} // namespace torvane
