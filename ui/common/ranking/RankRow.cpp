/*
 * Fills a ranking's row from a team's data and raises an event when its compare button is tapped.
 * Show stores the player's id first, since IsOwn, ShowGround and the tap all read it.
 */
#include "ui/common/ranking/RankRow.h"

#include "core/config/Configuration.h"
#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"
#include "player/social/FriendsService.h"
#include "social/rules/SocialRequests.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(RankRow)

void RankRow::OnCreated() {
    // Id and picture are read at the tap, so one listener serves whichever team the row shows by
    // then.
    compareButton->AddListener(
        *this, [this] { EventService::Raise(OnTeamCompareWanted{.teamId = m_playerId, .picture = avatar->picture}); });
}

bool RankRow::IsOwn() const { return m_playerId == System<UserService>().User.PlayerId; }

void RankRow::Show(Team team) {
    m_playerId = std::move(team.playerId);
    const Configuration& look = System<Configuration>();
    const bool isOwn = IsOwn();
    // Where there is a background, ownBackground and rankBackground must be set too: ShowGround
    // uses them untested.
    if (background) ShowGround(look, isOwn, team.isRewarded);
    for (const auto& text : texts) text->color = isOwn ? ownTextColor : textColor;
    for (const auto& text : details) text->color = isOwn ? ownTextColor : detailColor;
    for (const auto& text : goldTexts) {
        // These labels belong in texts or details as well: the loops above take the gold back when
        // the row is filled for another team.
        if (team.isVip && !isOwn) text->color = vipColor;
    }
    avatar->picture = look.GetPlayerPicture(team.isVip);
    goldBorder->SetActive(team.isVip);
    flag->picture = FlagPicture(team.flag);
    teamName->SetText(std::move(team.name));
    compareButton->Object().SetActive(!isOwn);
}

void RankRow::ShowGround(const Configuration& look, bool isOwn, bool isRewarded) {
    const bool isFriend = System<FriendsService>().IsFriend(m_playerId);
    background->Object().SetActive(!isOwn);
    const Color& others = isRewarded ? look.topLeaderboardColor : look.baseLeaderboardColor;
    // Friendship outranks a reward: a rewarded friend still gets the friends' colour.
    background->color = isFriend ? look.friendLeaderboardColor : others;
    background->rightColor = isFriend ? look.friendLeaderboardRankColor : look.baseLeaderboardRankColor;
    ownBackground->Object().SetActive(isOwn);
    ownBackground->color = look.playerLeaderboardColor;
    ownBackground->rightColor = look.playerLeaderboardRankColor;
    rankBackground->SetActive(!isOwn);
}

} // namespace torvane
