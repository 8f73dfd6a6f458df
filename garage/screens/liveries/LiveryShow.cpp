#include "garage/screens/liveries/LiveryShow.h"

#include "core/audio/SoundManager.h"
#include "core/events/EventService.h"
#include "core/kinds/LiveryId.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/view/Camera.h"
#include "garage/screens/GaragePodium.h"
#include "garage/screens/ShownCar.h"
#include "garage/screens/liveries/CarSelectionCamera.h"
#include "player/record/KnownCard.h"
#include "ui/common/home/MainMenuController.h"

namespace torvane {

COMPONENT(LiveryShow)

namespace {

// The car that he sees, turned once around; none when he sees another one.
CarLiverySwapper* TurnAround(int32_t carId) {
    auto* podium = FindSystem<GaragePodium>();
    if (podium && podium->IsActive() && podium->Car()) {
        if (CarOfLivery(podium->Car()->CurrentLivery()) != carId) return nullptr;
        podium->Celebrate();
        return podium->Car();
    }
    auto* garage = FindSystem<CarSelectionCamera>();
    if (!garage || !garage->IsActive() || !garage->ShowAllAround(carId)) return nullptr;
    return garage->cars->FindCar(carId);
}

} // namespace

void LiveryShow::OnCreated() {
    newLiveryAcquired->stopped.Add(*this, [this](Timeline&) { End(); });
}

void LiveryShow::OnStarted() { System<EventService>().AddListener(*this, &LiveryShow::HearLivery); }

// A car that isn't looked at simply wears it from now on.
void LiveryShow::HearLivery(const OnNewLiveryAcquired& news) {
    const int32_t carId = CarOfLivery(news.liveryId);
    CarLiverySwapper* car = SceneCamerasOff::IsHeld() ? nullptr : TurnAround(carId);
    if (!car) {
        const auto* garage = FindSystem<MainViewCarManager>();
        CarLiverySwapper* parked = garage ? garage->FindCar(carId) : nullptr;
        if (parked) Dress(*parked, carId);
        return;
    }
    // He has tried it on before he took it, so the car changes from what it wore until then.
    car->SwapLiveryById(news.wornBefore);
    car->FadeToLivery(news.liveryId, CarLiverySwapper::kPurchaseSeconds);
    const CarName name = NameOf(*FindKnownCard(carId), news.liveryId);
    make->SetText(name.make);
    model->SetText(name.model);
    m_hold = System<HomeStage>().Take();
    ShowStage(true);
    newLiveryAcquired->Play();
    System<SoundManager>().PlaySound("Rarity_Epic", 0.15f);
}

void LiveryShow::ShowStage(bool show) {
    stage->SetActive(show);
    if (auto* menu = FindSystem<MainMenuController>()) menu->ShowAll(!show);
}

void LiveryShow::End() {
    ShowStage(false);
    m_hold.reset();
}

} // namespace torvane
