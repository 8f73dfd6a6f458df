#include "race/entry/screens/DuelHeader.h"

#include "engine/scene/ComponentClass.h"
#include "player/record/UserService.h"
#include "race/entry/screens/EntryPictures.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(DuelHeader)

void DuelHeader::SetupVersusInfo(const RaceOutcome& race, const RaceGains& gains) {
    constexpr float kLosersAlpha = 0.5f;
    const User& user = System<UserService>().User;
    playerPicture->picture = PlayerFace();
    playerName->SetText(race.Player ? race.Player->Name : user.username);
    playerFlag->picture = FlagPicture(user.selectedFlag);
    if (user.IsVipSubscriptionActive()) playerName->style.bottomColor = vipColor;
    player->alpha = gains.isWon ? 1 : kLosersAlpha;
    Count(*playerPoints, gains.playerRacePoints);

    rival->Object().SetActive(race.Rival.has_value());
    if (!race.Rival) return;
    rivalPicture->picture = RivalFace();
    rivalName->SetText(race.Rival->Name);
    rivalFlag->picture = FlagPicture(race.Rival->Flag);
    if (race.Rival->hasPurchasedVipSubsciption) rivalName->style.bottomColor = vipColor;
    rival->alpha = gains.isWon ? kLosersAlpha : 1;
    Count(*rivalPoints, gains.rivalRacePoints);
}

void DuelHeader::Count(NumberIncreaseAnimation& points, int target) {
    points.TargetValue = target;
    points.StartRoutine(points.StartNumberIncreaseAnim(false));
}

} // namespace torvane
