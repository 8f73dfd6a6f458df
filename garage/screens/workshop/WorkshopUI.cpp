/*
 * Runs the workshop screen from the events and signals that reach it. Open decides between a
 * question to the player, a view he was sent to, a waiting car and the full list; ShowCars and
 * ShowPodium then fill m_cars, and SelectCar, Step and the actions work on the entry at
 * m_carSelectedIndex. Changes on the podium end in Refresh, which draws it anew from the garage,
 * the inventory and the model. m_categoryToNavigate decides joker mode, so it has to be set before
 * FindQuestion or CarsToShow is asked. Leave ends the visit and is harmless when there is none.
 */
#include "garage/screens/workshop/WorkshopUI.h"

#include "cards/screens/CardEvents.h"
#include "core/audio/SoundManager.h"
#include "core/events/EventService.h"
#include "core/kinds/LiveryId.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/scene/ComponentClass.h"
#include "garage/cars/CarResourcesLoader.h"
#include "garage/rules/CarShopCars.h"
#include "garage/rules/LiverySale.h"
#include "garage/screens/GaragePodium.h"
#include "garage/screens/PurchaseShow.h"
#include "garage/screens/ShownCar.h"
#include "hq/rules/FastTrackPopup.h"
#include "player/time/TimedJobs.h"
#include "shop/rules/ShopCatalogue.h"
#include "shop/rules/ShopEvents.h"
#include "social/rules/FriendPopups.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/home/TopPanelController.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(WorkshopUI)

namespace {

using Question = CarsDepartementController::Question;
using View = WorkshopViews::View;

TimedJobs& Jobs() { return System<TimedJobs>(); }

// Of those whose cars the player may have.
int32_t HighestCategory() { return System<LeagueMilestones>().GetMaxCarCategory() - 1; }

std::optional<TimedEvent> DeliveryOf(int32_t carId) {
    for (const TimedEvent& job : Jobs().GetTimedEvents(TimedEvent::kDelivery)) {
        if (job.ItemID == carId) return job;
    }
    return std::nullopt;
}

// What stands on the podium; none before the first car.
CarLiverySwapper* CarOnPodium() {
    const auto* podium = FindSystem<GaragePodium>();
    return podium ? podium->Car() : nullptr;
}

} // namespace

void WorkshopUI::OnCreated() {
    department->chosen.Add(*this, [this](const CarCardData& card) { ShowPodium({card.Car->Id(), card.IconID}); });
    views->carsWanted.Add(*this, [this] {
        AskForJokers(true);
        ShowCars(HighestCategory());
    });
    liveries->OnElementClicked.Add(*this, [this](const LiveryList::Element& icon) { TryLivery(icon.Data().id); });
    // A choice with a livery id other than 0 is a livery to try on; with 0 it is a car, whose id
    // then leads to the podium.
    strip->miniInventory->chosen.Add(*this, [this](const StripChoice& choice) {
        choice.livery ? TryLivery(choice.livery) : ShowPodium(choice.car->Id());
    });
    Jobs().changed.Add(*this, [this] { CheckDeliveries(); });
    System<TradingService>().changed.Add(*this, [this] { RefreshPodium(); });
}

void WorkshopUI::OnStarted() {
    EventService& events = System<EventService>();
    events.AddListener(*this, &WorkshopUI::Open);
    events.AddListener(*this, &WorkshopUI::Close<OnHQScenesLoaded>);
    events.AddListener(*this, &WorkshopUI::Close<OnBuildingTapped>);
    events.AddListener(*this, &WorkshopUI::Close<OnShopLoaded>);
    events.AddListener(*this, &WorkshopUI::Close<OnLeaderboardsLoaded>);
    events.AddListener(*this, &WorkshopUI::Close<OnReserveTapped>);
    events.AddListener(*this, &WorkshopUI::UpdateUI);
    events.AddListener(*this, &WorkshopUI::HearOffers<OnNewLiveryAcquired>);
    events.AddListener(*this, &WorkshopUI::HearOffers<OnLiveryWon>);
    events.AddListener(*this, &WorkshopUI::HearOffers<OnShopChanged>);
    events.AddListener(*this, &WorkshopUI::HearEquip);
    CheckDeliveries();
}

