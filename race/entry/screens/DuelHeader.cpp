/*
 * Fills both sides of the duel from the race's outcome and gains, and sets up the button that asks
 * for a comparison of the teams. Without a rival his side is hidden and the rest of his data is
 * left alone. Whether the player has won decides which side is dim and how large the compare
 * button is.
 */
#include "race/entry/screens/DuelHeader.h"

#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"
#include "player/record/UserService.h"
#include "race/entry/screens/EntryPictures.h"
#include "race/model/RaceTicket.h"
#include "social/rules/SocialRequests.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(DuelHeader)

namespace {

// The livery item goes first, then the first car, and -1 says that there is neither. With a
// LiveryItemID of 0 and a first CarId of 12 the result is 12.
int CarOf(const RacePlayer& team) {
    if (team.LiveryItemID != 0) return team.LiveryItemID;
    return team.Cars.empty() ? -1 : team.Cars.front().CarId;
}

} // namespace

void DuelHeader::SetupVersusInfo(const RaceOutcome& race, const RaceGains& gains) {
    constexpr float kLosersAlpha = 0.5f;
    const User& user = System<UserService>().User;
    playerPicture->picture = PlayerFace();
    // The outcome may lack the player's team; then the name comes from his user record.
    playerName->SetText(race.Player ? race.Player->Name : user.username);
    playerFlag->picture = FlagPicture(user.selectedFlag);
    playerGoldBorder->SetActive(user.IsVipSubscriptionActive());
    if (user.IsVipSubscriptionActive()) playerName->style.bottomColor = vipColor;
    player->alpha = gains.isWon ? 1 : kLosersAlpha;
    Count(*playerPoints, gains.playerRacePoints);

    rival->Object().SetActive(race.Rival.has_value());
    // Stands before the early return, so that the compare button is hidden too when there is no
    // rival.
    ShowCompare(race, gains.isWon);
    if (!race.Rival) return;
    const bool isRivalVip = race.Rival->hasPurchasedVipSubsciption;
    rivalPicture->picture = RivalFace(isRivalVip);
    rivalGoldBorder->SetActive(isRivalVip);
    rivalName->SetText(race.Rival->Name);
    rivalFlag->picture = FlagPicture(race.Rival->Flag);
    if (isRivalVip) rivalName->style.bottomColor = vipColor;
    rival->alpha = gains.isWon ? kLosersAlpha : 1;
    Count(*rivalPoints, gains.rivalRacePoints);
}

void DuelHeader::ShowCompare(const RaceOutcome& race, bool isWon) {
    constexpr float kSmall = 0.75f;
    // The listener below reads both teams without a further test, so this check has to cover
    // Player and Rival and stay ahead of it.
    const bool isOpen =
        System<UserService>().User.IsMainTutorialDone() && race.Player && race.Rival && System<RaceTicket>().IsRanked();
    compare->Object().SetActive(isOpen);
    if (!isOpen) return;
    const float scale = isWon ? 1 : kSmall;
    compare->Object().SetLocalScale({scale, scale, 1});
    // The request is put together now and held by value: `race` is only a reference and need not
    // live until the click.
    compare->SetListener(
        *this, [wanted = OnTeamCompareWanted{.teamId = race.Rival->Id,
                                             .picture = RivalFace(race.Rival->hasPurchasedVipSubsciption),
                                             .ownCar = CarOf(*race.Player),
                                             .otherCar = CarOf(*race.Rival)}] { EventService::Raise(wanted); });
}

void DuelHeader::Count(NumberIncreaseAnimation& points, int target) {
    points.TargetValue = target;
    // Takes the number's colour as it is now, so a colour set on the label later doesn't reach the
    // flag. Target and text are in place before the animation starts.
    points.ExtraString = "<size=45%> <sprite name=FLAG color=#" + points.numberToIncrease->color.ToHex() + "></size>";
    points.StartRoutine(points.StartNumberIncreaseAnim(true));
}

} // namespace torvane
