/*
 * Runs the workshop's car view: it keeps a list of cars and the index of the one on the podium,
 * and lets the player browse, dress, unlock and collect them. Events open and close it. OnEnter
 * builds the list, SelectCar moves the podium, and Refresh brings the panels in line with the
 * selected car. Joker mode, which lasts while CategoryToNavigate is set, swaps the list for the
 * cars that take that category's jokers. Car() reads the list without a check, so OnEnter has to
 * run before anything that uses it.
 */
#include "garage/screens/WorkshopUI.h"

#include "cards/screens/CardEvents.h"
#include "core/audio/SoundManager.h"
#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"
#include "garage/cars/CarResourcesLoader.h"
#include "garage/rules/CarShopCars.h"
#include "garage/screens/CarInstantPurchasePopup.h"
#include "garage/screens/GaragePodium.h"
#include "garage/screens/PurchaseShow.h"
#include "garage/screens/ShownCar.h"
#include "player/time/TimedJobs.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/home/TopPanelController.h"
#include "ui/common/popups/FastTrackingPanelController.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(WorkshopUI)

namespace {

constexpr const char* kDelivery = "CarOrder";

TimedJobs& Jobs() { return System<TimedJobs>(); }

// The first delivery job for this car, or nothing when none is on its way.
std::optional<TimedEvent> DeliveryOf(int32_t carId) {
    for (const TimedEvent& job : Jobs().GetTimedEvents(kDelivery)) {
        if (job.ItemID == carId) return job;
    }
    return std::nullopt;
}

} // namespace

void WorkshopUI::OnCreated() {
    categories->chosen.Add(*this, [this](int32_t category) { SelectCategory(category); });
    liveries->OnElementClicked.Add(*this, [this](const LiveryList::Element& icon) { TryLivery(icon.Data()); });
    Jobs().changed.Add(*this, [this] { CheckDeliveries(); });
}

void WorkshopUI::OnStarted() {
    if (!FindSystem<EventService>()) return;
    EventService& events = System<EventService>();
    events.AddListener(*this, &WorkshopUI::Open);
    events.AddListener(*this, &WorkshopUI::Close<OnHQScenesLoaded>);
    events.AddListener(*this, &WorkshopUI::Close<OnBuildingTapped>);
    events.AddListener(*this, &WorkshopUI::Close<OnShopLoaded>);
    events.AddListener(*this, &WorkshopUI::Close<OnLeaderboardsLoaded>);
    events.AddListener(*this, &WorkshopUI::Close<OnReserveTapped>);
    events.AddListener(*this, &WorkshopUI::UpdateUI);
    events.AddListener(*this, &WorkshopUI::HearEquip);
    // Deliveries that were done before this object began to listen are picked up here.
    CheckDeliveries();
}

void WorkshopUI::Show(bool isOpen) {
    m_isOpen = isOpen;
    // Touches are cut off as soon as closing begins, while the object stays active so that its
    // clip can still play.
    content->isInteractable = content->blocksTouches = isOpen;
    if (isOpen) content->Object().SetActive(true);
    workshopAnimator->Play(isOpen ? "ForceIN" : "ForceOUT");
}

void WorkshopUI::Open(const OnCarTapped&) {
    const bool isForCar =
        IsJokerMode() || m_garage.CarToShow || m_player.User.TutoState == TutorialState::FIRST_CAR_CHOICE;
    OnEnter();
    views->Open(isForCar);
}

void WorkshopUI::OnEnter() {
    Show(true);
    const CarShopCars shop;
    // The wish is taken out as it is read, so it counts for one entry only. Joker mode takes it
    // too, but starts at the first car regardless.
    const std::optional<int32_t> wanted = std::exchange(m_garage.CarToShow, std::nullopt);
    m_cars = CategoryToNavigate ? JokerBlueprints().GetCars(*CategoryToNavigate) : shop.GetCars();
    carSelectedIndex = CategoryToNavigate ? 0 : shop.ChooseCarToDisplay(m_cars, wanted);
    // In joker mode and during the choice of the first car, the bars that lead elsewhere are put
    // away.
    ShowBars(!CategoryToNavigate && m_player.User.TutoState != TutorialState::FIRST_CAR_CHOICE);
    SelectCar(carSelectedIndex, 0);
}

// Jokers that were not given away wait for the next time.
void WorkshopUI::Leave() {
    // Several events end here even when the workshop is closed. Returning early keeps a joker
    // category that was set before the workshop opens.
    if (!IsOpen()) return;
    CategoryToNavigate.reset();
    jokerPanel->CloseFx();
    views->Close();
    Show(false);
    if (auto* tabs = FindSystem<BottomPanelController>()) tabs->ShowBottomNavigation();
}

