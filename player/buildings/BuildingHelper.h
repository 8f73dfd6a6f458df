#pragma once
#include "core/kinds/BuildingType.h"

#include <array>
#include <cstdint>
#include <span>
#include <vector>

namespace torvane {

// How the headquarters are divided: buildings, and their departments with four slots each.
namespace BuildingHelper {

inline constexpr size_t kTypeCount = static_cast<size_t>(BuildingType::LASTENUM) + 1;
inline constexpr size_t kSlotsPerDepartment = 4;

// All buildings and departments in the order in which they are placed and listed.
inline constexpr std::array<BuildingType, 20> kAll{
    BuildingType::FACTORY,    BuildingType::CHASSIS,         BuildingType::FIRST_DRIVER,  BuildingType::SECOND_DRIVER,
    BuildingType::MARKETING,  BuildingType::SPONSOR,         BuildingType::RACING_CREW,   BuildingType::PITLANE_CREW,
    BuildingType::ENGINE,     BuildingType::TRAINING,        BuildingType::AERODYNAMICS,  BuildingType::MERCHANDISING,
    BuildingType::RACE_INTEL, BuildingType::RESEARCH,        BuildingType::RESEARCH_TEAM, BuildingType::RECYCLING,
    BuildingType::DRIVER,     BuildingType::HUMAN_RESOURCES, BuildingType::RECRUITMENT,   BuildingType::STAFF};

// A building is its own parent. EMPTY, with an error in the log, for what stands nowhere.
BuildingType GetParentBuilding(BuildingType department);
inline bool IsParentBuilding(BuildingType type) { return GetParentBuilding(type) == type; }
// Of the five buildings that stand in the headquarters; none, with an error in the log, of anything else.
std::vector<BuildingType> GetDepartments(BuildingType building);
// Built together with its building, never on its own.
bool IsFirstDepartment(BuildingType type);
// Chooses the building's model, together with its level.
int DepartmentIndex(BuildingType type);
// Where the department's slots begin in the building's list.
size_t FirstSlotOf(BuildingType department);

// Levels that were stored when there were fewer departments.
std::vector<int32_t> ConvertBuildingLevels(std::span<const int32_t> oldLevels);

} // namespace BuildingHelper

} // namespace torvane
