#include "garage/screens/workshop/CarStatusPanel.h"

#include "engine/scene/ComponentClass.h"
#include "garage/screens/UnlockLeague.h"

namespace torvane {

COMPONENT(CarStatusPanel)

namespace {

struct Part {
    Ref<SceneObject> CarStatusPanel::* object;
    // An x for each status that shows it, in their order from LOCKED to IAP_AVAILABLE, and for the choice of jokers.
    std::string_view shown;
};

constexpr std::array<Part, 11> kParts{{
    {&CarStatusPanel::header, ".xxxxx.xxx"},
    {&CarStatusPanel::firstCarPrefab, "x.....x..."},
    {&CarStatusPanel::liveryCanvas, ".xxxxx.x.."},
    {&CarStatusPanel::blueprintsPanel, ".xxxxx.xx."},
    // None can be gathered of a car that only the shop sells.
    {&CarStatusPanel::blueprintCount, ".xxxxx.x.."},
    {&CarStatusPanel::equipButton, "..x......."},
    {&CarStatusPanel::equippedLabel, "...x......"},
    {&CarStatusPanel::unlockCarParent, ".....x...."},
    {&CarStatusPanel::firstCarChoicePanel, "......x..."},
    {&CarStatusPanel::waitingCategoryUnlockParent, "....x....."},
    {&CarStatusPanel::lockedParent, "x........."},
}};

} // namespace

void CarStatusPanel::SetCarStatus(CarUnlockStatus status, const std::shared_ptr<Item>& car) {
    ShowParts(static_cast<size_t>(status));
    using enum CarUnlockStatus;
    const bool isGathered =
        status == GATHERING_BLUEPRINTS || status == BLUEPRINT_PURCHASE_TRIGGER || status == IAP_AVAILABLE;
    isGathered ? offers->Show(car, status) : offers->Hide();
    // The strip over the tabs has the liveries, too.
    if (offers->FillScreen()) liveryCanvas->SetActive(false);
    const bool isComplete = car->Count() >= car->CardThreshold;
    waitingText->SetKey(isComplete ? "CarShop.UnlockCategoryToUseCar" : "CarShop.WaitingCategory",
                        UnlockLeagueOf(car->GTcategory() - 1));
    lockedText->SetKey("CarShop.LockedCar", UnlockLeagueOf(car->GTcategory()));
}

void CarStatusPanel::SetJokerMode() {
    ShowParts(kJokerMode);
    offers->Hide();
}

void CarStatusPanel::ShowParts(size_t column) {
    for (const Part& part : kParts) (this->*part.object)->SetActive(part.shown[column] == 'x');
}

} // namespace torvane
