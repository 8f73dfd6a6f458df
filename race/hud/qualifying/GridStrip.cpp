/*
 * Lists the cars of the race in one line by their index, with the player's and the rival's
 * coloured. Show builds the list anew each time.
 */
#include "race/hud/qualifying/GridStrip.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(GridStripElement, "Rectangle")
COMPONENT(GridStrip, "Rectangle")

void GridStripElement::UpdateElement() {
    const RaceRankingEntry& entry = Data();
    place->SetText(std::to_string(entry.CarIndex + 1));
    driver->SetText(entry.DriverName);
    // Other cars keep the colours the element came with.
    if (entry.owner == RaceRankingEntry::Owner::Others) return;
    background->color = entry.owner == RaceRankingEntry::Owner::Player ? playerColor : rivalColor;
    place->color = driver->color = markedTextColor;
}

// A car's index is its place there.
void GridStrip::Show() {
    std::vector<RaceRankingEntry> grid = TellStandings(System<RaceModel>(), System<RaceTicket>());
    // The standings may come in another order.
    std::ranges::sort(grid, {}, &RaceRankingEntry::CarIndex);
    Clear();
    for (RaceRankingEntry& entry : grid) Add(std::move(entry));
}

} // namespace torvane
