#pragma once
#include "core/kinds/LeagueType.h"

#include <cstdint>
#include <string>
#include <string_view>

namespace torvane {

// Texts that many screens write, as the player's language has them.
namespace LocalizationHelpers {

// "12,000" in English.
std::string GetNumberFormated(int64_t value);
std::string GetNumberFormated(float value, std::string_view format);
// "Rookie 3".
std::string GetDivisionFullName(LeagueType league, int division);
// "GT4", "GT3", "GT2", "GTE" and "HYP"; empty for any other category.
std::string GetGRCategoryText(int category);
// The rarity that the content writes as this number, by its name; those that don't exist count as common.
std::string GetRarity(int rarity);
// For a name that stands out of a sentence by its capitals. Whole labels have a font for that.
std::string InCapitals(std::string_view text);
// The text of a key.
std::string Localize(std::string_view key);

} // namespace LocalizationHelpers

} // namespace torvane