// Worked out anew at each call from joker mode and tutorial state, so it follows at once when
// either changes. Jokers win over the first car.
Question WorkshopUI::FindQuestion() const {
    if (IsJokerMode()) return Question::Joker;
    return m_player.User.TutoState == TutorialState::FIRST_CAR_CHOICE ? Question::FirstCar : Question::None;
}

ItemList WorkshopUI::CarsToShow() const {
    if (IsJokerMode()) return JokerBlueprints().GetCars(*m_categoryToNavigate);
    ItemList cars = CarShopCars().GetCars();
    // Who chooses his first car doesn't get lost among those that he may not have yet.
    std::erase_if(cars,
                  [this](const auto& car) { return m_garage.GetCarUnlockStatus(*car) == CarUnlockStatus::LOCKED; });
    return cars;
}

void WorkshopUI::Open(const OnCarTapped&) {
    m_isOpen = true;
    // It may still lie over the podium from which the player is sent elsewhere.
    strip->Object().SetActive(false);
    // What shop and friends have today.
    Forget(System<ShopCatalogue>().Load());
    Forget(System<TradingService>().GetTradableInfosAsync());
    const auto wish = views->TakeWish();
    const bool isForCars = wish.value_or(View::Cars) == View::Cars;
    // Comes before FindQuestion, which reads the category that this sets.
    AskForJokers(isForCars);
    // An open question beats every wish; a car waiting in CarToShow stays there for a later visit.
    if (FindQuestion() != Question::None) return ShowCars(HighestCategory());
    if (!isForCars) return views->Show(*wish);
    // Taken out as it is read, so the car is shown once.
    if (const auto car = std::exchange(m_garage.CarToShow, std::nullopt)) return ShowPodium(*car);
    if (!wish && WorkshopViews::HasNewDriver()) return views->ShowDrivers();
    ShowCars(HighestCategory());
}

// Only where he comes to his cars: whoever was sent elsewhere gets there.
void WorkshopUI::AskForJokers(bool isForCars) {
    // Cleared first, so that a category from an earlier visit can't keep joker mode on when none
    // is looked for. The question of the first car doesn't depend on isForCars and holds the stage
    // either way.
    m_categoryToNavigate.reset();
    if (isForCars && m_player.User.IsMainTutorialDone()) m_categoryToNavigate = JokerBlueprints().FindCategory();
    HoldForQuestion(FindQuestion() != Question::None);
}

// Opens the list at the category of the selected car, so one must have been selected before.
void WorkshopUI::ShowAllCars() { ShowCars(Car().GTcategory()); }

void WorkshopUI::ShowCars(int32_t inCategory) {
    const Question question = FindQuestion();
    m_cars = CarsToShow();
    department->Show(question, question == Question::None ? GetCarCards() : GetCarCards(m_cars), inCategory);
    views->Show(View::Cars);
}

void WorkshopUI::ShowPodium(const CarWish& wish) {
    m_cars = CarsToShow();
    views->Show(View::Podium);
    // The list may have changed since the last visit, so the place is looked up anew in it.
    // Direction 0 puts the car there without a slide. The livery comes afterwards, since
    // ShowLivery ignores one that belongs to another car.
    SelectCar(CarShopCars().ChooseCarToDisplay(m_cars, wish.car), 0);
    if (wish.livery) ShowLivery(*wish.livery);
}

void WorkshopUI::ShowLivery(int32_t liveryId) {
    CarLiverySwapper* model = CarOnPodium();
    if (!model || ShownLivery() == liveryId || CarOfLivery(liveryId) != Car().Id()) return;
    model->SwapLiveryById(liveryId);
    Refresh();
}

