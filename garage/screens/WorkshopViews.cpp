/*
 * Switches the workshop between its views and remembers where the player was sent. HearWish stores
 * the wish and asks for the workshop tab, and TakeWish hands the wish out once as a view. Show
 * then turns the parts on or off and updates the controls and the marks for news.
 */
#include "garage/screens/WorkshopViews.h"

#include "core/events/EventService.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "garage/screens/CarsDepartementController.h"
#include "garage/screens/DriversDepartementController.h"
#include "player/social/TradingService.h"
#include "ui/common/home/BottomPanelController.h"

namespace torvane {

COMPONENT(WorkshopViews)

void WorkshopViews::OnStarted() {
    if (FindSystem<EventService>()) System<EventService>().AddListener(*this, &WorkshopViews::HearWish);
}

// Whoever is sent to a view knows what the workshop is for.
void WorkshopViews::HearWish(const OnWorkshopWanted& wish) {
    // Stored before the tab is asked for, so that it is already there if opening the workshop
    // takes the wish.
    m_wanted = wish.view;
    System<BottomPanelController>().OnWorkshopClicked(true);
}

std::optional<WorkshopViews::View> WorkshopViews::TakeWish(bool isForCar) {
    constexpr const char* kHasNewDriver = "ShouldAutoOpenTrading";
    const auto wanted = std::exchange(m_wanted, std::nullopt);
    if (wanted == OnWorkshopWanted::View::Trades) return View::Trades;
    Settings& settings = System<Settings>();
    // An explicit wish decides alone. The setting for a new driver counts only without one, and
    // not when the player comes for a car.
    const bool isForDrivers =
        wanted ? *wanted == OnWorkshopWanted::View::Drivers : !isForCar && settings.GetInt(kHasNewDriver) == 1;
    if (!isForDrivers) return std::nullopt;
    // Cleared on a wish for the drivers too, so that they don't open by themselves again
    // afterwards.
    settings.SetInt(kHasNewDriver, 0);
    return View::Drivers;
}

void WorkshopViews::Show(View view) {
    // Must come before m_view changes, because ShowPodium compares with the old view to tell
    // whether a clip has to play.
    ShowPodium(view == View::Podium);
    m_view = view;
    cars->SetActive(view == View::Cars);
    drivers->SetActive(view == View::Drivers);
    trades->SetActive(view == View::Trades);
    const bool isCovered = view != View::Closed && view != View::Podium;
    // The hold on the cameras lasts as long as the optional has a value, so leaving the covered
    // views releases it.
    isCovered ? static_cast<void>(m_camerasOff.emplace()) : m_camerasOff.reset();
    toDrivers->SetActive(System<UserService>().User.IsMainTutorialDone());
    toTrades->SetActive(System<TradingService>().IsUnlocked());
    newDrivers->SetActive(CategoryTabs::HasNews(DriversDepartementController::kNewsKey));
    newCars->SetActive(CategoryTabs::HasNews(CarsDepartementController::kNewsKey));
}

void WorkshopViews::ShowPodium(bool show) {
    if (show == IsShown(View::Podium)) return;
    podium->isInteractable = podium->blocksTouches = show;
    if (show) podium->Object().SetActive(true);
    podiumAnimator->Play(show ? "ForceIN" : "ForceOUT");
}

} // namespace torvane
