/*
 * Fills rows of stats, each with a label for a difference beside it. Show hides all those labels,
 * so Compare and ShowGains call it first and then turn on the ones they need; without that,
 * differences of an earlier driver would stay. There must be at least as many difference labels as
 * stat rows.
 */
#include "garage/screens/departments/DriverStats.h"

#include "cards/rules/StatLines.h"
#include "engine/base/Format.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(DriverStats, "Rectangle")

void DriverStats::Show(const Item& driver) {
    for (size_t i = 0; i < stats.size(); ++i) {
        const bool isThere = i < driver.ItemStats.size();
        stats[i]->Object().SetActive(isThere);
        if (isThere) stats[i]->SetStat(driver.ItemStats[i].name, driver.ItemStats[i].value);
        differences[i]->Object().SetActive(false);
    }
}

void DriverStats::Compare(const Item& driver, const Item& other) {
    Show(driver);
    const size_t count = std::min({stats.size(), driver.ItemStats.size(), other.ItemStats.size()});
    for (size_t i = 0; i < count; ++i) {
        // A candidate's 62 against 58 gives 4, with a plus and the better colour; 55 gives -3.
        // Equal values show nothing.
        const float difference = other.ItemStats[i].value - driver.ItemStats[i].value;
        differences[i]->Object().SetActive(difference != 0);
        differences[i]->SetText((difference > 0 ? "+" : "") + ToText(difference));
        differences[i]->color = difference > 0 ? betterValueColor : worseValueColor;
    }
}

void DriverStats::ShowGains(const Item& driver) {
    Show(driver);
    std::vector<StatLine> lines = StatLinesOf(driver);
    // They begin with the catalogue's last stat.
    std::ranges::reverse(lines);
    for (size_t i = 0; i < std::min(lines.size(), differences.size()); ++i) {
        differences[i]->Object().SetActive(!lines[i].gain.empty());
        differences[i]->SetText(lines[i].gain);
    }
}

} // namespace torvane
