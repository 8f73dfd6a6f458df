/*
 * Works out which marks the headquarters buildings get and remembers what has been noted. Of
 * gathers, for one building, the waiting income, finished laboratory jobs, new cards, slots that a
 * spare card could fill or improve, and used cards that can be upgraded now; Shown picks one mark
 * from them. NoteWhatWaits goes through kBuildings, replaces the lists in HeadquartersMemory and
 * tells whether something new has turned up since the last call.
 */
#include "hq/rules/BuildingBadges.h"

#include "cards/items/FakeCardLevel.h"
#include "engine/base/Contains.h"
#include "engine/base/EnumNames.h"
#include "engine/base/FindIn.h"
#include "engine/platform/Settings.h"
#include "hq/rules/DailyIncome.h"
#include "hq/rules/HeadquartersMemory.h"
#include "hq/rules/LaboratoryJobs.h"
#include "player/buildings/ItemToBuildingMapper.h"
#include "player/money/EconomyService.h"

namespace torvane {
namespace {

constexpr std::array kBuildings{BuildingType::RACING_CREW, BuildingType::FACTORY, BuildingType::DRIVER,
                                BuildingType::MARKETING, BuildingType::RESEARCH};

const DepartmentSlots& Slots() { return System<DepartmentSlots>(); }

ItemList CardsOf(InventoryGroup group, bool isUsed) {
    return System<UserService>().Inventory.Where([=](const Item& card) {
        return card.IsUsed == isUsed && card.ItemType() != InventoryItem::CAR &&
               ItemToBuildingMapper::ItemToInventoryMapped(card.ItemSubCategory()) == group;
    });
}

bool CanUpgradeNow(const Item& card) {
    const Currency cost = System<ItemLevelingService>().Cost(card);
    return card.IsUpgradable() && card.IsUsable && System<EconomyService>().CanPay(cost);
}

// For an empty slot any spare card that it takes is enough. Against a card with a fake level of 4,
// another 4 isn't enough but a 5 is. The address is kept, so the slot has to outlive the badges.
void CheckSlot(const DepartmentSlot& slot, const ItemList& spare, BuildingBadges& badges) {
    if (!Slots().IsOpen(slot) || LaboratoryJobs::IsClosed(slot.department)) return;
    const auto card = Slots().CardIn(slot);
    const bool hasBetter = std::ranges::any_of(spare, [&](const auto& other) {
        return Slots().Takes(slot, *other) && (!card || GetFakeLevel(*other) > GetFakeLevel(*card));
    });
    if (hasBetter) (card ? badges.slotsToImprove : badges.slotsToFill).push_back(&slot);
}

// What the record has of it now, and whether that holds something that it didn't hold before.
template <class T>
bool Replace(std::vector<T>& noted, std::vector<T> now) {
    // Order and losses don't count: from {3, 5} to {5} is nothing new, to {5, 8} is, because of 8.
    // The comparison needs the old list, so it comes before the move.
    const bool isNew = std::ranges::any_of(now, [&](const T& entry) { return !Contains(noted, entry); });
    noted = std::move(now);
    return isNew;
}

} // namespace

// The first match wins, so this order is the rank of the marks: a building with income and a card
// to upgrade shows Income.
BuildingBadges::Badge BuildingBadges::Shown() const {
    if (hasIncome) return Badge::Income;
    if (hasFind) return Badge::Find;
    if (hasRecycled) return Badge::Recycled;
    if (hasNewCard) return Badge::New;
    if (!slotsToFill.empty() || !slotsToImprove.empty()) return Badge::Replace;
    return cardsToUpgrade.empty() ? Badge::None : Badge::Upgrade;
}

BuildingBadges BuildingBadges::Of(BuildingType building) {
    BuildingBadges badges;
    const auto isReady = [&](const char* job) {
        return building == BuildingType::RESEARCH &&
               LaboratoryJobs::StateOf(LaboratoryJobs::Find(job)) == LaboratoryJobs::State::Over;
    };
    badges.hasIncome = building == BuildingType::MARKETING && System<DailyIncome>().Waiting();
    badges.hasFind = isReady(TimedEvent::kResearch);
    badges.hasRecycled = isReady(TimedEvent::kRecycling);
    badges.hasNewCard = System<UserService>().User.IsMainTutorialDone() &&
                        System<Settings>().GetInt(std::string(EnumName(building)) + "hasNewCard") == 1;
    ItemList spare;
    for (const InventoryGroup group : ItemToBuildingMapper::BuildingToInventoryGroupMapped(building)) {
        std::ranges::copy(CardsOf(group, false), std::back_inserter(spare));
        const ItemList used = CardsOf(group, true);
        // One card is enough for the mark, so the list gets at most one from each group.
        const auto* raisable = FindWhere(used, [](const auto& card) { return CanUpgradeNow(*card); });
        if (raisable) badges.cardsToUpgrade.push_back(*raisable);
    }
    for (const DepartmentSlot* slot : Slots().SlotsOf(building)) {
        if (!slot->IsForRecycling()) CheckSlot(*slot, spare, badges);
    }
    return badges;
}

bool NoteWhatWaits() {
    HeadquartersMemory& memory = System<UserService>().Part<HeadquartersMemory>();
    std::vector<std::string> toFill;
    std::vector<int32_t> beaten;
    std::vector<int32_t> toUpgrade;
    for (const BuildingType building : kBuildings) {
        const BuildingBadges badges = BuildingBadges::Of(building);
        for (const DepartmentSlot* slot : badges.slotsToFill) {
            toFill.push_back(std::string(EnumName(building)) + std::to_string(slot->number));
        }
        // CardIn finds a card here, as CheckSlot puts only filled slots into slotsToImprove.
        for (const DepartmentSlot* slot : badges.slotsToImprove) beaten.push_back(Slots().CardIn(*slot)->Id());
        for (const auto& card : badges.cardsToUpgrade) toUpgrade.push_back(card->Id());
    }
    // All three lists are replaced before any answer is read; joined by || the first hit would
    // leave the others out of date. Called twice with nothing changed, this gives false the second
    // time unless UnseenBuildings has entries.
    const std::array isNew{Replace(memory.SlotToEquip, std::move(toFill)),
                           Replace(memory.BetterCards, std::move(beaten)),
                           Replace(memory.CardsToUpgrade, std::move(toUpgrade))};
    return Contains(isNew, true) || !memory.UnseenBuildings.empty();
}

} // namespace torvane
