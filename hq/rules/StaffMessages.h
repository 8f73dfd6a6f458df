#pragma once
#include "cards/items/Item.h"
#include "core/kinds/BuildingType.h"
#include "hq/rules/CreationService.h"

namespace torvane {

enum class HqFacilitiesMessageCondition {
    NONE = 0,
    CASH_LIMIT_REACHED = 1,
    DAILY_INCOME_AVAILABLE = 2,
    RESEARCH_COMPLETED = 3,
    BUILDING_DONE = 4,
    DEPARTMENT_DONE = 5,
    PI_MAX_REACHED = 6,
    RESEARCH_AVAILABLE = 7
};

// Something that one of the player's staff has to say.
struct Message {
    std::string messageText;
    std::shared_ptr<Item> crewItem;
    float displayTime = 8;
    // What it is about. It leads there, or for a department into its building.
    BuildingType building = BuildingType::EMPTY;
    // The lowest comes first.
    int32_t priority = 0;
    HqFacilitiesMessageCondition condition = HqFacilitiesMessageCondition::NONE;
};

// What the staff points at in the headquarters, and for how long that is worth saying.
class StaffMessages {
public:
    // What there is to say to a player who comes to see his buildings.
    std::vector<Message> CheckNewMessages();
    Message CashLimitReached() const;
    Message ResearchCompleted() const;
    // Nobody says twice that a building is ready.
    void MarkSaid(const Message& message);

    // Whether it is still true.
    bool CheckCondition(const Message& message) const;

private:
    Message BuildingDone(BuildingType type) const;
    Message DailyIncomeAvailable() const;
    Message ResearchAvailable() const;
    std::optional<Message> PiMaxReached() const;
    std::optional<int32_t> CategoryAtItsEnd() const;
    // One of them by chance; a member of the staff who is always there speaks for an empty list.
    std::shared_ptr<Item> Speaker(const ItemList& cards) const;
    std::shared_ptr<Item> Marketer() const;

    CreationService& m_creation = System<CreationService>();
    UserService& m_player = System<UserService>();
    // The record that has been asked about the car.
    int m_checkedRecord = -1;
};

} // namespace torvane
