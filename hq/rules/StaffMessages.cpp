/*
 * Gathers what the staff has to say about finished buildings, research, daily income and a car at
 * its limit, and judges later whether a message still holds. CheckNewMessages makes candidates
 * with their speakers and lets CheckCondition drop those that are not true. The record number kept
 * in m_checkedRecord limits the other kinds to the first check of a record, while finished
 * buildings are asked from CreationService at each check until they are seen or MarkSaid has
 * marked them. Conditions are read afresh from the services, so a message can be kept for a while
 * and tested again.
 */
#include "hq/rules/StaffMessages.h"

#include "cards/items/DatabaseService.h"
#include "engine/base/Contains.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Texts.h"
#include "hq/rules/DailyIncome.h"
#include "hq/rules/DepartmentStats.h"
#include "hq/rules/LaboratoryJobs.h"
#include "hq/rules/Research.h"
#include "player/buildings/ItemToBuildingMapper.h"
#include "player/money/Sponsorship.h"

namespace torvane {
namespace {

const Texts& AllTexts() { return System<Texts>(); }

// Looks the job up at each call, so a research started or collected meanwhile changes the answer
// for a message made earlier.
LaboratoryJobs::State JobState() { return LaboratoryJobs::StateOf(LaboratoryJobs::Find(TimedEvent::kResearch)); }

} // namespace

// The list keeps the order of the pushes: daily income, buildings, research and at last the car.
// On a record that was checked before, only the buildings are left.
std::vector<Message> StaffMessages::CheckNewMessages() {
    // m_checkedRecord begins at -1 and takes the current number here. With record 3, the first
    // call compares -1 with 3 and is a first check; the next compares 3 with 3 and is not.
    const bool isFirstCheck = std::exchange(m_checkedRecord, m_player.RecordNumber()) != m_player.RecordNumber();
    std::vector<Message> messages;
    if (isFirstCheck) messages.push_back(DailyIncomeAvailable());
    for (const BuildingType type : m_creation.Unseen()) messages.push_back(BuildingDone(type));
    if (isFirstCheck) {
        messages.push_back(ResearchCompleted());
        messages.push_back(ResearchAvailable());
    }
    // Both research messages were pushed without a look at the job. One needs the state Over and
    // the other None, so at most one of them survives.
    std::erase_if(messages, [this](const Message& message) { return !CheckCondition(message); });
    if (auto message = isFirstCheck ? PiMaxReached() : std::nullopt) messages.push_back(std::move(*message));
    return messages;
}

// Only finished constructions need a mark, because CheckNewMessages asks for them every time; the
// record number holds back the rest.
void StaffMessages::MarkSaid(const Message& message) {
    using enum HqFacilitiesMessageCondition;
    if (message.condition == BUILDING_DONE || message.condition == DEPARTMENT_DONE)
        m_creation.MarkTold(message.building);
}

bool StaffMessages::CheckCondition(const Message& message) const {
    using enum HqFacilitiesMessageCondition;
    // Until the main tutorial is done nothing counts as true, not even a message with the
    // condition NONE.
    if (!m_player.User.IsMainTutorialDone()) return false;
    switch (message.condition) {
        case NONE: return true;
        case DAILY_INCOME_AVAILABLE: return System<DailyIncome>().Waiting().has_value();
        case RESEARCH_COMPLETED: return JobState() == LaboratoryJobs::State::Over;
        case RESEARCH_AVAILABLE: return JobState() == LaboratoryJobs::State::None && !Research::Researchers().empty();
        case CASH_LIMIT_REACHED: return System<Sponsorship>().GetEarnableAmount() < 1;
        case BUILDING_DONE:
        case DEPARTMENT_DONE: {
            // The building must still be unseen: a message made earlier turns false once the
            // player has looked at it.
            const std::vector<BuildingType>& unseen = m_creation.Unseen();
            return Contains(unseen, message.building);
        }
        case PI_MAX_REACHED: return CategoryAtItsEnd().has_value();
        default: return false;
    }
}

// Card 3010 is read from the card database and not from the inventory, so the player need not own
// it.
std::shared_ptr<Item> StaffMessages::Speaker(const ItemList& cards) const {
    constexpr int32_t kAlwaysThere = 3010;
    if (!cards.empty()) return World::Current().random.Pick(cards);
    return System<DatabaseService>().GetItemFromDB(kAlwaysThere);
}

// Any human card of the player whose group belongs to the building may speak; the filter does not
// ask whether it sits in a slot.
Message StaffMessages::BuildingDone(BuildingType type) const {
    const bool isBuilding = BuildingHelper::IsParentBuilding(type);
    const std::vector<InventoryGroup> groups = ItemToBuildingMapper::BuildingToInventoryGroupMapped(type);
    const ItemList staff = m_player.Inventory.Where([&](const Item& card) {
        const InventoryGroup group = ItemToBuildingMapper::ItemToInventoryMapped(card.ItemSubCategory());
        return card.IsHuman() && Contains(groups, group);
    });
    const std::string name = AllTexts().Get("BuildingName." + std::string(EnumName(type)));
    return {.messageText = AllTexts().Get(
                isBuilding ? "HqFacilitiesMessage.BuildingDone" : "HqFacilitiesMessage.DepartmentDone", name),
            .crewItem = Speaker(staff),
            .building = type,
            .condition = isBuilding ? HqFacilitiesMessageCondition::BUILDING_DONE
                                    : HqFacilitiesMessageCondition::DEPARTMENT_DONE};
}

// The category of the best car that has only just been unlocked, when the car in use can't get any better with parts.
std::optional<int32_t> StaffMessages::CategoryAtItsEnd() const {
    // Compared with the best car's category: at 3 the check below fails and no next category is
    // announced.
    constexpr int32_t kLastToLeave = 2;
    const ItemList cars = m_player.Inventory.Where([](const Item& card) {
        return card.ItemType() == InventoryItem::CAR && card.ItemSubCategory() != Subcategory::DEFAULT &&
               card.Level == 2;
    });
    const auto best = std::ranges::max_element(cars, {}, &Item::GTcategory);
    const auto used = m_player.Inventory.GetEquippedCar();
    // Has to come before best is dereferenced, as the list may hold no car of level 2.
    if (best == cars.end() || !used) return std::nullopt;
    const int32_t category = (*best)->GTcategory();
    // With category 1 in use and a level 2 car of category 2 in the inventory, 1 >= 2 fails: the
    // player already has something better to change to.
    const bool isAtEnd = category <= kLastToLeave && used->GTcategory() >= category &&
                         DepartmentStats::Of(BuildingType::FACTORY).IsAtCeiling();
    return isAtEnd ? std::optional(used->GTcategory()) : std::nullopt;
}

// The text names the category in use and the one after it, so 1 gives the names of 1 and 2. One of
// the equipped heads of chassis, aero and engine speaks.
std::optional<Message> StaffMessages::PiMaxReached() const {
    const std::optional<int32_t> category = CategoryAtItsEnd();
    if (!category) return std::nullopt;
    ItemList heads;
    for (const auto& [type, head] : {std::pair{InventoryItem::CHASSIS, Subcategory::HEAD_OF_CHASSIS},
                                     {InventoryItem::AERO, Subcategory::HEAD_OF_AERO},
                                     {InventoryItem::ENGINE, Subcategory::HEAD_OF_ENGINE}}) {
        std::ranges::copy(m_player.Inventory.GetEquipedItemsByType(type, head), std::back_inserter(heads));
    }
    const auto nameOf = [](int32_t number) { return AllTexts().Get("CarCategory." + std::to_string(number)); };
    return Message{
        .messageText = AllTexts().Get("HqFacilitiesMessage.PiMaxReached", nameOf(*category), nameOf(*category + 1)),
        .crewItem = Speaker(heads),
        .building = BuildingType::FACTORY,
        .condition = HqFacilitiesMessageCondition::PI_MAX_REACHED};
}

// Business developers go first and marketing developers stand in for them; if both lists are
// empty, Speaker falls back on its fixed card.
std::shared_ptr<Item> StaffMessages::Marketer() const {
    const auto marketers = [&](Subcategory subcategory) {
        return m_player.Inventory.GetEquipedItemsByType(InventoryItem::MARKETING, subcategory);
    };
    const ItemList developers = marketers(Subcategory::BUSINESS_DEVELOPER);
    return Speaker(developers.empty() ? marketers(Subcategory::MARKETING_DEVELOPER) : developers);
}

// CheckNewMessages does not collect this one. Whoever asks for it can test it with CheckCondition,
// which wants less than 1 left to earn.
Message StaffMessages::CashLimitReached() const {
    return {.messageText = AllTexts().Get("HqFacilitiesMessage.CashLimitReached"),
            .crewItem = Marketer(),
            .building = BuildingType::MARKETING,
            .condition = HqFacilitiesMessageCondition::CASH_LIMIT_REACHED};
}

Message StaffMessages::DailyIncomeAvailable() const {
    return {.messageText = AllTexts().Get("HqFacilitiesMessage.DailyIncomeAvailable"),
            .crewItem = Marketer(),
            .building = BuildingType::MARKETING,
            .condition = HqFacilitiesMessageCondition::DAILY_INCOME_AVAILABLE};
}

// Researchers keep their places until the finds are collected, so one of those who did the work
// can speak.
Message StaffMessages::ResearchCompleted() const {
    return {.messageText = AllTexts().Get("HqFacilitiesMessage.ResearchCompleted"),
            .crewItem = Speaker(m_player.Inventory.GetEquipedItemsByType(InventoryItem::RESEARCH)),
            .building = BuildingType::RESEARCH,
            .condition = HqFacilitiesMessageCondition::RESEARCH_COMPLETED};
}

// Without a job there may be nobody in a place, so the speaker comes from all who could work
// there.
Message StaffMessages::ResearchAvailable() const {
    return {.messageText = AllTexts().Get("HqFacilitiesMessage.ResearchAvailable"),
            .crewItem = Speaker(Research::Researchers()),
            .building = BuildingType::RESEARCH,
            .condition = HqFacilitiesMessageCondition::RESEARCH_AVAILABLE};
}

} // namespace torvane
