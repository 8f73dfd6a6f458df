/*
 * Points one ranking widget at the global board or the league's, again at each new event and each
 * change of the global toggle.
 */
#include "events/screens/racing/RacingEventLeaderboardTab.h"

#include "core/locale/LeagueName.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(RacingEventLeaderboardTab)

void RacingEventLeaderboardTab::OnCreated() {
    globalTab->changed.Add(*this, [this](bool) { ShowBoard(); });
}

void RacingEventLeaderboardTab::Show(const RacingEvents::RacingEvent& event) {
    m_eventId = event.Id;
    m_globalBoard = event.LeaderboardId;
    leagueTabText->SetKey("LeagueName.All", LeagueName(event.League));
    ShowBoard();
}

void RacingEventLeaderboardTab::ShowBoard() {
    // For the event "12" the league's board is "eventLeague.12".
    ranking->SetBoard(globalTab->isOn ? m_globalBoard : "eventLeague." + m_eventId);
}

} // namespace torvane
