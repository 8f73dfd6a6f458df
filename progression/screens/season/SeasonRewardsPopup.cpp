/*
 * Leads through a season that is over in up to three parts: its sums, its ranking and its pack.
 * Init starts the query for the ranking and the animation of the sums side by side. The button
 * that ends the animation calls GoOn, which shows the ranking if it has come and otherwise goes
 * straight to the rewards. RewardAnimation brings up the confirm button last, and Leave settles
 * the season and closes the popup.
 */
#include "progression/screens/season/SeasonRewardsPopup.h"

#include "backend/client/LeaderboardsClient.h"
#include "backend/client/MSCallHelper.h"
#include "core/audio/SoundManager.h"
#include "core/content/SeasonPictures.h"
#include "core/locale/AmountText.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"
#include "player/progress/LeagueUpService.h"
#include "player/time/ActivitiesService.h"
#include "player/time/TimeService.h"
#include "progression/screens/pass/MedalLook.h"
#include "progression/screens/tracks/MilestoneLook.h"
#include "ui/common/Pictures.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/ranking/PlaceText.h"

namespace torvane {

COMPONENT(SeasonRewardsPopup)

void SeasonRewardsPopup::Init() {
    // It has been confirmed while this waited for its turn.
    if (!m_end.IsOwed()) return System<PopupController>().ClosePopup();
    // Without a summary there is nothing to show, yet the season is still owed, so it goes through
    // Leave and is settled instead of merely being closed.
    if (!m_end.HasSummary()) {
        Log::Error("SeasonRewardsPopups error: There's no previous season info for this user. Closing popup");
        return Leave();
    }
    toNextPart->SetListener(*this, [this] { GoOn(); });
    confirmButton->SetListener(*this, [this] { Leave(); });
    // The three parts share one popup, and only one of them is active at a time.
    seasonCompletionParent->SetActive(true);
    leaderboard->Object().SetActive(false);
    rewardsParent->SetActive(false);
    ShowSeason();
    ShowFinalPlace(*mainText, m_season.Rank);
    ShowSums();
    // Cleared before the query starts, so that this can't wipe out an answer.
    m_hasLeaderboard = false;
    Forget(QueryLeaderboard());
    StartRoutine(SeasonCompletionAnimation());
}

// Reads the data of the previous season, where SeasonEndingVisual reads those of the current one.
void SeasonRewardsPopup::ShowSeason() {
    constexpr float kRays = 0.2f;
    const SeasonData& season = System<ActivitiesService>().PreviousSeasonData;
    title->SetKey("Season.Completed", season.LocalizedName());
    timedOfferText->SetText(System<TimeService>().GetEventDates(season.StartDate, season.EndDate));
    mainImage->picture = System<Resources>().Find<Picture>(SeasonPictures::Of(season.Id).headerPicture);
    sunShine->color = season.Color;
    sunShine->color.a = kRays;
}

// Sets the stage for SeasonCompletionAnimation: the sums wait outside the screen, the numbers to
// be counted stand at zero, and the values that fade in later are transparent. Both buttons are
// hidden until their animation brings them.
void SeasonRewardsPopup::ShowSums() {
    const GiftLook league = LookOfLeague(System<LeagueUpService>().LeagueFromPoints(m_season.LeaguePoints));
    leagueHolder->picture->picture = league.picture;
    leagueHolder->value->SetText(league.name);
    const PassLadder& ladder = System<RacePass>().LastLadder();
    // The medal has its final picture from the start; only the number on it counts up.
    medalHolder->picture->picture = LookOfStep(ladder, ladder.StepAt(m_season.RacePoints)).picture;
    medalHolder->inside->color = LookOfStep(ladder, ladder.StepAt(m_season.RacePoints)).numberColor;
    medalHolder->inside->SetText("0");
    medalHolder->value->SetText(Format("{0} / {1}", TiersReached(), ladder.length));
    bonusBankHolder->value->SetText(AmountText(Currency::Cash(0)));
    for (const Ref<SeasonSum>& sum : {medalHolder, bonusBankHolder}) sum->value->color.a = 0;
    // An empty bank isn't shown at all, and the animation leaves it out by the same test.
    bonusBankHolder->Object().SetActive(m_end.Bank().Value > 0);
    for (const Ref<SeasonSum>& sum : {leagueHolder, medalHolder, bonusBankHolder}) sum->Hide();
    toNextPart->Object().SetActive(false);
    confirmButton->Object().SetActive(false);
}

// A step beyond the ladder counts as its last tier: with a length of 50, step 53 gives 50.
int32_t SeasonRewardsPopup::TiersReached() const {
    const PassLadder& ladder = System<RacePass>().LastLadder();
    return std::min(ladder.length, ladder.StepAt(m_season.RacePoints));
}

// Brings in the league, the medal and the bank in turn, each awaited before the next begins. The
// button to the next part appears at the very end, so the sums can't be skipped.
Routine SeasonRewardsPopup::SeasonCompletionAnimation() {
    constexpr double kLook = 0.3;
    constexpr double kLeague = 0.7;
    constexpr float kLongStreak = 0.55f;
    constexpr float kStreak = 0.4f;
    constexpr double kTier = 0.025;
    constexpr float kGrowth = 0.005f;
    constexpr float kShrink = 0.2f;
    constexpr float kFade = 1;
    constexpr int32_t kBundle = 10000;
    constexpr double kBundleSeconds = 0.06;
    co_await Seconds(kLook);
    co_await leagueHolder->SlideIn(kLongStreak);
    co_await Seconds(kLeague);
    co_await medalHolder->SlideIn(kStreak);
    // The medal swells with each tier.
    SceneObject& medal = medalHolder->picture->Object();
    // Fifty tiers take 50 x 0.025 = 1.25 seconds and let the medal grow to 1 + 50 x 0.005 = 1.25
    // times its size. With no tier reached the loop is passed over and the number stays at 0.
    for (int32_t tier = 1; tier <= TiersReached(); ++tier) {
        const float size = 1 + kGrowth * static_cast<float>(tier);
        medal.SetLocalScale({size, size, 1});
        medalHolder->inside->SetText(std::to_string(tier));
        co_await Seconds(kTier);
    }
    // Not awaited: the medal shrinks back while its value fades in and the bank already slides.
    ScaleTo(medal, {1, 1, 1}, kShrink);
    FadeTo(*medalHolder->value, 1, kFade);
    const int32_t saved = m_end.Bank().Value;
    if (saved > 0) {
        FadeTo(*bonusBankHolder->value, 1, kFade);
        co_await bonusBankHolder->SlideIn(kStreak);
    }
    // Counts up in bundles of 10,000: a bank of 50,000 takes five steps and 0.3 seconds, with a
    // sound at each.
    for (int32_t counted = kBundle; counted <= saved; counted += kBundle) {
        System<SoundManager>().PlaySound("Cash", 0.035f);
        bonusBankHolder->value->SetText(AmountText(Currency::Cash(counted)));
        co_await Seconds(kBundleSeconds);
    }
    toNextPart->Object().SetActive(true);
}

// Fills the player's own row from his record and the season's summary, so it doesn't matter
// whether he is among the teams that were fetched. IsTopPlayer stays false, so no car is asked for
// even if he came first, and the last argument hides the button that compares.
void SeasonRewardsPopup::ShowOwnPlace() {
    const User& user = System<UserService>().User;
    playerLeaderboardElement->BuildLeaderBoardEntryUIElement({.Rank = m_season.Rank,
                                                              .FlagID = user.selectedFlag,
                                                              .UserName = user.username,
                                                              .UserID = user.PlayerId,
                                                              .Points = m_season.LeaguePoints,
                                                              .HasPurchasedVipSubsciption = user.IsRacePassActive()},
                                                             false);
}

// Without an answer in time, the sums lead straight to the rewards.
Task<> SeasonRewardsPopup::QueryLeaderboard() {
    constexpr int32_t kPage = 9;
    // The season's number is part of the board's name: season 12 asks for "leaderboard.Season_12".
    const auto board = co_await MSCallHelper::SecureRequest(
        LeaderboardsClient::GetBoard("leaderboard.Season_" + std::to_string(m_season.SeasonId), 0, kPage));
    if (!Exists() || !board || board->empty()) co_return;
    SeasonBest::Entries entries;
    for (const RankEntry& team : *board) {
        entries.push_back(SeasonBest::MakeEntry(static_cast<int32_t>(entries.size()) + 1, team.stats));
    }
    leaderboard->AddEntries(entries);
    ShowOwnPlace();
    // Set last, so that GoOn never opens a ranking that is only half filled.
    m_hasLeaderboard = true;
}

void SeasonRewardsPopup::GoOn() {
    // Reading the flag also clears it. The first tap thus shows the ranking, and the second finds
    // false and goes on to the rewards; if no ranking has come, the first tap does that already.
    if (!std::exchange(m_hasLeaderboard, false)) return SetRewardActive();
    seasonCompletionParent->SetActive(false);
    leaderboard->Object().SetActive(true);
}

void SeasonRewardsPopup::SetRewardActive() {
    seasonCompletionParent->SetActive(false);
    leaderboard->Object().SetActive(false);
    rewardsParent->SetActive(true);
    // From here only the confirm button leads on, so GoOn can't start the rewards twice.
    toNextPart->Object().SetActive(false);
    StartRoutine(RewardAnimation());
}

Routine SeasonRewardsPopup::RewardAnimation() {
    constexpr float kGrow = 0.4f;
    constexpr double kLook = 0.5;
    // A season may leave no pack, and then its picture stays hidden.
    booster->Object().SetActive(!m_season.Booster.empty());
    booster->picture = BoosterPicture(m_season.Booster);
    // Starts from nothing, so that the tween below makes it grow; OutBack carries it a little past
    // full size before it settles.
    booster->Object().SetLocalScale({0, 0, 1});
    seasonStartAt->SetActive(false);
    co_await ScaleTo(booster->Object(), {1, 1, 1}, kGrow).SetEase(Ease::OutBack);
    co_await Seconds(kLook);
    // The points that the player has now, whereas ShowSums used those from the season's summary.
    const int32_t points = System<UserService>().User.LeaguePoints();
    confirmButtonText->SetText(
        Format("{0} <sprite name=WHITECUPS>", LocalizationHelpers::GetNumberFormated(int64_t{points})));
    seasonStartAt->SetActive(true);
    co_await Seconds(kLook);
    confirmButton->Object().SetActive(true);
}

// The pack is drawn before the next popup may open.
void SeasonRewardsPopup::Leave() {
    Forget(m_end.Settle());
    System<PopupController>().ClosePopup();
}

} // namespace torvane
