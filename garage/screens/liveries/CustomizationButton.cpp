/*
 * Keeps a button over the first car anchor of the garage, with the name and side picture of the
 * equipped car. OnFrame checks at short intervals whether it is needed and what it shows, while
 * OnLateFrame places it. A tap starts the navigation mode of CarSelectionCamera.
 */
#include "garage/screens/liveries/CustomizationButton.h"

#include "engine/base/LetterCase.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Canvas.h"
#include "garage/cars/CarResourcesLoader.h"
#include "garage/screens/PurchaseShow.h"
#include "garage/screens/liveries/CarSelectionCamera.h"
#include "player/cards/GarageMemory.h"
#include "ui/common/home/IdleCameraPathing.h"
#include "ui/common/widgets/BillboardFX.h"

namespace torvane {

COMPONENT(CustomizationButton, "CanvasGroup", "BillboardFX")

void CustomizationButton::OnFrame() {
    constexpr float kPause = 0.2f;
    m_nextUpdate -= World::Current().clock.FrameTime();
    // The countdown starts at 0, so the first frame updates at once. With frames of 0.016 s the
    // next update comes on the 13th frame after it, at -0.008.
    if (m_nextUpdate > 0) return;
    m_nextUpdate = kPause;
    Object().Get<CanvasGroup>()->Show(IsNeeded());
    ShowCar();
}

void CustomizationButton::OnLateFrame() {
    constexpr Vector3 kOverItsRoof{0, 2.1f, 0};
    const auto* garage = FindSystem<CarSelectionCamera>();
    if (!garage || !garage->IsActive()) return;
    const Vector3 car = garage->cars->carAnchors.front()->WorldPose().position;
    Object().Get<BillboardFX>()->HangOver(car + kOverItsRoof);
}

bool CustomizationButton::IsNeeded() const {
    const auto* garage = FindSystem<CarSelectionCamera>();
    return m_player.User.IsMainTutorialDone() && m_player.Part<GarageMemory>().PurchasedCars.size() > 1 && garage &&
           garage->IsActive() && !garage->NavMode() && !PurchaseShow::IsRunning() && !IdleCameraPathing::IsPlaying();
}

void CustomizationButton::ShowCar() {
    const auto car = m_player.Inventory.GetEquippedCar();
    const int32_t livery = car ? System<GarageManager>().LiveryOf(car->Id()) : 0;
    // Text and picture are set only when the livery differs from the last one. Without a car the
    // exchange isn't reached, and m_shown keeps its value.
    if (!car || std::exchange(m_shown, livery) == livery) return;
    carName->SetText(ToUpperCase(car->DisplayName()));
    sideView->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::SideView, livery);
}

void CustomizationButton::OpenCustomization() {
    if (auto* garage = FindSystem<CarSelectionCamera>()) garage->OpenNavigationMode();
}

} // namespace torvane
