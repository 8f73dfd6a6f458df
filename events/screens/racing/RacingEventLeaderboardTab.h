#pragma once
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "events/rules/RacingEvent.h"
#include "events/screens/racing/LeaderboardWidget.h"

namespace torvane {

// The event's ranking: among the teams of the player's league, or among all.
class RacingEventLeaderboardTab : public Component {
public:
    void Show(const RacingEvents::RacingEvent& event);

    void OnCreated() override;

    Ref<LeaderboardWidget> ranking;
    Ref<Toggle> leagueTab;
    Ref<Label> leagueTabText;
    Ref<Toggle> globalTab;
    MEMBERS(ranking, leagueTab, leagueTabText, globalTab)

private:
    void ShowBoard();

    std::string m_eventId;
    std::string m_globalBoard;
};

} // namespace torvane