// Jokers that were not given away wait for the next time.
void WorkshopUI::Leave() {
    // Many events lead here, and the exchange lets only the first one after Open do the work.
    if (!std::exchange(m_isOpen, false)) return;
    m_categoryToNavigate.reset();
    m_question.reset();
    jokerPanel->CloseFx();
    strip->Hide();
    views->Show(View::Closed);
    if (auto* tabs = FindSystem<BottomPanelController>()) tabs->ShowBottomNavigation();
}

// Until he has answered, no tab leads away and nothing else comes.
void WorkshopUI::HoldForQuestion(bool isAsked) {
    constexpr float kAboveTabs = 204;
    constexpr float kWithoutTabs = 60;
    m_question = isAsked ? System<HomeStage>().Take() : nullptr;
    lower->position.y = isAsked ? kWithoutTabs : kAboveTabs;
    if (auto* bar = FindSystem<TopPanelController>()) bar->UpdateSimpleView(false, !isAsked, !isAsked);
    if (auto* tabs = FindSystem<BottomPanelController>()) {
        isAsked ? tabs->HideBottomNavigation() : tabs->ShowBottomNavigation();
    }
}

void WorkshopUI::Step(int direction) {
    const auto* podium = FindSystem<GaragePodium>();
    // Signed, so that a step back from place 0 gives -1 and is refused rather than wrapping round.
    // With 5 cars, a step on from place 4 gives 5 and is refused too. A step during a slide is
    // dropped.
    const ptrdiff_t place = static_cast<ptrdiff_t>(m_carSelectedIndex) + direction;
    if (place < 0 || place >= std::ssize(m_cars) || (podium && podium->IsSliding())) return;
    SelectCar(static_cast<size_t>(place), direction);
}

// `direction`: where it comes from, 0 for one that is simply there.
void WorkshopUI::SelectCar(size_t place, int direction) {
    m_carSelectedIndex = place;
    if (auto* podium = FindSystem<GaragePodium>()) {
        direction == 0 ? podium->ShowCar(Car().Id()) : podium->SlideTo(Car().Id(), direction);
        if (place + 1 < m_cars.size()) podium->Prepare(m_cars[place + 1]->Id());
        if (place > 0) podium->Prepare(m_cars[place - 1]->Id());
    }
    const int32_t shownCategory = Car().GTcategory();
    // m_shownCategory starts at -1, so the first car counts as another category. A slide sounds at
    // every step; a car that is simply there sounds only when its category differs from the last
    // one: going from category 1 to 3 does, staying in 3 is silent.
    const bool isAnother = std::exchange(m_shownCategory, shownCategory) != shownCategory;
    if (direction != 0 || isAnother) System<SoundManager>().PlaySound("Transition_02", direction != 0 ? 0.1f : 0.25f);
    CategoryTabs::PutOut(CarsDepartementController::kNewsKey, shownCategory);
    Refresh();
}

// The model comes first, since it may wear a livery that is only tried on. Without a model, the
// livery that the garage has for the car is used.
int32_t WorkshopUI::ShownLivery() const {
    const CarLiverySwapper* model = CarOnPodium();
    return model ? model->CurrentLivery() : m_garage.LiveryOf(Car().Id());
}

// Draws header, arrows and offers from the current state, so it can be called after any change to
// the car or its livery. It needs a selected car: m_cars must not be empty.
void WorkshopUI::Refresh() {
    // A car that he has begun to collect since then is shown by his own copy.
    if (const auto owned = m_player.Inventory.GetItemById(Car().Id())) m_cars[m_carSelectedIndex] = owned;
    const std::shared_ptr<Item>& car = m_cars[m_carSelectedIndex];
    firstCarHeader->DisplayStats(car, false);
    // In the same places, now with the parts that he has built in.
    header->DisplayStats(car, car == m_player.Inventory.GetEquippedCar(), ShownLivery());
    category->SetText(LocalizationHelpers::GetGRCategoryText(car->GTcategory()));
    leftButton->Object().SetActive(m_carSelectedIndex > 0);
    rightButton->Object().SetActive(m_carSelectedIndex + 1 < m_cars.size());
    const Question question = FindQuestion();
    // Who has no car yet is to see that there are several.
    const float size = question == Question::FirstCar ? 1.5f : 1;
    for (const auto& arrow : {leftButton, rightButton}) arrow->Object().SetLocalScale({size, size, 1});
    deliveryButton->SetActive(question != Question::Joker && DeliveryOf(car->Id()));
    tradeFlag->ShowFor(question == Question::None ? car->Id() : 0);
    toStrips->SetActive(question == Question::None);
    question == Question::Joker ? ShowJokers() : ShowOffers(question);
}

