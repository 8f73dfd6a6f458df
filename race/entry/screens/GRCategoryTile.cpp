/*
 * Fills one category tile from its info. The status leads to three looks: locked, with the league
 * that opens it; available, with fee, reward and car; or open without a fitting car, with a dim
 * picture and a hint. Only the locked look makes the button dead.
 */
#include "race/entry/screens/GRCategoryTile.h"

#include "core/locale/LeagueName.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/scene/ComponentClass.h"
#include "garage/cars/CarResourcesLoader.h"
#include "player/progress/LeagueMilestones.h"
#include "race/entry/rules/RaceCar.h"
#include "ui/common/PriceText.h"

namespace torvane {

COMPONENT(GRCategoryTile, "Button")

void GRCategoryTile::Show(const GRCategoryInfo& info) {
    // Of a car that isn't of the category.
    constexpr float kDim = 0.35f;
    const std::string category = LocalizationHelpers::GetGRCategoryText(info.GRCategory);
    const bool isLocked = info.Status == PayToPlayStatus::LOCKED;
    panelAvailable->SetActive(!isLocked);
    panelLocked->SetActive(isLocked);
    Object().Get<Button>()->isInteractable = !isLocked;
    if (isLocked) {
        grLockedText->SetText(category);
        const auto league = System<LeagueMilestones>().UnlockLeagueOf(info.GRCategory);
        // When no league is found for the category, the text names LEAGUE_0.
        unlockedAtText->SetKey("RaceChoice.LockedCategory", LeagueName(league.value_or(LeagueType::LEAGUE_0)));
        return;
    }
    grText->SetText(category);
    entryText->SetKey("RaceChoice.EntryFee", LocalizationHelpers::GetNumberFormated(int64_t{info.EntryFee.Value}));
    rewardText->SetKey("RaceChoice.Victory", AmountText(info.Reward));
    // Counts on GetCarFor finding a car for an unlocked category, even if that car isn't of the
    // category itself. Locked ones have returned before this.
    const int livery = GetUsedLivery(GetCarFor(info.GRCategory)->Id());
    const bool hasCar = info.Status == PayToPlayStatus::AVAILABLE;
    noCarInCategory->Object().SetActive(!hasCar);
    noCarInCategory->SetKey("RaceSelection.CategoryRecommended", category);
    // Written in both cases, so that a tile filled again loses the 0.35 of an earlier call.
    carImage->color.a = hasCar ? 1 : kDim;
    carImage->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, livery);
}

} // namespace torvane