void WorkshopUI::ShowBars(bool show) {
    constexpr float kAboveTabs = 204;
    constexpr float kWithoutTabs = 60;
    // The lower part moves down into the room that the tabs leave when they are hidden.
    lower->position.y = show ? kAboveTabs : kWithoutTabs;
    if (auto* bar = FindSystem<TopPanelController>()) bar->UpdateSimpleView(false, show, show);
    if (auto* tabs = FindSystem<BottomPanelController>()) {
        show ? tabs->ShowBottomNavigation() : tabs->HideBottomNavigation();
    }
}

void WorkshopUI::Step(int direction) {
    const auto* podium = FindSystem<GaragePodium>();
    const bool isAtEnd = direction < 0 ? carSelectedIndex == 0 : carSelectedIndex + 1 >= m_cars.size();
    // A step during a slide is dropped, not queued, so the index can't run ahead of the podium.
    if (isAtEnd || (podium && podium->IsSliding())) return;
    SelectCar(direction < 0 ? carSelectedIndex - 1 : carSelectedIndex + 1, direction);
}

void WorkshopUI::SelectCategory(int32_t category) {
    const auto found = std::ranges::find(m_cars, category, [](const auto& car) { return car->GTcategory(); });
    if (found == m_cars.end()) return Log::Error("no car with this category");
    const auto place = static_cast<size_t>(found - m_cars.begin());
    // Goes to the category's first car. From index 5 to place 2 the direction is -1, and to place
    // 8 it is 1. The same place also gives 1.
    SelectCar(place, place < carSelectedIndex ? -1 : 1);
}

// `direction`: where it comes from, 0 for one that is simply there.
void WorkshopUI::SelectCar(size_t place, int direction) {
    // Set first, because Car() reads it for the podium below and Refresh reads it for the panels.
    carSelectedIndex = place;
    if (auto* podium = FindSystem<GaragePodium>()) {
        direction == 0 ? podium->ShowCar(Car().Id()) : podium->SlideTo(Car().Id(), direction);
        // The neighbours on both sides are prepared now, since the next step can only go to one of
        // them.
        if (place + 1 < m_cars.size()) podium->Prepare(m_cars[place + 1]->Id());
        if (place > 0) podium->Prepare(m_cars[place - 1]->Id());
    }
    if (SoundManager* sounds = FindSystem<SoundManager>(); sounds && direction != 0) {
        sounds->PlaySound("Transition_02", 0.1f);
    }
    Refresh();
}

void WorkshopUI::Refresh() {
    // A car that he has begun to collect since then is shown by his own copy.
    if (const auto owned = m_player.Inventory.GetItemById(Car().Id())) m_cars[carSelectedIndex] = owned;
    const std::shared_ptr<Item>& car = m_cars[carSelectedIndex];
    // This compares pointers, not ids, so it relies on the player's own copy having been put into
    // the list just above.
    const bool isDriven = car == m_player.Inventory.GetEquippedCar();
    header->DisplayStats(car, isDriven);
    firstCarHeader->DisplayStats(car, false);
    categories->SelectCategory(car->GTcategory());
    // Who chooses his first car doesn't get lost among those that he may not have yet.
    const auto canShow = [this](size_t place) {
        // The size is checked first, since the place after the last car is asked for as well.
        return place < m_cars.size() && m_garage.GetCarUnlockStatus(*m_cars[place]) != CarUnlockStatus::LOCKED;
    };
    leftButton->Object().SetActive(carSelectedIndex > 0 && canShow(carSelectedIndex - 1));
    rightButton->Object().SetActive(canShow(carSelectedIndex + 1));
    deliveryButton->SetActive(!IsJokerMode() && DeliveryOf(car->Id()));
    if (IsJokerMode()) {
        status->SetJokerMode();
        // Liveries and blueprints are left as they were, for in joker mode the joker panel takes
        // over here.
        return jokerPanel->Show(*car);
    }
    jokerPanel->Hide();
    status->SetCarStatus(m_garage.GetCarUnlockStatus(*car), *car);
    blueprints->Show(*car);
    const auto* podium = FindSystem<GaragePodium>();
    const CarLiverySwapper* model = podium ? podium->Car() : nullptr;
    // The livery on the model goes first, and the one on record serves when the podium has no car.
    liveries->ShowLiveries(*car, model ? model->CurrentLivery() : m_garage.LiveryOf(car->Id()));
}

