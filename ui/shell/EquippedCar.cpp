/*
 * Shows the equipped car's name and side view, and draws them again only when the look changes.
 */
#include "ui/shell/EquippedCar.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Canvas.h"
#include "garage/cars/CarResourcesLoader.h"

namespace torvane {

COMPONENT(EquippedCar, "CanvasGroup")

void EquippedCar::OnFrame() {
    const std::shared_ptr<Item> car = m_player.Inventory.GetEquippedCar();
    const auto& liveries = m_player.User.usedLiveries;
    const auto livery = car ? liveries.find(car->Id()) : liveries.end();
    // Car 7 with an entry for livery 42 gives 42, without an entry 7, and no car gives 0, which
    // hides the group.
    const int32_t look = livery != liveries.end() ? livery->second : car ? car->Id() : 0;
    if (look == m_shown) return;
    m_shown = look;
    carName->SetText(car ? car->DisplayName() : "");
    Object().Get<CanvasGroup>()->Show(look != 0);
    if (look != 0) sideView->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::SideView, look);
}

} // namespace torvane
