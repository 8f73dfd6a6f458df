/*
 * Defines what a milestone carries and serves as the base of the league and level milestones.
 * Gifts can stand in two places: directly on the milestone, as currency amounts and lists of
 * one-member records, or nested in unlocks and consumable, as bare numbers and names. Nothing here
 * copies one into the other, so a reader has to know which place it means.
 */
#pragma once
#include "core/kinds/BuildingType.h"
#include "engine/base/Members.h"

#include <cstdint>
#include <string>
#include <vector>

namespace torvane {

struct BundlesStruct {
    std::string BundleName;
    MEMBERS(BundleName)
};

// Card 12 is cards[0].itemId == 12 in this form, but cardIDs[0] == 12 in the nested records.
struct CardsStruct {
    int32_t itemId = 0;
    MEMBERS(itemId)
};

struct BoostersStruct {
    std::string boosterName;
    MEMBERS(boosterName)
};

// Mostly ids and flags without amounts: an entry either stands in its list or doesn't.
struct NewProgressionUnlockContent {
    std::vector<BuildingType> buildings;
    std::vector<std::string> tracks;
    std::vector<int32_t> blueprintCategories;
    std::vector<int32_t> cardIDs;
    std::vector<std::string> bundles;
    std::vector<int32_t> carCategories;
    bool dailyRaces = false;
    bool enduranceRaces = false;
    bool fourtyEightHoursRace = false;
    bool tradingFeature = false;
    MEMBERS(buildings, tracks, blueprintCategories, cardIDs, bundles, carCategories, dailyRaces, enduranceRaces,
            fourtyEightHoursRace, tradingFeature)
};

struct NewProgressionConsumableContent {
    std::vector<std::string> boosters;
    // The unlocks record has a list of the same name; the two are independent.
    std::vector<int32_t> cardIDs;
    int32_t softCurrency = 0;
    int32_t hardCurrency = 0;
    int32_t tradetoken = 0;
    std::vector<int32_t> jokerCategories;
    MEMBERS(boosters, cardIDs, softCurrency, hardCurrency, tradetoken, jokerCategories)
};

// A step on the way up that unlocks and gives things.
struct NewMilestoneContent {
    std::string id;
    int32_t pointsValue = 0;
    // Not tied to the consumable member below, which exists whatever this flag says.
    bool isConsumable = false;
    std::vector<BundlesStruct> bundles;
    std::vector<BoostersStruct> boosters;
    std::vector<CardsStruct> cards;
    // Separate from consumable.softCurrency, as hardCurrency is from its namesake there.
    int32_t softCurrency = 0;
    int32_t hardCurrency = 0;
    bool isClaimed = false;
    std::string specialOfferID;
    int32_t offerDurationHours = 0;
    NewProgressionUnlockContent unlocks;
    NewProgressionConsumableContent consumable;
    std::string leaguePackId;
    bool fakeMilestone = false;
    MEMBERS(id, pointsValue, isConsumable, bundles, boosters, cards, softCurrency, hardCurrency, isClaimed,
            specialOfferID, offerDurationHours, unlocks, consumable, leaguePackId, fakeMilestone)
};

} // namespace torvane
