/*
 * Switches the workshop between its views and keeps which one is shown. A request from elsewhere
 * is noted in m_wanted and then sent on through the bottom panel; whoever opens the workshop
 * fetches it with TakeWish and calls Show. The podium comes and goes by animation, the other views
 * by being switched on or off.
 */
#include "garage/screens/workshop/WorkshopViews.h"

#include "core/events/EventService.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "garage/screens/departments/CarsDepartementController.h"
#include "garage/screens/departments/DriversDepartementController.h"
#include "player/social/TradingService.h"
#include "ui/common/home/BottomPanelController.h"

namespace torvane {

COMPONENT(WorkshopViews)

namespace {

constexpr const char* kHasNewDriver = "ShouldAutoOpenTrading";

WorkshopViews::View ViewOf(const OnWorkshopWanted& wish) {
    switch (wish.view) {
        case OnWorkshopWanted::View::Drivers: return WorkshopViews::View::Drivers;
        case OnWorkshopWanted::View::Trades: return WorkshopViews::View::Trades;
        default: return WorkshopViews::View::Cars;
    }
}

} // namespace

void WorkshopViews::OnStarted() { System<EventService>().AddListener(*this, &WorkshopViews::HearWish); }

// Whoever is sent to a view knows what the workshop is for.
void WorkshopViews::HearWish(const OnWorkshopWanted& wish) {
    m_wanted = ViewOf(wish);
    // The wish is noted first, so that it is there when the workshop opens.
    System<BottomPanelController>().OnWorkshopClicked(true);
}

bool WorkshopViews::HasNewDriver() { return System<Settings>().GetInt(kHasNewDriver) == 1; }

void WorkshopViews::Show(View view) {
    // Has to run while m_view still holds the old view, which ShowPodium compares with to tell
    // whether the podium comes, goes or stays.
    ShowPodium(view == View::Podium);
    m_view = view;
    cars->SetActive(view == View::Cars);
    drivers->SetActive(view == View::Drivers);
    trades->SetActive(view == View::Trades);
    if (view == View::Drivers && HasNewDriver()) System<Settings>().SetInt(kHasNewDriver, 0);
    toDrivers->SetActive(System<UserService>().User.IsMainTutorialDone());
    toTrades->SetActive(System<TradingService>().IsUnlocked());
    newDrivers->SetActive(CategoryTabs::HasNews(DriversDepartementController::kNewsKey));
    newCars->SetActive(CategoryTabs::HasNews(CarsDepartementController::kNewsKey));
}

void WorkshopViews::ShowPodium(bool show) {
    if (show == IsShown(View::Podium)) return;
    podium->isInteractable = podium->blocksTouches = show;
    // On the way out the object is left active, so that its clip can play.
    if (show) podium->Object().SetActive(true);
    podiumAnimator->Play(show ? "ForceIN" : "ForceOUT");
}

} // namespace torvane
