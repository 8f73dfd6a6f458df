#include "onboarding/screens/HomeFacts.h"

#include "cards/rules/CardUpgrade.h"
#include "cards/screens/CardCanvasController.h"
#include "cards/screens/PackOpeningPanel.h"
#include "core/scenes/FaderManager.h"
#include "hq/rules/CardLists.h"
#include "hq/screens/building/BuildingUIController.h"
#include "hq/screens/place/BuildingVisit.h"
#include "player/cards/GarageMemory.h"
#include "player/money/EconomyService.h"

namespace torvane {
namespace {

using enum TutorialState;

// None while the player isn't in that building.
const BuildingUIController* FindScreen(BuildingType building) {
    const auto* visit = FindSystem<BuildingVisit>();
    if (!visit || visit->IsClosed() || BuildingHelper::GetParentBuilding(visit->Building()) != building) return nullptr;
    return World::Current().Find<BuildingUIController>();
}

// Whoever has just come in looks around first.
bool IsStillDark() { return System<FaderManager>().fader->color.a > 0; }

void ReadSlot(const DepartmentSlot& slot, StepFacts& facts) {
    const std::shared_ptr<Item> card = System<DepartmentSlots>().CardIn(slot);
    facts.isSlotFilled = card != nullptr;
    facts.hasCards = !CardLists::ForSlot(slot).empty();
    if (!card) return;
    const CardUpgrade upgrade(*card);
    facts.isUpgradable = upgrade.isPossible && System<EconomyService>().CanPay(upgrade.cost);
    // The new level has its moment on the big card.
    facts.isUpgraded = card->Level > 1;
    if (facts.isCardOpen) facts.isUpgradable |= std::exchange(facts.isUpgraded, false);
}

} // namespace

const DepartmentSlot* SlotOf(TutorialState step) {
    constexpr size_t kMarketer = 3;
    const auto find = [](BuildingType department, size_t place = 0) {
        return System<DepartmentSlots>().SlotsOf(department).at(place);
    };
    if (step == HQ_EQUIP_DRIVER2_EMPTYSLOT || step == HQ_EQUIP_DRIVER2_SWAP) return find(BuildingType::SECOND_DRIVER);
    if (step >= HQ_ENTER_FACTORY && step <= HQ_EXIT_FACTORY) return find(BuildingType::CHASSIS);
    if (step >= HQ_FINISH_DRIVER_CONSTRUCTION && step <= HQ_EXIT_DRIVER) return find(BuildingType::FIRST_DRIVER);
    if (step >= HQ_FINISH_MARKETING && step <= HQ_EQUIP_SPONSOR_END) return find(BuildingType::SPONSOR);
    if (step >= HQ_OPEN_MARKETING_INVENTORY && step <= HQ_EXIT_MARKETING) return find(BuildingType::SPONSOR, kMarketer);
    return nullptr;
}

StepFacts ReadHomeFacts(TutorialState step) {
    StepFacts facts;
    if (step >= WELCOME_PACK_DRIVERS && step <= CLOSE_WELCOME_PACK) {
        facts.isPackOpen = World::Current().Find<PackOpeningPanel>() != nullptr;
    }
    const UserService& player = System<UserService>();
    facts.hasCar = !player.Part<GarageMemory>().PurchasedCars.empty();
    const DepartmentSlot* const slot = SlotOf(step);
    if (!slot) return facts;
    facts.isBuilt = player.GetBuildingLevel(slot->building) > 0;
    const BuildingUIController* const screen = FindScreen(slot->building);
    if (!screen) return facts;
    const bool isEntering = step == HQ_ENTER_FACTORY || step == HQ_ENTER_DRIVER || step == HQ_ENTER_MARKETING;
    facts.isInside = !isEntering || !IsStillDark();
    facts.isChoosing = screen->swapper->IsActive();
    facts.isCardOpen = World::Current().Find<CardCanvasController>() != nullptr;
    ReadSlot(*slot, facts);
    return facts;
}

} // namespace torvane
