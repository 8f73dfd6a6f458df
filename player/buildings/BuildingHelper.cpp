/*
 * Answers how the headquarters are divided, mostly from one table with a row per type. The lookups
 * share PlaceOf, while GetDepartments has its own lists, which must agree with the table.
 * ConvertBuildingLevels stands apart: it spreads an older, shorter list of levels over today's
 * types, ready for BuildingLevels.
 */
#include "player/buildings/BuildingHelper.h"

#include "engine/base/EnumNames.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"

#include <algorithm>

namespace torvane {
namespace {

using enum BuildingType;

// The rows give these fields by position, so their order matters. {FACTORY, 2, 8} means model
// index 2 and slots 8 to 11 of the factory's list, at four slots per department. A row with only a
// parent is a building that names itself.
struct Place {
    BuildingType parent = EMPTY;
    int departmentIndex = 0;
    // A multiple of kSlotsPerDepartment.
    size_t firstSlot = 0;
    bool isFirstDepartment = false;
};

// By type.
constexpr std::array<Place, BuildingHelper::kTypeCount> kPlaces{{
    {},                            // EMPTY
    {FACTORY},                     // FACTORY
    {DRIVER},                      // DRIVER
    {RACING_CREW},                 // RACING_CREW
    {MARKETING},                   // MARKETING
    {RESEARCH, 1, 4},              // RECYCLING
    {HUMAN_RESOURCES},             // HUMAN_RESOURCES
    {FACTORY, 0, 0, true},         // CHASSIS
    {FACTORY, 2, 8},               // AERODYNAMICS
    {FACTORY, 1, 4},               // ENGINE
    {RESEARCH},                    // RESEARCH
    {DRIVER, 0, 0, true},          // FIRST_DRIVER
    {DRIVER, 0, 4, true},          // SECOND_DRIVER
    {DRIVER, 1, 8},                // TRAINING
    {MARKETING, 0, 0, true},       // SPONSOR
    {MARKETING, 1, 4},             // MERCHANDISING
    {RACING_CREW, 0, 0, true},     // PITLANE_CREW
    {RACING_CREW, 1, 4},           // RACE_INTEL
    {RESEARCH, 0, 0, true},        // RESEARCH_TEAM
    {HUMAN_RESOURCES, 0, 0, true}, // RECRUITMENT
    {HUMAN_RESOURCES, 1, 4},       // STAFF
    {},                            // LASTENUM
}};

// The type's number is the row, so the rows must keep the order of the enum. A number beyond the
// table gets the row of EMPTY.
const Place& PlaceOf(BuildingType type) {
    const auto index = static_cast<size_t>(type);
    return kPlaces[index < kPlaces.size() ? index : 0];
}

} // namespace

BuildingType BuildingHelper::GetParentBuilding(BuildingType department) {
    const BuildingType parent = PlaceOf(department).parent;
    // EMPTY and LASTENUM have rows without a parent and end here, as does a number outside the
    // table.
    if (parent == EMPTY) {
        Log::Error(Format("This building ({0}) has no parent. It probably shouldn't exist", EnumName(department)));
    }
    return parent;
}

// The departments come in the order of their first slots: CHASSIS 0, ENGINE 4, AERODYNAMICS 8.
// HUMAN_RESOURCES has departments in the table but falls to the default here.
std::vector<BuildingType> BuildingHelper::GetDepartments(BuildingType building) {
    switch (building) {
        case FACTORY: return {CHASSIS, ENGINE, AERODYNAMICS};
        case DRIVER: return {FIRST_DRIVER, SECOND_DRIVER, TRAINING};
        case RACING_CREW: return {PITLANE_CREW, RACE_INTEL};
        case MARKETING: return {SPONSOR, MERCHANDISING};
        case RESEARCH: return {RESEARCH_TEAM, RECYCLING};
        default: Log::Error("this is not a parent building"); return {};
    }
}

bool BuildingHelper::IsFirstDepartment(BuildingType type) { return PlaceOf(type).isFirstDepartment; }
int BuildingHelper::DepartmentIndex(BuildingType type) { return PlaceOf(type).departmentIndex; }
size_t BuildingHelper::FirstSlotOf(BuildingType department) { return PlaceOf(department).firstSlot; }

std::vector<int32_t> BuildingHelper::ConvertBuildingLevels(std::span<const int32_t> oldLevels) {
    // An older list may be shorter; what it lacks counts as 0.
    const auto levelOf = [&](BuildingType type) {
        const auto index = static_cast<size_t>(type);
        return index < oldLevels.size() ? oldLevels[index] : 0;
    };
    // Full length and all 0, so types that aren't set below, such as TRAINING or RECYCLING, start
    // unbuilt.
    std::vector<int32_t> levels(kTypeCount);
    const auto set = [&](BuildingType type, BuildingType from) { levels[static_cast<size_t>(type)] = levelOf(from); };
    for (const BuildingType type : {FACTORY, DRIVER, RACING_CREW, MARKETING, CHASSIS, AERODYNAMICS, ENGINE, RESEARCH}) {
        set(type, type);
    }
    // Departments without an old level of their own take that of their building. MARKETING at 1
    // gives SPONSOR and MERCHANDISING 1 each, though only SPONSOR is a first department.
    for (const BuildingType type : {FIRST_DRIVER, SECOND_DRIVER}) set(type, DRIVER);
    for (const BuildingType type : {SPONSOR, MERCHANDISING}) set(type, MARKETING);
    for (const BuildingType type : {PITLANE_CREW, RACE_INTEL}) set(type, RACING_CREW);
    set(RESEARCH_TEAM, RESEARCH);
    return levels;
}

} // namespace torvane
