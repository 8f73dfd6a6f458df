/*
 * Plays the show for a newly gained car at home, from the fade to the rate popup. Start takes the
 * home stage and launches Play, which darkens the picture, switches to the home tab, starts the
 * timeline and fades back in. The end comes through the timeline's stopped signal, also when Skip
 * stops it, and StopAnimationBuyCar undoes what the show has set up. m_stage is held from Start to
 * that end and tells whether a show is running.
 */
#include "garage/screens/PurchaseShow.h"

#include "core/audio/SoundManager.h"
#include "core/events/EventService.h"
#include "engine/base/Contains.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"
#include "garage/rules/GarageManager.h"
#include "garage/screens/MainViewCarManager.h"
#include "garage/screens/ShownCar.h"
#include "player/cards/GarageMemory.h"
#include "player/record/UserService.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/popups/RateUsPopup.h"

namespace torvane {

COMPONENT(PurchaseShow)

void PurchaseShow::Start(const std::shared_ptr<Item>& car, float delay) {
    auto* show = FindSystem<PurchaseShow>();
    // A second start during a show is dropped, so its car is not shown afterwards.
    if (!show || show->m_stage) return;
    show->m_car = car;
    // Taken before the delay, so IsRunning is true from here on and not just once the picture
    // darkens.
    show->m_stage = System<HomeStage>().Take();
    show->touches->SetActive(true);
    show->LaunchSound();
    show->StartRoutine(show->Play(delay));
}

void PurchaseShow::StartForPromised(int32_t carId) {
    GarageManager& garage = System<GarageManager>();
    // First his, then seen: so it stands there in the livery that was promised with it.
    const auto car = garage.UnlockCar(carId);
    garage.CarToShow = carId;
    System<BottomPanelController>().OnWorkshopClicked(true);
    Start(car);
}

bool PurchaseShow::IsRunning() {
    const auto* show = FindSystem<PurchaseShow>();
    return show && show->m_stage;
}

void PurchaseShow::OnCreated() {
    playableDirector->stopped.Add(*this, [this](Timeline&) { StopAnimationBuyCar(); });
}

void PurchaseShow::OnStarted() { System<EventService>().AddListener(*this, &PurchaseShow::HearArrival); }

// Also for a player who left the game during the show.
void PurchaseShow::GoOnWithTutorial() const {
    auto& player = System<UserService>();
    if (player.User.TutoState == TutorialState::FIRST_CAR_OBTAINED) player.DelayedIncrementTutorialStep(0.5);
}

Routine PurchaseShow::Play(float delay) {
    constexpr float kFadeOutSeconds = 2;
    constexpr float kFadeInSeconds = 3;
    co_await Seconds(delay);
    // The tab and the stage change behind the full cover, where the player can't see them switch.
    co_await FadeTo(*fadeOut, 1, kFadeOutSeconds);
    // The cars at home are made when they can be seen.
    if (auto* tabs = FindSystem<BottomPanelController>()) tabs->OnHqClicked(true);
    ShowStage(true);
    carStats->DisplayStats(m_car, false);
    playableDirector->Play();
    co_await FadeTo(*fadeOut, 0, kFadeInSeconds);
    co_await Seconds(1);
    // This comes 4 seconds after the timeline starts, 3 for the fade and 1 of waiting. Until then
    // Skip does nothing.
    more->SetActive(true);
}

void PurchaseShow::ShowStage(bool show) {
    for (const auto& part : stage) part->SetActive(show);
    // The menu is the opposite of the stage: hidden while the show's parts are visible, and back
    // when they go.
    if (auto* menu = FindSystem<MainMenuController>()) menu->ShowAll(!show);
}

void PurchaseShow::Skip() {
    if (more->IsSelfActive()) playableDirector->Stop();
}

void PurchaseShow::LaunchSound() {
    if (m_car) PlayEngine(m_car->Id());
}

void PurchaseShow::PlayFanfare() { System<SoundManager>().PlaySound("NewCar", 0.4f); }

void PurchaseShow::OnFrame() {
    constexpr float kDegreesPerSecond = 150;
    // The wheels turn only while the timeline plays, at 60 frames a second by 2.5 degrees each.
    if (!playableDirector->IsPlaying()) return;
    if (auto* cars = FindSystem<MainViewCarManager>())
        cars->TurnWheels(kDegreesPerSecond * World::Current().clock.FrameTime());
}

// However the show has ended.
void PurchaseShow::StopAnimationBuyCar() {
    // Without a stage there is no show to end, so a further stop signal can't move the tutorial on
    // or open the popup twice.
    if (!m_stage) return;
    // Play may still be fading or waiting when the player skips, and would go on to show the
    // button again after it is hidden here.
    StopAllRoutines();
    KillTweens(*fadeOut);
    fadeOut->color.a = 0;
    more->SetActive(false);
    touches->SetActive(false);
    ShowStage(false);
    m_stage.reset();
    GoOnWithTutorial();
    const auto count = static_cast<int32_t>(System<UserService>().Part<GarageMemory>().PurchasedCars.size());
    // Asks just when the number of bought cars is one of those listed: with 3 and 6 in the list, a
    // fourth car brings no popup.
    if (Contains(nmbCarsObtainedRateUsPopUp, count)) {
        RateUsPopup::OpenRateUsPopUp();
    }
}

} // namespace torvane
