#include "progression/screens/GiftLook.h"

#include "core/content/Currency.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/base/EnumNames.h"
#include "engine/scene/Resources.h"
#include "player/buildings/BuildingHelper.h"
#include "player/progress/LeagueUpService.h"
#include "ui/common/Pictures.h"
#include "ui/common/SpritePackerService.h"

namespace torvane {

using LocalizationHelpers::GetNumberFormated;
using LocalizationHelpers::Localize;

namespace {

struct Feature {
    bool NewProgressionUnlockContent::* isUnlocked;
    const char* name;
    const char* picture;
};
constexpr std::array kFeatures{
    Feature{&NewProgressionUnlockContent::dailyRaces, "DailyRaces", "Pictures/CarSideViews/Luccara_Vampa_A"},
    Feature{&NewProgressionUnlockContent::enduranceRaces, "EnduranceRaces", "Pictures/CarSideViews/Serac_Aiguille_A"},
    Feature{&NewProgressionUnlockContent::fourtyEightHoursRace, "FortyEightHours",
            "Pictures/CarSideViews/Eisenfeld_Donnerkeil_A"},
    Feature{&NewProgressionUnlockContent::tradingFeature, "BlueprintTrading", "Pictures/Rewards/Blueprint"}};

std::shared_ptr<const Picture> Load(const std::string& path) { return System<Resources>().Load<Picture>(path); }

GiftLook LookOfMoney(const Currency& amount) {
    const bool isCash = amount.CurrencyType == Currency::Type::Cash;
    return {SpritePackerService::GetSprite(isCash ? "Cash_large" : "Credit_large"),
            Localize(isCash ? "Inventory.CASH" : "Inventory.CREDITS"), GetNumberFormated(int64_t{amount.Value})};
}

GiftLook LookOfBuilding(BuildingType building) {
    const std::string name(EnumName(building));
    return {Load("Inventory/Buildings/" + name),
            Localize(BuildingHelper::IsParentBuilding(building) ? "Inventory.NEWBUILDING" : "Inventory.NEWDEPARTMENT"),
            Localize("BuildingName." + name)};
}

GiftLook LookOfPayment(const NewProgressionConsumableContent& reward) {
    if (!reward.boosters.empty()) {
        const std::string& booster = reward.boosters.front();
        return {BoosterPicture(booster), Localize("Progression.Pack"),
                Localize("Progression.Pack." + booster.substr(0, booster.find('_')))};
    }
    if (!reward.jokerCategories.empty()) {
        return {Load("Pictures/Rewards/Blueprint"), Localize("ItemSubCat.BLUE_PRINT"),
                Localize("CarCategory." + std::to_string(reward.jokerCategories.front()))};
    }
    if (!reward.cardIDs.empty()) return {CardPicture(reward.cardIDs.front()), "", Localize("Progression.NewCard")};
    return LookOfMoney(reward.softCurrency > 0 ? Currency::Cash(reward.softCurrency)
                                               : Currency::Credits(reward.hardCurrency));
}

} // namespace

GiftLook LookOf(const NewMilestoneContent& milestone) {
    if (milestone.isConsumable) return LookOfPayment(milestone.consumable);
    const NewProgressionUnlockContent& unlocks = milestone.unlocks;
    if (!unlocks.buildings.empty()) return LookOfBuilding(unlocks.buildings.front());
    for (const Feature& feature : kFeatures) {
        if (!(unlocks.*feature.isUnlocked)) continue;
        return {Load(feature.picture), Localize("Progression.New"),
                Localize("Progression." + std::string(feature.name))};
    }
    return {Load("Pictures/Progress/CarAbove"), "", Localize("Progression.Start")};
}

GiftLook LookOfLeague(LeagueType league) {
    const std::string name = Localize("LeagueName." + std::to_string(static_cast<int>(league) - 1));
    return {LeagueLogo(league), Localize("Progression.League"), name};
}

GiftLook LookOfTop() {
    return {LeagueLogo(LeagueType::LEAGUE_0), Localize("Progression.Season"), Localize("Progression.Top")};
}

GiftLook LookOfDivision(const NewLeagueMilestonesContent& division) {
    const int32_t number = System<LeagueUpService>().DivisionFromPoints(division.pointsValue);
    return {LeagueLogo(division.leagueType), Localize("Progression.Division"), std::to_string(number)};
}

} // namespace torvane
