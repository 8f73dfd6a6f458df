#include "events/screens/racing/RacingEventLeaderboardTab.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(RacingEventLeaderboardTab)

void RacingEventLeaderboardTab::OnCreated() {
    globalTab->changed.Add(*this, [this](bool) { ShowBoard(); });
}

void RacingEventLeaderboardTab::Show(const RacingEvents::RacingEvent& event) {
    m_eventId = event.Id;
    m_globalBoard = event.LeaderboardId;
    const Texts& texts = System<Texts>();
    const std::string league = texts.Get(Format("LeagueName.{0}", static_cast<int>(event.League) - 1));
    leagueTabText->SetText(LocalizationHelpers::InCapitals(texts.Get("LeagueName.All", league)));
    ShowBoard();
}

void RacingEventLeaderboardTab::ShowBoard() {
    ranking->SetBoard(globalTab->isOn ? m_globalBoard : "eventLeague." + m_eventId);
}

} // namespace torvane
