/*
 * Runs the screen on which the car in view tries on liveries. m_carId carries the state: ShowCar
 * sets it from the camera's view, and CloseCustomization sets it back to 0. TryLivery fades the
 * model to a livery and stores it only if it is owned, so each way to another car or out of the
 * screen first calls Dress on the model. Closing by button plays a clip first; a race launch or a
 * change of tab closes at once.
 */
#include "garage/screens/liveries/CustomizationManager.h"

#include "core/audio/SoundManager.h"
#include "core/events/EventService.h"
#include "core/kinds/LiveryId.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/scene/ComponentClass.h"
#include "garage/screens/ShownCar.h"
#include "garage/screens/liveries/CarSelectionCamera.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/home/TopPanelController.h"

namespace torvane {

COMPONENT(CustomizationManager)

namespace {

// One car follows the other quickly here.
constexpr float kEngineVolume = 0.5f;

// Null when there is no car manager.
CarLiverySwapper* Shown(int32_t carId) {
    const auto* garage = FindSystem<MainViewCarManager>();
    return garage ? garage->FindCar(carId) : nullptr;
}

} // namespace

void CustomizationManager::OnCreated() {
    liveries->OnElementClicked.Add(*this, [this](const LiveryList::Element& icon) { TryLivery(icon.Data()); });
    // Taps on the scene arrive while the screen is closed too; SwapCars drops them then.
    System<SceneTouches>().tapped.Add(*this, [this](const SceneTouch& touch) { SwapCars(touch); });
}

void CustomizationManager::OnStarted() {
    EventService& events = System<EventService>();
    events.AddListener(*this, &CustomizationManager::HearLivery);
    events.AddListener(*this, &CustomizationManager::HearWon);
    events.AddListener(*this, &CustomizationManager::HearTab);
    events.AddListener(*this, &CustomizationManager::HearPage);
    events.AddListener(*this, &CustomizationManager::HearRaceLaunch);
}

void CustomizationManager::OpenCustomization() {
    auto* garage = FindSystem<CarSelectionCamera>();
    // Opens only from the navigation mode, and once: a second call finds m_carId set and does
    // nothing.
    if (m_carId != 0 || !garage || !garage->NavMode()) return;
    garage->MakeRoom(true);
    UseHome(true);
    customizationCanvas->SetActive(true);
    animator->SetTrigger("LaunchAnim");
    ShowCar();
}

void CustomizationManager::LaunchCloseAnim() {
    constexpr const char* kClip = "Closing";
    // m_carId stays set until the clip has ended, so it can't tell a second tap on close from the
    // first. The clip check does.
    if (m_carId == 0 || animator->IsIn(kClip)) return;
    Dress(*Shown(m_carId), m_carId);
    animator->SetTrigger("CloseAnim");
    CallLater("Close", animator->ClipLength(kClip), [this] {
        if (auto* garage = FindSystem<CarSelectionCamera>()) garage->MakeRoom(false);
        CloseCustomization();
    });
}

void CustomizationManager::HearTab(const OnBottomTabChanged&) {
    if (m_carId == 0) return;
    // This goes first: it ends the dressing and clears m_carId. Return then ends the navigation
    // mode and sends the camera to spot 0.
    CloseCustomization();
    System<CarSelectionCamera>().Return();
}

void CustomizationManager::CloseCustomization() {
    if (m_carId == 0) return;
    // A race launch or tab change may come during the closing clip. The waiting "Close" call must
    // go, or it would later call MakeRoom(false) and bring back the selection of a garage that the
    // player has left.
    CancelAllCalls();
    const int32_t car = std::exchange(m_carId, 0);
    if (CarLiverySwapper* model = Shown(car)) Dress(*model, car);
    customizationCanvas->SetActive(false);
    UseHome(false);
}

// Of the home only the balances remain.
void CustomizationManager::UseHome(bool isOpen) {
    // isOpen speaks of this screen, not of the home, hence the negations.
    System<MainMenuController>().ShowHomeView(!isOpen);
    System<TopPanelController>().UpdateSimpleView(!isOpen, true, true);
    auto& tabs = System<BottomPanelController>();
    isOpen ? tabs.HideBottomNavigation() : tabs.ShowBottomNavigation();
}

void CustomizationManager::ShowCar() {
    const auto& garage = System<CarSelectionCamera>();
    m_carId = garage.CarInView();
    const auto car = System<UserService>().Inventory.GetItemById(m_carId);
    header->DisplayStats(car, true);
    category->SetText(LocalizationHelpers::GetGRCategoryText(car->GTcategory()));
    // The arrows change the car at the front spot, so they are hidden while another spot is in
    // view or only one car is at home.
    const bool hasOthers = garage.IsMainCarInView() && m_garage.CarsAtHome().size() > 1;
    for (const auto& arrow : arrows) arrow->SetActive(hasOthers);
    ShowLivery(m_garage.LiveryOf(m_carId));
}

void CustomizationManager::ShowLivery(int32_t liveryId) {
    liveries->ShowLiveries(*System<UserService>().Inventory.GetItemById(m_carId), liveryId);
    price->Show(liveryId);
}

void CustomizationManager::TryLivery(const LiveryChoice& livery) {
    CarLiverySwapper* model = Shown(m_carId);
    // A tap during a running fade is dropped, not kept for later.
    if (!model || model->IsFading()) return;
    System<SoundManager>().PlaySound("Transition_02", 0.1f);
    model->FadeToLivery(livery.id, CarLiverySwapper::kPreviewSeconds);
    // What is only his as a member waits for his word.
    if (livery.sale.isOwned) m_garage.ApplyLivery(m_carId, livery.id);
    // The list and the price turn to the tried livery even if it isn't owned and nothing was
    // stored.
    ShowLivery(livery.id);
}

void CustomizationManager::HearLivery(const OnNewLiveryAcquired& news) {
    if (CarOfLivery(news.liveryId) == m_carId) ShowLivery(news.liveryId);
}

// It may have been what he tried on. Now he can put it on.
void CustomizationManager::HearWon(const OnLiveryWon& news) {
    if (CarOfLivery(news.liveryId) != m_carId) return;
    Dress(*Shown(m_carId), m_carId);
    ShowLivery(m_garage.LiveryOf(m_carId));
}

void CustomizationManager::MoveCar(GarageManager::SlideDirection direction) {
    // The old model is dressed while m_carId still names it; ShowCar below replaces the id.
    Dress(*Shown(m_carId), m_carId);
    m_garage.MoveCar(direction);
    PlayEngine(m_garage.CarsAtHome().front(), kEngineVolume);
    ShowCar();
}

void CustomizationManager::SwapCars(const SceneTouch& touch) {
    if (m_carId == 0 || !System<CarSelectionCamera>().IsMainCarInView() || !touch.hit) return;
    const int32_t car = System<MainViewCarManager>().CarOn(touch.hit->Object());
    // Neither a tap beside the cars, which gives 0, nor one on the car being dressed changes
    // anything.
    if (car == 0 || car == m_carId) return;
    Dress(*Shown(m_carId), m_carId);
    m_garage.Equip(car);
    PlayEngine(car, kEngineVolume);
    ShowCar();
}

} // namespace torvane
