#include "race/hud/standings/RaceRankingPanel.h"

#include "engine/scene/ComponentClass.h"
#include "race/hud/TireLook.h"

namespace torvane {

COMPONENT(RaceRankingEntryUIListElement, "Rectangle")
COMPONENT(RaceRankingPanel, "Rectangle")

void RaceRankingEntryUIListElement::UpdateElement() {
    const RaceRankingEntry& entry = Data();
    const bool isPlayers = entry.owner == RaceRankingEntry::Owner::Player;
    const bool isRivals = entry.owner == RaceRankingEntry::Owner::Rival;
    const TireLook look = TireLook::Of(entry.Tire);
    place->SetText(entry.Position);
    place->color = isPlayers ? ownTextColor : isRivals ? rivalColor : placeColor;
    driver->SetText(entry.DriverName);
    driver->color = isPlayers ? ownTextColor : isRivals ? rivalColor : textColor;
    tire->SetText(entry.Position == "RET" ? "" : look.letter);
    tire->color = isPlayers ? ownTextColor : look.color;
    own->SetActive(isPlayers);
}

void RaceRankingPanel::OnCreated() {
    BaseList::OnCreated();
    EventService& events = System<EventService>();
    events.AddListener(*this, &RaceRankingPanel::HearStarted);
    events.AddListener(*this, &RaceRankingPanel::HearOrder);
    events.AddListener(*this, &RaceRankingPanel::HearPitLane);
    events.AddListener(*this, &RaceRankingPanel::HearPitLaneExit);
    events.AddListener(*this, &RaceRankingPanel::HearPitStop);
}

void RaceRankingPanel::Show() {
    const RaceModel& model = System<RaceModel>();
    if (model.phase != RacingState::RACE) return;
    const std::vector<RaceRankingEntry> entries = TellStandings(model, System<SceneTransitionController>());
    for (int row = 0; row < static_cast<int>(entries.size()); ++row) {
        const RaceRankingEntry& entry = entries[static_cast<size_t>(row)];
        if (row == Count()) {
            Add(entry);
        } else if (!((*this)[row] == entry)) {
            Set(row, entry);
        }
    }
}

} // namespace torvane
