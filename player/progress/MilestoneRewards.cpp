/*
 * Turns the lists in a milestone's document into what it unlocks and what it pays, and records
 * claims in the player's document. Both forms of GenerateRewards first run GenerateCommon for the
 * shared part and then add what only levels or only leagues have. Card lists in the document
 * become ids, or the categories of those cards where the catalogue knows them.
 */
#include "player/progress/MilestoneRewards.h"

#include "engine/base/Contains.h"
#include "engine/base/EnumNames.h"
#include "engine/base/LetterCase.h"
#include "player/progress/CareerMemory.h"

namespace torvane {
namespace {

// Documents write 0 where they have no card.
template <class Entries>
std::vector<int32_t> IdsOf(const Entries& entries) {
    std::vector<int32_t> ids;
    for (const auto& entry : entries) {
        if (entry.itemId != 0) ids.push_back(entry.itemId);
    }
    return ids;
}

std::vector<int32_t> CategoriesOf(const std::vector<int32_t>& ids, const DatabaseService& catalogue) {
    std::vector<int32_t> categories;
    for (const int32_t id : ids) {
        // An id unknown to the catalogue is left out, so the result can be shorter than ids; equal
        // categories stay double.
        if (const auto card = catalogue.GetItemFromInternalDB(id)) categories.push_back(card->gTcategory);
    }
    return categories;
}

void GenerateCommon(NewMilestoneContent& milestone) {
    // Replaces unlocks and consumable as a whole, dropping whatever the document itself had there.
    // So this has to run before anything is added to them.
    milestone.unlocks = {.cardIDs = IdsOf(milestone.cards)};
    milestone.consumable = {.softCurrency = milestone.softCurrency, .hardCurrency = milestone.hardCurrency};
    for (const BundlesStruct& bundle : milestone.bundles) milestone.unlocks.bundles.push_back(bundle.BundleName);
    for (const BoostersStruct& booster : milestone.boosters) {
        milestone.consumable.boosters.push_back(booster.boosterName);
    }
}

} // namespace

void GenerateRewards(NewLevelMilestonesContent& milestone, const DatabaseService& catalogue) {
    GenerateCommon(milestone);
    NewProgressionUnlockContent& unlocks = milestone.unlocks;
    for (const BuildingStruct& building : milestone.buildings) {
        // "research" finds RESEARCH; a name without a building, such as "Castle", is skipped.
        const auto type = EnumFromName<BuildingType>(ToUpperCase(building.buildingName));
        if (type && *type != BuildingType::LASTENUM) unlocks.buildings.push_back(*type);
    }
    const std::vector<int32_t> blueprints = IdsOf(milestone.blueprints);
    unlocks.blueprintCategories = CategoriesOf(blueprints, catalogue);
    unlocks.dailyRaces = milestone.dailyRaces;
    unlocks.enduranceRaces = milestone.enduranceRaces;
    unlocks.fourtyEightHoursRace = milestone.fourtyEightHoursRace;
    unlocks.tradingFeature = milestone.tradingFeature;
    // Blueprints come first, then the cards: 1008 and 9 give {1008, 9}.
    milestone.consumable.cardIDs = blueprints;
    milestone.consumable.cardIDs.insert(milestone.consumable.cardIDs.end(), unlocks.cardIDs.begin(),
                                        unlocks.cardIDs.end());
}

void GenerateRewards(NewLeagueMilestonesContent& milestone, const DatabaseService& catalogue) {
    GenerateCommon(milestone);
    milestone.consumable.cardIDs = milestone.unlocks.cardIDs;
    milestone.consumable.jokerCategories = CategoriesOf(IdsOf(milestone.jokers), catalogue);
    milestone.unlocks.carCategories = milestone.carCategories;
    for (const TrackStruct& track : milestone.tracks) {
        if (!track.trackName.empty()) milestone.unlocks.tracks.push_back(track.trackName);
    }
}

void RecordClaim(UserService& player, NewMilestoneContent& milestone) {
    std::vector<std::string>& claimed = player.Part<CareerMemory>().ReachedMilestones;
    milestone.isClaimed = true;
    // A second claim must not write the id twice.
    if (!Contains(claimed, milestone.id)) claimed.push_back(milestone.id);
    player.RequestSaveUser();
}

} // namespace torvane