void WorkshopUI::ShowJokers() {
    status->SetJokerMode();
    liveryPrice->Show(m_garage.LiveryOf(Car().Id()));
    jokerPanel->Show(Car());
}

void WorkshopUI::ShowOffers(Question question) {
    const std::shared_ptr<Item>& car = m_cars[m_carSelectedIndex];
    jokerPanel->Hide();
    strip->ShowCar(car, ShownLivery());
    // In another livery of his he can take it anew.
    const CarUnlockStatus unlockStatus = m_garage.GetCarUnlockStatus(*car, ShownLivery());
    status->SetCarStatus(unlockStatus, car);
    // Blueprints are for the car, not for a livery that is got otherwise.
    if (NumberOfLivery(ShownLivery()) > 1) status->blueprintCount->SetActive(false);
    blueprints->Show(*car);
    liveries->ShowLiveries(*car, ShownLivery());
    // The first car comes as it is.
    liveryPrice->Show(question == Question::FirstCar ? m_garage.LiveryOf(car->Id()) : ShownLivery(),
                      unlockStatus == CarUnlockStatus::WAITING_UNLOCK);
    // Asked after Show, which gives the button its livery, and after SetCarStatus, so that the
    // offers are already set when they give way.
    if (liveryPrice->IsSelling()) status->offers->GiveWay();
}

void WorkshopUI::UpdateUI(const OnItemStateChanged& news) {
    if (news.item->ItemType() == InventoryItem::CAR) RefreshPodium();
}

// News can come while the workshop is closed or shows another view, and m_cars may then be empty.
// Refresh needs a selected car, so it runs only while the podium is shown.
void WorkshopUI::RefreshPodium() {
    if (views->IsShown(View::Podium)) Refresh();
}

void WorkshopUI::TryLivery(int32_t liveryId) {
    CarLiverySwapper* model = CarOnPodium();
    // A tap during a fade is dropped, so one fade ends before the next begins.
    if (!model || model->IsFading()) return;
    model->FadeToLivery(liveryId, CarLiverySwapper::kPreviewSeconds);
    m_garage.ApplyLivery(Car().Id(), liveryId);
    System<SoundManager>().PlaySound("Transition_02", 0.1f);
    Refresh();
}

void WorkshopUI::ShowBigBlueprint() {
    const std::shared_ptr<Item>& car = m_cars[m_carSelectedIndex];
    // The comparison is between pointers. It works because Refresh has put the player's own copy
    // into m_cars for a car that he has.
    const bool canEquip = m_garage.IsPurchased(car->Id()) && car != m_player.Inventory.GetEquippedCar();
    EventService::Raise(OnBigCardWanted{.item = car, .canEquip = canEquip});
}

void WorkshopUI::HearEquip(const OnEquipCardWanted& wish) {
    if (!wish.item || wish.item->ItemType() != InventoryItem::CAR) return;
    m_garage.Equip(wish.item->Id());
    PlayEngine(wish.item->Id());
}

// In the livery in which he sees it.
void WorkshopUI::EquipCar() {
    m_garage.Equip(Car().Id());
    m_garage.ApplyLivery(Car().Id(), ShownLivery());
    PlayEngine(Car().Id());
    ShowAllCars();
}

