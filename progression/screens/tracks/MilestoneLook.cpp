/*
 * Turns milestones, leagues and divisions into a picture, a kind and a name, which the rows, the
 * goal and the headers of the track show. A milestone either pays rewards or unlocks things; for
 * unlocks, each thing gets its own look first, and these are then joined into one. Nothing is kept
 * between calls: texts and pictures are looked up each time.
 */
#include "progression/screens/tracks/MilestoneLook.h"

#include "core/locale/LeagueName.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Texts.h"
#include "engine/scene/Resources.h"
#include "player/buildings/BuildingHelper.h"
#include "player/progress/LeagueUpService.h"
#include "progression/rules/MilestoneClaims.h"
#include "ui/common/Pictures.h"
#include "ui/common/PriceText.h"

namespace torvane {

using LocalizationHelpers::Localize;

namespace {

// Ties a flag of the unlocks to its text key and picture, so that a new feature needs only a new
// entry in kFeatures.
struct Feature {
    bool NewProgressionUnlockContent::* isUnlocked;
    const char* name;
    const char* picture;
};
// The order counts: where a milestone unlocks several features and nothing else, the first one
// here gives the picture and the kind.
constexpr std::array kFeatures{
    Feature{&NewProgressionUnlockContent::dailyRaces, "DailyRaces", "Pictures/CarSideViews/Luccara_Vampa_A"},
    Feature{&NewProgressionUnlockContent::enduranceRaces, "EnduranceRaces", "Pictures/CarSideViews/Serac_Aiguille_A"},
    Feature{&NewProgressionUnlockContent::fourtyEightHoursRace, "FortyEightHours",
            "Pictures/CarSideViews/Eisenfeld_Donnerkeil_A"},
    Feature{&NewProgressionUnlockContent::tradingFeature, "BlueprintTrading", "Pictures/Rewards/Blueprint"}};

// Endurance races are known by their length, all others are new.
std::string KindOf(const Feature& feature) {
    constexpr int32_t kLaps = 9;
    const bool isEndurance = feature.isUnlocked == &NewProgressionUnlockContent::enduranceRaces;
    return isEndurance ? System<Texts>().Get("RaceChoice.LapsRaces", kLaps) : Localize("Progression.New");
}

std::shared_ptr<const Picture> Load(const std::string& path) { return System<Resources>().Load<Picture>(path); }

GiftLook LookOfBuilding(BuildingType building) {
    // The enum's name is part of both the picture's path and the text's key, so renaming a value
    // means renaming these too.
    const std::string name(EnumName(building));
    return {Load("Inventory/Buildings/" + name),
            Localize(BuildingHelper::IsParentBuilding(building) ? "Inventory.NEWBUILDING" : "Inventory.NEWDEPARTMENT"),
            Localize("BuildingName." + name)};
}

// Buildings come first, then blueprints, then features. LookOf takes picture and kind from the
// first look, so this order decides what a mixed milestone looks like.
std::vector<GiftLook> LooksOf(const NewProgressionUnlockContent& unlocks) {
    std::vector<GiftLook> looks;
    for (const BuildingType building : unlocks.buildings) {
        // It comes with its building.
        if (!BuildingHelper::IsFirstDepartment(building)) looks.push_back(LookOfBuilding(building));
    }
    for (const int32_t category : unlocks.blueprintCategories) {
        looks.push_back({Load("Pictures/Rewards/Blueprint"), Localize("Progression.Blueprint"),
                         LocalizationHelpers::GetGRCategoryText(category)});
    }
    for (const Feature& feature : kFeatures) {
        if (!(unlocks.*feature.isUnlocked)) continue;
        looks.push_back({Load(feature.picture), KindOf(feature), Localize("Progression." + std::string(feature.name))});
    }
    return looks;
}

} // namespace

// Leaves out whatever isn't money, so a reward without money gives an empty text. PaysMoney in the
// track relies on that.
std::string AmountsOf(const NewProgressionConsumableContent& reward) {
    std::string text;
    for (const Reward& part : RewardsOf(reward)) {
        if (part.kind == Reward::Kind::Money) text += (text.empty() ? "" : "   ") + AmountText(part.Amount());
    }
    return text;
}

GiftLook LookOf(const NewMilestoneContent& milestone) {
    if (milestone.isConsumable) return LookOf(RewardsOf(milestone.consumable));
    const std::vector<GiftLook> unlocked = LooksOf(milestone.unlocks);
    // A milestone that yields no look at all, such as one with nothing to unlock, gets the picture
    // and name of the start.
    if (unlocked.empty()) return {Load("Pictures/Progress/CarAbove"), "", Localize("Progression.Start")};
    GiftLook all = unlocked.front();
    // Only the names are joined: looks named "Garage" and "Trading" give "Garage + Trading" under
    // the picture and kind of the first.
    for (size_t i = 1; i < unlocked.size(); ++i) all.name += " + " + unlocked[i].name;
    return all;
}

GiftLook LookOfLeague(LeagueType league) {
    return {LeagueLogo(league), Localize("Progression.League"), LeagueName(league)};
}

GiftLook LookOfTop() {
    return {LeagueLogo(LeagueType::LEAGUE_0), Localize("Progression.Season"), Localize("Progression.Top")};
}

// The name is the bare number. Whoever needs words around it, as the goal and the collection do,
// puts it into "Progression.DivisionNumber".
GiftLook LookOfDivision(const NewLeagueMilestonesContent& division) {
    const int32_t number = System<LeagueUpService>().DivisionFromPoints(division.pointsValue);
    return {LeagueLogo(division.leagueType), Localize("Progression.Division"), std::to_string(number)};
}

} // namespace torvane
