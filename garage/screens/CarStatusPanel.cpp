/*
 * Switches the parts of the car shop on and off by what the car is to the player. A table holds
 * one row for each part and one column for each status, with a last column for the choice of
 * jokers. ShowParts applies a column, and the instant purchase is then laid over the result.
 */
#include "garage/screens/CarStatusPanel.h"

#include "core/config/DebugOptions.h"
#include "engine/base/LetterCase.h"
#include "engine/scene/ComponentClass.h"
#include "garage/rules/InstantPurchase.h"
#include "player/progress/LeagueMilestones.h"
#include "ui/common/popups/PriceText.h"

namespace torvane {

COMPONENT(CarStatusPanel)

namespace {

struct Part {
    Ref<SceneObject> CarStatusPanel::* object;
    // An x for each status that shows it, in their order from LOCKED to IAP_AVAILABLE, and for the choice of jokers.
    std::string_view shown;
};

// The first column is LOCKED: only firstCarPrefab and lockedParent have an x there. The last one,
// kJokerMode, leaves just the header. A new status needs a character at its place in each row, and
// kJokerMode has to move with it.
constexpr std::array<Part, 11> kParts{{
    {&CarStatusPanel::header, ".xxxxx.xxx"},
    {&CarStatusPanel::firstCarPrefab, "x.....x..."},
    {&CarStatusPanel::catSelect, ".xxxxx.xx."},
    {&CarStatusPanel::liveryCanvas, ".xxxxx.x.."},
    {&CarStatusPanel::blueprintsPanel, ".xxxxx.xx."},
    {&CarStatusPanel::buyOrRequestBlueprintsParent, ".x.....xx."},
    {&CarStatusPanel::completeBlueprintsParent, "..xx......"},
    {&CarStatusPanel::unlockCarParent, ".....x...."},
    {&CarStatusPanel::firstCarChoicePanel, "......x..."},
    {&CarStatusPanel::waitingCategoryUnlockParent, "....x....."},
    {&CarStatusPanel::lockedParent, "x........."},
}};

// That unlocks the category's races, by its name.
std::string LeagueOf(int32_t category) {
    // Empty for a category that no league unlocks.
    const auto league = System<LeagueMilestones>().UnlockLeagueOf(category);
    if (!league) return {};
    return ToUpperCase(System<Texts>().Get(Format("LeagueName.{0}", static_cast<int>(*league) - 1)));
}

} // namespace

void CarStatusPanel::SetCarStatus(CarUnlockStatus status, const Item& car) {
    ShowParts(static_cast<size_t>(status));
    const bool isOnSale =
        status == CarUnlockStatus::GATHERING_BLUEPRINTS && DebugOptions::Current().IsCarPurchaseCheatEnabled;
    // After ShowParts, because it hides a part that the table has just shown. The other way round
    // both would be visible.
    ShowInstantPurchase(isOnSale);
    if (isOnSale) SetPrice(*instantPurchaseCost, InstantPurchasePrice(car));
    // A waiting car names the league of the category below its own: for a car of category 3 that
    // of category 2, while lockedText names that of 3.
    waitingText->SetKey("CarShop.WaitingCategory", LeagueOf(car.GTcategory() - 1));
    lockedText->SetKey("CarShop.LockedCar", LeagueOf(car.GTcategory()));
}

void CarStatusPanel::SetJokerMode() {
    ShowParts(kJokerMode);
    ShowInstantPurchase(false);
}

void CarStatusPanel::ShowInstantPurchase(bool show) {
    developerModeBuyCarPanel->SetActive(show);
    if (show) buyOrRequestBlueprintsParent->SetActive(false);
}

void CarStatusPanel::ShowParts(size_t column) {
    // Sets each part, on or off, so nothing remains of the status shown before.
    for (const Part& part : kParts) (this->*part.object)->SetActive(part.shown[column] == 'x');
}

} // namespace torvane
