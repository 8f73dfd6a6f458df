/*
 * Brings the rows in line with new standings while touching as few as possible: surplus rows go
 * from the end, equal ones stay, and the others are set or added.
 */
#include "race/hud/StandingsList.h"

#include "engine/scene/ComponentClass.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(StandingsRow, "Rectangle")
COMPONENT(StandingsList, "Rectangle")

void StandingsRow::UpdateElement() {
    const Standing& standing = Data();
    place->SetText(std::to_string(standing.place));
    // The plain colour is set too, since a row that showed a player's car may be given another
    // standing.
    place->color = standing.isPlayers ? World::Current().System<Theme>().GetColor("onAccent") : Color();
    team->SetText(standing.team);
    team->color = place->color;
    flag->picture = FlagPicture(standing.flag);
    own->SetActive(standing.isPlayers);
}

void StandingsList::Show(const std::vector<Standing>& standings) {
    while (Count() > static_cast<int>(standings.size())) RemoveAt(Count() - 1);
    for (int i = 0; i < static_cast<int>(standings.size()); ++i) {
        const Standing& standing = standings[static_cast<size_t>(i)];
        // With 3 rows and 5 standings, 0 to 2 are compared, while 3 and 4 each meet the current
        // count and are added.
        if (i == Count()) {
            Add(standing);
        } else if (!((*this)[i] == standing)) {
            Set(i, standing);
        }
    }
}

} // namespace torvane
