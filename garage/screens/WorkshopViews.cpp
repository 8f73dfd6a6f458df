#include "garage/screens/WorkshopViews.h"

#include "core/events/EventService.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "garage/screens/DriversDepartementController.h"
#include "player/record/UserService.h"
#include "ui/common/home/BottomPanelController.h"

namespace torvane {

COMPONENT(WorkshopViews)

void WorkshopViews::OnStarted() {
    if (FindSystem<EventService>()) System<EventService>().AddListener(*this, &WorkshopViews::HearWish);
}

// Whoever is sent to a view knows what the workshop is for.
void WorkshopViews::HearWish(const OnWorkshopWanted& wish) {
    m_wanted = wish.view;
    System<BottomPanelController>().OnWorkshopClicked(true);
}

void WorkshopViews::Open(bool isForCar) {
    constexpr const char* kHasNewDriver = "ShouldAutoOpenTrading";
    std::optional<View> view = std::exchange(m_wanted, std::nullopt);
    Settings& settings = System<Settings>();
    if (!view && !isForCar && settings.GetInt(kHasNewDriver) == 1) view = View::Drivers;
    if (view == View::Drivers) settings.SetInt(kHasNewDriver, 0);
    Show(view.value_or(View::Cars));
}

void WorkshopViews::ShowCars() { Show(View::Cars); }
void WorkshopViews::ShowDrivers() { Show(View::Drivers); }

void WorkshopViews::Show(View view) {
    const bool showsDrivers = view == View::Drivers;
    drivers->SetActive(showsDrivers);
    showsDrivers ? static_cast<void>(m_camerasOff.emplace()) : m_camerasOff.reset();
    toDrivers->SetActive(System<UserService>().User.IsMainTutorialDone());
    newDrivers->SetActive(CategoryTabs::HasNews(DriversDepartementController::kNewsKey));
    newCars->SetActive(CategoryTabs::HasNews("HighlightGR"));
}

} // namespace torvane
