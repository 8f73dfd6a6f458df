#pragma once
#include "core/events/EventService.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "race/hud/top/DuelRankingElement.h"
#include "race/model/RaceFlowEvents.h"
#include "race/model/RaceModel.h"

namespace torvane {

// The race's laps, and who leads the duel of the player and his rival.
class RacingTopPanelController : public Component {
public:
    void OnCreated() override;
    void OnLateFrame() override;

    Ref<SceneObject> lapParent;
    Ref<Label> lap;
    // Only shown in races against a rival.
    Ref<SceneObject> versus;
    Ref<Image> playerBackground;
    Ref<Label> playerName;
    Ref<Label> playerPoints;
    Ref<Image> rivalBackground;
    Ref<Label> rivalName;
    Ref<Label> rivalPoints;
    Ref<DuelRankingElement> playerBadge;
    Ref<DuelRankingElement> rivalBadge;
    // Of the team that leads, and of its texts.
    Color playerColor;
    Color playerRightColor;
    Color rivalColor;
    Color leaderTextColor;
    Color backgroundColor;
    Color textColor;
    // Lies on the names of players with a subscription.
    Color vipColor;
    Color vipLeaderColor;
    MEMBERS(lapParent, lap, versus, playerBackground, playerName, playerPoints, rivalBackground, rivalName, rivalPoints,
            playerBadge, rivalBadge, playerColor, playerRightColor, rivalColor, leaderTextColor, backgroundColor,
            textColor, vipColor, vipLeaderColor)

private:
    void HearRaceStarted(const OnRaceStarted&);
    void HearRanking(const OnShownOrderChanged&) { ShowTeams(); }
    void HearCompleted(const OnRaceCompleted&) { lapParent->SetActive(false); }
    // Of the duel, once the race has its teams.
    void IntroduceTeams();
    void ShowTeams();
    void SetLeader(bool isPlayer);

    const RaceModel& m_model = System<RaceModel>();
    std::optional<bool> m_playerWasLeader;
    bool m_isPlayerVip = false;
    bool m_isRivalVip = false;
    int m_shownLap = 0;
};

} // namespace torvane