void WorkshopUI::UpdateUI(const OnItemStateChanged& news) {
    if (IsOpen() && news.item->ItemType() == InventoryItem::CAR) Refresh();
}

void WorkshopUI::TryLivery(const LiveryChoice& livery) {
    const auto* podium = FindSystem<GaragePodium>();
    CarLiverySwapper* model = podium ? podium->Car() : nullptr;
    // A tap during a fade is ignored altogether, so the model, the livery on record and the marked
    // icon stay in step.
    if (!model || model->IsFading()) return;
    model->FadeToLivery(livery.id, CarLiverySwapper::kPreviewSeconds);
    m_garage.ApplyLivery(Car().Id(), livery.id);
    System<SoundManager>().PlaySound("Transition_02", 0.1f);
    liveries->ShowLiveries(Car(), livery.id);
}

void WorkshopUI::ShowBigBlueprint() {
    const std::shared_ptr<Item>& car = m_cars[carSelectedIndex];
    // Only a purchased car that isn't already the equipped one can be equipped from the big card.
    const bool canEquip = m_garage.IsPurchased(car->Id()) && car != m_player.Inventory.GetEquippedCar();
    EventService::Raise(OnBigCardWanted{.item = car, .canEquip = canEquip});
}

void WorkshopUI::HearEquip(const OnEquipCardWanted& wish) {
    if (!wish.item || wish.item->ItemType() != InventoryItem::CAR) return;
    m_garage.Equip(wish.item->Id());
    PlayEngine(wish.item->Id());
}

void WorkshopUI::OpenBlueprintsInfos() {
    if (FindSystem<PopupController>()) System<PopupController>().Open("BlueprintsPopup");
}

void WorkshopUI::OpenFastTrackPopup() {
    const std::optional<TimedEvent> job = DeliveryOf(Car().Id());
    // The job may have ended since the button was shown, and then there is nothing to speed up.
    if (!job || !FindSystem<PopupController>()) return;
    const auto picture = CarResourcesLoader::GetSpriteById(CarSpriteType::SideView, Car().Id());
    System<PopupController>().Open(FastTracking{.job = job, .title = Car().DisplayName(), .picture = picture});
}

void WorkshopUI::OpenInstantPurchase() { System<PopupController>().Open(CarInstantPurchase{m_cars[carSelectedIndex]}); }

// A car that has come is shown, and its job is done.
void WorkshopUI::CheckDeliveries() {
    // When the workshop is closed, CarToShow waits for the next entry, and of two finished jobs
    // the later one in the list remains. When it is open outside joker mode, each car is entered
    // at once.
    for (const TimedEvent& job : Jobs().GetDoneEvents(kDelivery)) {
        m_garage.CarToShow = job.ItemID;
        Jobs().ClearEvent(job);
        if (IsOpen() && !IsJokerMode()) OnEnter();
    }
}

void WorkshopUI::UnlockCar() {
    if (m_garage.GetCarUnlockStatus(Car()) != CarUnlockStatus::WAITING_UNLOCK) return;
    // The show starts only if the unlocking gave a car.
    if (const auto car = m_garage.UnlockCar(Car().Id())) PurchaseShow::Start(car);
}

void WorkshopUI::UnlockTutoCar() {
    if (m_garage.GetCarUnlockStatus(Car()) != CarUnlockStatus::FIRST_CAR_UNLOCK) return;
    const auto car = m_garage.ObtainCar(Car().Id());
    m_player.IncrementTutorialStep();
    // Requested after both the car and the tutorial step have changed, so that the save comes
    // after the two.
    m_player.RequestSaveUser();
    if (auto* podium = FindSystem<GaragePodium>()) podium->Celebrate();
    // The show's dark waits until the podium's celebration is over.
    PurchaseShow::Start(car, GaragePodium::kCelebrationSeconds);
}

void WorkshopUI::ConsumeJokers() {
    if (!IsJokerMode()) return;
    JokerBlueprints jokers;
    // Counted before ConsumeJokers spends them, because Celebrate needs the number from before.
    const int32_t count = jokers.Count(Car().GTcategory());
    const auto car = jokers.ConsumeJokers(Car().Id());
    if (!car) return;
    // On to the next category that has some, or back to all cars.
    CategoryToNavigate = jokers.FindCategory();
    m_garage.CarToShow = car->Id();
    OnEnter();
    // Comes after OnEnter, whose Refresh shows or hides the joker panel. `car` is held here
    // because Car() may be another one by now.
    jokerPanel->Celebrate(*car, count);
}

} // namespace torvane
