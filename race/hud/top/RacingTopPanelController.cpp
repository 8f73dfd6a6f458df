/*
 * Keeps the lap counter and the duel of two teams up to date. The counter is looked at late in
 * each frame of the race, while the duel is redrawn on events: the start, a change of the shown
 * order and a new fastest lap. At the start the teams are introduced before they are shown,
 * because SetLeader needs to know by then which names get the subscription's colour.
 */
#include "race/hud/top/RacingTopPanelController.h"

#include "engine/base/FindIn.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"
#include "player/record/UserService.h"
#include "race/model/RaceTicket.h"

namespace torvane {

COMPONENT(RacingTopPanelController)

void RacingTopPanelController::OnCreated() {
    EventService& events = System<EventService>();
    events.AddListener(*this, &RacingTopPanelController::HearRaceStarted);
    events.AddListener(*this, &RacingTopPanelController::HearRanking);
    events.AddListener(*this, &RacingTopPanelController::HearCompleted);
    // Its point goes to another team while all keep their places.
    System<RaceModel>().OnFastestLap.Add(*this, [this](const BestLapData&) { ShowTeams(); });
}

void RacingTopPanelController::HearRaceStarted(const OnRaceStarted&) {
    // The counter only rises, so without this a new race would keep the last one's lap.
    m_shownLap = 0;
    lapParent->SetActive(true);
    IntroduceTeams();
    ShowTeams();
}

void RacingTopPanelController::IntroduceTeams() {
    const User& user = System<UserService>().User;
    m_isPlayerVip = user.IsVipSubscriptionActive();
    for (const RacePlayer& team : m_model.Participants) {
        // The player's flag comes from his user record, the rival's from the list of participants.
        if (team.Id == System<PlayerModel>().Id) playerBadge->SetLook(user.selectedFlag, team.LiveryItemID);
        if (team.Id != System<PlayerModel>().OpponentId) continue;
        rivalBadge->SetLook(team.Flag, team.LiveryItemID);
        m_isRivalVip = team.hasPurchasedVipSubsciption;
    }
}

// Of the faster car, and never more than the race has.
void RacingTopPanelController::OnLateFrame() {
    if (m_model.phase != RacingState::RACE) return;
    int current = 0;
    for (const int car : m_model.race.playerCars) {
        // A slot of -1 holds no car, and laps count from zero. Cars with 3 and 4 show lap 5; in a
        // race of 10 laps a car with 10 would make 11, which is cut to 10 below.
        if (car != -1) current = std::max(current, m_model.race.progress[car].currentLapNb + 1);
    }
    current = std::min(current, m_model.race.LapNb);
    if (current <= m_shownLap) return;
    // The first lap appears without a punch, as nothing was shown before it.
    if (m_shownLap > 0) PunchScale(lap->Object(), {0.25f, 0.25f, 0}, 0.5f, 2);
    m_shownLap = current;
    lap->SetText(Format("{0}/{1}", current, m_model.race.LapNb));
}

void RacingTopPanelController::ShowTeams() {
    const std::vector<TeamInfo> teams = m_model.RankTeams(m_model.shownOrder.Cars());
    const auto* player = FindIn(teams, true, &TeamInfo::isPlayer);
    const auto* rival = FindIn(teams, true, &TeamInfo::isRival);
    // Either pointer is null when no team matches, and past the return below both are used
    // unchecked.
    const bool isDuel = System<RaceTicket>().IsRanked() && player && rival;
    versus->SetActive(isDuel);
    if (!isDuel) return;
    playerName->SetText(player->Name);
    playerPoints->SetText(std::to_string(player->racePoints));
    rivalName->SetText(rival->Name);
    rivalPoints->SetText(std::to_string(rival->racePoints));
    // The smaller position is ahead. This comes before the badges are filled, since SetInfo copies
    // the colour that the name gets here.
    SetLeader(player->globalPosition < rival->globalPosition);
    playerBadge->SetInfo(*player);
    rivalBadge->SetInfo(*rival);
}

void RacingTopPanelController::SetLeader(bool isPlayer) {
    // Before the first call the optional is empty and equals neither value, so the colours are set
    // whoever leads. After that they change only with the lead.
    if (m_playerWasLeader == isPlayer) return;
    const Ref<Image>& leader = isPlayer ? playerBackground : rivalBackground;
    // Asks whether there was a leader before, not who it was: the first colouring has no punch,
    // each later change has one on the new leader.
    if (m_playerWasLeader) PunchScale(leader->Object(), {0.04f, 0.12f, 0}, 0.5f, 2);
    m_playerWasLeader = isPlayer;
    playerBackground->color = isPlayer ? playerColor : backgroundColor;
    playerBackground->rightColor = isPlayer ? playerRightColor : backgroundColor;
    rivalBackground->color = isPlayer ? backgroundColor : rivalColor;
    playerName->color = isPlayer ? leaderTextColor : textColor;
    playerPoints->color = isPlayer ? leaderTextColor : playerColor;
    rivalName->color = isPlayer ? textColor : leaderTextColor;
    rivalPoints->color = isPlayer ? rivalColor : leaderTextColor;
    if (m_isPlayerVip) playerName->style.bottomColor = isPlayer ? vipLeaderColor : vipColor;
    if (m_isRivalVip) rivalName->style.bottomColor = isPlayer ? vipColor : vipLeaderColor;
}

} // namespace torvane