void WorkshopUI::OpenFastTrackPopup() {
    // The job is looked up again at the tap, since it may have ended after the button was drawn.
    const std::optional<TimedEvent> job = DeliveryOf(Car().Id());
    if (!job || !FindSystem<PopupController>()) return;
    const auto picture = CarResourcesLoader::GetSpriteById(CarSpriteType::SideView, Car().Id());
    System<PopupController>().Open(FastTracking{.job = job,
                                                .title = LocalizationHelpers::Localize("Popup.DeliveryTitle"),
                                                .text = LocalizationHelpers::Localize("Popup.DeliveryText"),
                                                .picture = picture});
}

// A car that has come is shown, and its job is done.
void WorkshopUI::CheckDeliveries() {
    // CarToShow is set even while the workshop is closed or a question is open, and Open takes it
    // later. If cars 7 and 9 are done in that order while it is closed, 9 overwrites 7 and is the
    // one shown. While it is open without a question, the value is used and cleared at once.
    for (const TimedEvent& job : Jobs().GetDoneEvents(TimedEvent::kDelivery)) {
        Jobs().ClearEvent(job);
        m_garage.CarToShow = job.ItemID;
        if (IsOpen() && FindQuestion() == Question::None) ShowPodium(*std::exchange(m_garage.CarToShow, std::nullopt));
    }
}

// It comes in the livery that was promised with it, unless he tries on another one of his.
void WorkshopUI::UnlockCar() {
    if (m_garage.GetCarUnlockStatus(Car()) != CarUnlockStatus::WAITING_UNLOCK) return;
    const int32_t id = Car().Id();
    // Shown and promised livery are both read before UnlockCar, so that unlocking can't disturb
    // the comparison. If the garage has livery 71 and the model wears 72, 72 is applied after the
    // unlock; if both are 71, nothing more is applied.
    const int32_t livery = ShownLivery();
    const bool triesAnother = livery != m_garage.LiveryOf(id);
    const auto car = m_garage.UnlockCar(id);
    if (triesAnother) m_garage.ApplyLivery(id, livery);
    PurchaseShow::Start(car);
}

void WorkshopUI::UnlockTutoCar() {
    if (m_garage.GetCarUnlockStatus(Car()) != CarUnlockStatus::FIRST_CAR_UNLOCK) return;
    // The save is asked for last, so that it comes after both the new car and the tutorial step.
    // The show gets the length of the celebration, which starts only if there is a podium.
    const auto car = m_garage.ObtainCar(Car().Id());
    m_player.IncrementTutorialStep();
    m_player.RequestSaveUser();
    if (auto* podium = FindSystem<GaragePodium>()) podium->Celebrate();
    PurchaseShow::Start(car, GaragePodium::kCelebrationSeconds);
}

void WorkshopUI::ConsumeAllJokers() {
    const JokerBlueprints jokers;
    if (jokers.CanTakeAll(Car())) ConsumeJokers(jokers.Count(Car().GTcategory()));
}

// A complete car comes home at once; there, jokers that are left ask again. Otherwise on to the next category that has
// some, or to the car that got them.
void WorkshopUI::ConsumeJokers(int32_t count) {
    if (!IsJokerMode()) return;
    JokerBlueprints jokers;
    // Without a car in return nothing here changes, and the question stays open.
    const auto car = jokers.ConsumeJokers(Car().Id(), count);
    if (!car) return;
    // Cleared before the branch that returns early, so joker mode is over when a complete car gets
    // its show. Otherwise FindCategory decides again: a category found keeps the mode on and its
    // cars are listed, none ends it.
    m_categoryToNavigate.reset();
    if (m_garage.GetCarUnlockStatus(*car) == CarUnlockStatus::WAITING_UNLOCK) {
        return PurchaseShow::Start(m_garage.UnlockCar(car->Id()));
    }
    m_categoryToNavigate = jokers.FindCategory();
    if (IsJokerMode()) {
        ShowCars(*m_categoryToNavigate);
    } else {
        HoldForQuestion(false);
        ShowPodium(car->Id());
    }
    // Comes after the views are set, because ShowPodium leads through Refresh to ShowOffers, which
    // hides the joker panel.
    jokerPanel->Celebrate(*car, count);
}

} // namespace torvane
