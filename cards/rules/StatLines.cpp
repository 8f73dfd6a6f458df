/*
 * Builds the lines of text that describe a card's stats: name, value and gain at the next level.
 * StatLinesOf levels up a copy of the card and compares the two stat by stat; the helpers above it
 * choose sign, unit and text key. Stats per race point are multiplied by the most points that can
 * be earned, in the value as in the gain.
 */
#include "cards/rules/StatLines.h"

#include "cards/items/ItemLevelingService.h"
#include "cards/items/StatConstants.h"
#include "cards/items/StatOf.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "player/time/RacePointTables.h"

namespace torvane {
namespace {

constexpr std::string_view kPerRacePoint = "DOLLARS_PER_RACE_POINT";
// What a sponsor wants for his objective's income: that many cars, at least at that place.
constexpr std::string_view kObjectiveCars = "OBJECTIVE_DRIVER";
constexpr std::string_view kObjectivePlace = "OBJECTIVE_POSITION";

bool IsPerRacePoint(const CharacterStats& stat) { return EqualsIgnoringCase(stat.name, kPerRacePoint); }
// The crew takes so much off the time of a stop.
bool IsTakenOff(const CharacterStats& stat) { return EqualsIgnoringCase(stat.name, "Pit_Stop_Time"); }

// A sponsor pays for what both cars can earn at best.
int32_t BestRacePoints() { return MostRacePoints(false); }

// A stat without a constant only causes a warning, and its number stands without a unit.
std::string UnitOf(const CharacterStats& stat) {
    const auto* constant = System<StatConstants>().Find(stat.name);
    if (constant) return constant->unit;
    Log::Warning("Careful; there is no cardScale set for stat: " + stat.name);
    return {};
}

std::string_view SignOf(const Item& card, const CharacterStats& stat) {
    if (IsPerRacePoint(stat)) return "";
    if (IsTakenOff(stat)) return "-";
    const bool isBonus = stat.name.find("multiplier") != std::string::npos;
    return isBonus || (card.ItemType() == InventoryItem::RACING_CREW && stat.value >= 0) ? "+" : "";
}

std::string ValueText(const Item& card, const CharacterStats& stat) {
    // The fraction goes before the multiplication: 2.9 for each of 10 points makes 20, not 29.
    const int32_t value = static_cast<int32_t>(stat.value) * (IsPerRacePoint(stat) ? BestRacePoints() : 1);
    const std::string sign(SignOf(card, stat));
    const std::string number = LocalizationHelpers::GetNumberFormated(value);
    const std::string unit = UnitOf(stat);
    if (unit.empty()) return sign + number;
    const std::string smallUnit = "<size=70%>" + unit + "</size>";
    return sign + (IsUnitFirst(unit) ? smallUnit + number : number + smallUnit);
}

std::string GainText(const CharacterStats& stat, float nextValue) {
    // Cut toward zero, so a gain of less than one gives no text.
    const auto gain = static_cast<int32_t>(nextValue - stat.value);
    if (gain == 0) return {};
    std::string text;
    // A pit stop stat that grows takes more time off, so its gain has the minus.
    if (gain > 0) text = IsTakenOff(stat) ? "-" : "+";
    return text + LocalizationHelpers::GetNumberFormated(gain * (IsPerRacePoint(stat) ? BestRacePoints() : 1));
}

std::string NameKey(const Item& card, const std::string& stat) {
    if (stat != "OBJECTIVE_INCOME") return "ItemStat." + stat;
    return Format("ItemStat.SponsorObj_{0}_{1}", StatOf(card, kObjectiveCars), StatOf(card, kObjectivePlace));
}

} // namespace

std::vector<StatLine> StatLinesOf(const Item& card) {
    Item next = card;
    ++next.Level;
    System<ItemLevelingService>().AssignLevelStats(next);

    std::vector<StatLine> lines;
    // Counts down, so the lines come in the reverse order of the stats: three stats are visited as
    // 2, 1, 0, and without stats there is no line.
    for (size_t i = card.ItemStats.size(); i-- > 0;) {
        const CharacterStats& stat = card.ItemStats[i];
        const std::string name = ToUpperCase(stat.name);
        if (name == "PIMAX" || name == kObjectiveCars || name == kObjectivePlace) continue;
        // At the highest level the gain is 0 and its text empty. Below it both cards must have the
        // same stats in the same order.
        const float nextValue = card.IsMaxLevel() ? stat.value : next.ItemStats[i].value;
        lines.push_back({NameKey(card, name), ValueText(card, stat), GainText(stat, nextValue)});
    }
    return lines;
}

// Also true for an empty unit, but ValueText has returned by then.
bool IsUnitFirst(const std::string& unit) { return System<Texts>().Get("Generic.Percent").starts_with(unit); }

} // namespace torvane
