/*
 * Describes what a milestone brings as a picture, a kind and a name. `LookOf` picks the source: a
 * payment goes to `LookOfPayment`, which gathers its parts and joins their names, and an unlock
 * gives its first building or feature. The functions for leagues, divisions and the top build the
 * same three parts around a league's logo. Nothing is kept here between calls; pictures and texts
 * are asked for each time.
 */
#include "progression/screens/GiftLook.h"

#include "core/content/Currency.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/base/EnumNames.h"
#include "engine/scene/Resources.h"
#include "player/buildings/BuildingHelper.h"
#include "player/progress/LeagueUpService.h"
#include "ui/common/Pictures.h"
#include "ui/common/SpritePackerService.h"
#include "ui/common/popups/PriceText.h"

namespace torvane {

using LocalizationHelpers::GetNumberFormated;
using LocalizationHelpers::Localize;

namespace {

// Ties a flag of the unlocks to its text key and picture. The pointer to a member lets `LookOf`
// test the flags in a loop instead of one branch for each.
struct Feature {
    bool NewProgressionUnlockContent::* isUnlocked;
    const char* name;
    const char* picture;
};
// The order matters: of several unlocked features, the first in this list is the one shown.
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

// The text key takes the name up to its first underscore, so GOLD_2 would use the text for GOLD.
// Without an underscore `find` gives `npos` and the whole name stays.
GiftLook LookOfBooster(const std::string& booster) {
    return {BoosterPicture(booster), Localize("Progression.Pack"),
            Localize("Progression.Pack." + booster.substr(0, booster.find('_')))};
}

// Equal ones count together.
template <class Look>
void AddCounted(std::vector<GiftLook>& gifts, const std::vector<int32_t>& values, Look&& lookOf) {
    for (auto value = values.begin(); value != values.end(); ++value) {
        // Skips a value that occurred earlier, as its first place has counted it. The values 7, 9,
        // 7 give two entries: 7 with ×2, then 9.
        if (std::find(values.begin(), value, *value) != value) continue;
        gifts.push_back(lookOf(*value));
        const auto count = std::count(value, values.end(), *value);
        if (count > 1) gifts.back().name += " ×" + std::to_string(count);
    }
}

// The first thing gives picture and kind; all are named.
GiftLook LookOfPayment(const NewProgressionConsumableContent& reward) {
    std::vector<GiftLook> gifts;
    // Of several packs the first is the one shown.
    if (!reward.boosters.empty()) gifts.push_back(LookOfBooster(reward.boosters.front()));
    AddCounted(gifts, reward.cardIDs,
               [](int32_t id) { return GiftLook{CardPicture(id), "", Localize("Progression.NewCard")}; });
    AddCounted(gifts, reward.jokerCategories, [](int32_t category) {
        return GiftLook{System<Resources>().Load<Picture>("Pictures/Rewards/Blueprint"),
                        Localize("Progression.Blueprint"), Localize("CarCategory." + std::to_string(category))};
    });
    // True also when the reward is empty, which then shows as zero credits. When it is false with
    // no gifts, both currencies are above zero, so the push below happens and `gifts.front()` has
    // something to read.
    const bool isOneAmount = gifts.empty() && (reward.softCurrency <= 0 || reward.hardCurrency <= 0);
    // Cash goes before credits and gives the picture when both are paid.
    const Currency money =
        reward.softCurrency > 0 ? Currency::Cash(reward.softCurrency) : Currency::Credits(reward.hardCurrency);
    if (isOneAmount) return LookOfMoney(money);
    // One entry covers both currencies: the picture is that of `money`, while the name lists each
    // amount above zero.
    if (money.Value > 0) gifts.push_back({LookOfMoney(money).picture, "", AmountsOf(reward)});
    GiftLook all = gifts.front();
    for (size_t i = 1; i < gifts.size(); ++i) all.name += " + " + gifts[i].name;
    return all;
}

} // namespace

std::string AmountsOf(const NewProgressionConsumableContent& reward) {
    std::string text;
    for (const Currency& amount : {Currency::Cash(reward.softCurrency), Currency::Credits(reward.hardCurrency)}) {
        // The gap goes before a second amount, so a single one has no spaces around it.
        if (amount.Value > 0) text += (text.empty() ? "" : "   ") + AmountText(amount);
    }
    return text;
}

GiftLook LookOf(const NewMilestoneContent& milestone) {
    // A consumable milestone returns here, so its unlocks are never looked at.
    if (milestone.isConsumable) return LookOfPayment(milestone.consumable);
    const NewProgressionUnlockContent& unlocks = milestone.unlocks;
    // Buildings go before features, so a milestone with both shows the building.
    if (!unlocks.buildings.empty()) return LookOfBuilding(unlocks.buildings.front());
    for (const Feature& feature : kFeatures) {
        if (!(unlocks.*feature.isUnlocked)) continue;
        return {Load(feature.picture), Localize("Progression.New"),
                Localize("Progression." + std::string(feature.name))};
    }
    // Reached when the milestone unlocks neither a building nor one of `kFeatures`.
    return {Load("Pictures/Progress/CarAbove"), "", Localize("Progression.Start")};
}

GiftLook LookOfLeague(LeagueType league) {
    // LEAGUE_4 has the value 5, so its key is `LeagueName.4`.
    const std::string name = Localize("LeagueName." + std::to_string(static_cast<int>(league) - 1));
    return {LeagueLogo(league), Localize("Progression.League"), name};
}

GiftLook LookOfTop() {
    return {LeagueLogo(LeagueType::LEAGUE_0), Localize("Progression.Season"), Localize("Progression.Top")};
}

GiftLook LookOfDivision(const NewLeagueMilestonesContent& division) {
    // The number is worked out from the division's points, not read from its id.
    const int32_t number = System<LeagueUpService>().DivisionFromPoints(division.pointsValue);
    return {LeagueLogo(division.leagueType), Localize("Progression.Division"), std::to_string(number)};
}

} // namespace torvane
