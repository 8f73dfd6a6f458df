/*
 * Writes a card's stat lines into the rows of a layout and hides the rows that are left over.
 * Names and gains are optional, but there has to be a value label for each row.
 */
#include "cards/screens/CardStats.h"

#include "cards/rules/StatLines.h"
#include "cards/screens/CardLook.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(CardStats, "Rectangle")

void CardStats::Show(const Item& card, bool withGains) {
    std::vector<StatLine> lines = StatLinesOf(card);
    // Surplus stats are logged and cut off, so the loops below stay within the rows.
    if (lines.size() > rows.size()) Log::Error("ERROR! ITEM HAS MORE STATS THAN AVAILABLE BARS!!");
    lines.resize(std::min(lines.size(), rows.size()));
    // Four stats A, B, C, D become A, C, B, D: B then stands beside A, and D beside C. Needs the
    // cut above to have been made.
    if (hasTwoColumns && lines.size() > 2) std::swap(lines[1], lines[2]);
    for (size_t i = 0; i < rows.size(); ++i) rows[i]->SetActive(i < lines.size());
    for (size_t i = 0; i < lines.size(); ++i) {
        statValues[i]->SetText(lines[i].value);
        if (isTinted) statValues[i]->color = CardLook::ColorOf(card);
        if (i < statNames.size()) statNames[i]->SetKey(lines[i].nameKey);
        if (i >= statBonusValues.size()) continue;
        const bool hasGain = withGains && !lines[i].gain.empty();
        statBonusValues[i]->Object().SetActive(hasGain);
        if (hasGain) statBonusValues[i]->SetText(lines[i].gain);
    }
}

} // namespace torvane
