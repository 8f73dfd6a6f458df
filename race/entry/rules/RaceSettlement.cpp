#include "race/entry/rules/RaceSettlement.h"

#include "backend/client/BackendContentService.h"
#include "backend/client/MSCallHelper.h"
#include "backend/client/MatchMakingMicroserviceClient.h"
#include "core/config/DebugOptions.h"
#include "core/content/RacingContent.h"
#include "player/money/EconomyService.h"
#include "player/progress/LeagueUpService.h"
#include "player/progress/LevelUpService.h"
#include "player/saving/PlayerSaver.h"
#include "race/entry/rules/RankedStart.h"
#include "race/model/PlayerModel.h"
#include "race/model/SceneTransitionController.h"

namespace torvane {
namespace {

constexpr int kWinsForDraft = 3;
constexpr size_t kCategories = 5;

struct DrawAnswer {
    // The record as the backend has it now; none in the first run.
    std::optional<Player> player;
    int previousLeaguePoints = 0;
    int LeaguePoints = 0;
    int xp = 0;
    int rankedWinStreak = 0;
    int openCardDraft = 0;
    int cardDraftRarityIndex = 0;
};

// In the first run nobody is asked.
constexpr int kFirstPoints = 100;
DrawAnswer AnswerWithoutBackend() {
    return {.player = std::nullopt,
            .previousLeaguePoints = kFirstPoints,
            .LeaguePoints = 140,
            .xp = 150,
            .rankedWinStreak = 1};
}

// Fails unless all of it is there.
DrawAnswer ReadAnswer(const JsonValue& answer) {
    const auto find = [&answer](const char* name) -> const JsonValue& {
        if (const JsonValue* value = answer.Find(name)) return *value;
        throw JsonError(std::string("The race's result lacks ") + name);
    };
    const auto number = [&find](const char* name) { return find(name).AsInteger<int>(); };
    return {.player = ParseJson<Player>(find("player").AsText()),
            .previousLeaguePoints = number("previousLeaguePoints"),
            .LeaguePoints = number("LeaguePoints"),
            .xp = number("xp"),
            .rankedWinStreak = number("rankedWinStreak"),
            .openCardDraft = number("openCardDraft"),
            .cardDraftRarityIndex = number("cardDraftRarityIndex")};
}

// Of the player's or the rival's cars.
std::array<int, 2> PlacesOf(const TeamInfo* team) {
    if (team) return {team->firstCarPosition, team->secondCarPosition};
    Log::Error("A team of the duel has no places");
    return {-1, -1};
}

int RaceTypeOf(const RaceOutcome& race) { return System<RacingContent>().circuits.Get(race.CircuitId).Type; }

bool IsEndurance() { return System<SceneTransitionController>().LastRaceMode == RaceMode::RankedEndurance; }

void CountRace(const RaceOutcome& race, bool isWon) {
    UserService& player = System<UserService>();
    User& user = player.User;
    const bool isRanked = System<SceneTransitionController>().IsRankedRace();
    ++user.totalRaceCompeted;
    ++user.TodayRaceCompeted;
    ++user.TotalRaceCompetedDetail[RaceTypeOf(race) == 0 ? 0 : 1];
    user.TotalRankedRacesCompeted += isRanked;
    user.totalRaceWon += isWon;
    user.TotalRankedRacesWon += isWon && isRanked;
    const ItemList cars = player.Inventory.GetEquipedItemsByType(InventoryItem::CAR);
    if (!cars.empty()) ++user.racesPerCar[cars.front()->Id()];
    for (const RaceResultEntry& car : race.Results) {
        // On the grid cars stand before the line.
        if (car.IsPlayerDriver) user.totalMetersTraveled += static_cast<double>(std::max(0.0f, car.Distance));
    }
    player.ShareStatus();
}

Task<> FinishOlderSaves() {
    try {
        co_await System<PlayerSaver>().Finish();
    } catch (const std::exception& error) {
        // What wasn't taken goes out together with the race.
        Log::Warning(std::string("Before the race's result: ") + error.what());
    }
}

DrawArguments Report(const RaceOutcome& race, const RaceGains& gains) {
    const SceneTransitionController& transition = System<SceneTransitionController>();
    const BestLapData* bestLap = race.bestLaps.CurrentBestLap();
    const auto mine = PlacesOf(race.GetPlayerTeamInfo());
    const auto rivals = PlacesOf(race.GetRivalTeamInfo());
    // Without what the start has taken, which may have been less than a loss costs.
    std::vector<int32_t> cups = transition.PlayerLpPerCategory;
    cups.resize(kCategories);
    return {.lastGRCategoryPlayed = transition.GRCategorySelected,
            .playerPos1 = mine[0],
            .playerPos2 = mine[1],
            .sponsorMultiplier = gains.income.PointsCash(),
            .objectiveIncome = gains.income.ObjectiveCash(),
            .leaguePointsDiff = PointsDelta(),
            .raceType = RaceTypeOf(race),
            .rivalPos1 = rivals[0],
            .rivalPos2 = rivals[1],
            .bestLapBonusPoint = !bestLap            ? 0
                                 : bestLap->IsPlayer ? BestLaps::BonusPoint
                                 : bestLap->isRival  ? -BestLaps::BonusPoint
                                                     : 0,
            .lastGRCategoryAvailable = transition.LastGRCategoryAvailable,
            .userLpPerCat = std::move(cups)};
}

Task<std::optional<DrawAnswer>> AskForResult(DrawArguments report) {
    if (System<BackendContentService>().OfflineMode) co_return AnswerWithoutBackend();
    const auto answer = co_await MSCallHelper::SecureRequest(MatchMakingMicroserviceClient::Draw(report), true);
    if (!answer) co_return std::nullopt;
    Log::Information("Draw Result : " + answer->Write());
    try {
        co_return ReadAnswer(*answer);
    } catch (const std::exception& error) {
        Log::Error(std::string("Error getting rewards... ") + error.what());
    }
    co_return std::nullopt;
}

// A draft that the player hasn't had yet stays open.
void TakeRecord(Player record, const DrawAnswer& answer) {
    UserService& player = System<UserService>();
    const bool isWaiting = player.BackendPlayerData.OpenCardDraft == 1;
    player.User.WinStreak = record.WinStreak.value_or(player.User.WinStreak);
    if (!record.LpPerCategory.empty()) player.User.LpPerCategory = record.LpPerCategory;
    player.BackendPlayerData = std::move(record);
    player.BackendPlayerData.OpenCardDraft = isWaiting || answer.openCardDraft == 1 ? 1 : 0;
    player.BackendPlayerData.CardDraftRarityIndex = answer.cardDraftRarityIndex;
}

void CountStreak(int streak, RaceGains& gains) {
    // Of the drafts that the player has won.
    constexpr int kAsksForRatingAt = 2;
    User& user = System<UserService>().User;
    user.rankedWinStreak = streak;
    if (streak >= kWinsForDraft) gains.asksForRating = ++user.WinstreakCount == kAsksForRatingAt;
}

void Apply(DrawAnswer answer, RaceGains& gains) {
    User& user = System<UserService>().User;
    if (answer.player) TakeRecord(std::move(*answer.player), answer);
    CountStreak(answer.rankedWinStreak, gains);
    user.SetLeaguePoints(answer.previousLeaguePoints);
    if (System<SceneTransitionController>().DoesRaceGivesCup) {
        gains.cups = answer.LeaguePoints - answer.previousLeaguePoints;
    }
    System<LeagueUpService>().AddLeaguePoints(gains.cups);
    gains.xp = IsEndurance() ? 2 * answer.xp : answer.xp;
    if (user.IsMainTutorialDone()) System<LevelUpService>().AddXP(gains.xp);
}

// The loss that was taken at the start stays taken only after a loss.
void GiveStakeBack(bool isWon) {
    if (!isWon) return;
    User& user = System<UserService>().User;
    System<LeagueUpService>().AddLeaguePoints(user.InRaceLeaguePoints);
    const auto& before = System<SceneTransitionController>().PlayerLpPerCategory;
    if (!before.empty()) user.LpPerCategory = before;
}

} // namespace

int PointsDelta() {
    const PlayerModel& player = System<PlayerModel>();
    return DebugOptions::Current().DebugRewards ? 0 : player.LeaguePoints - player.OpponentPoints;
}

RaceGains JudgeRace(const RaceOutcome& race) {
    RaceGains gains;
    for (const RaceResultEntry& car : race.Results) {
        if (car.IsPlayerDriver) gains.playerRacePoints += car.Points;
        if (car.IsOpponent) gains.rivalRacePoints += car.Points;
    }
    if (const BestLapData* bestLap = race.bestLaps.CurrentBestLap()) {
        if (bestLap->IsPlayer) gains.playerRacePoints += BestLaps::BonusPoint;
        if (bestLap->isRival) gains.rivalRacePoints += BestLaps::BonusPoint;
        if (bestLap->IsPlayer && System<SceneTransitionController>().IsRankedRace()) {
            gains.credits = IsEndurance() ? BestLaps::RewardEndurance : BestLaps::Reward;
        }
    }
    gains.isWon = gains.playerRacePoints >= gains.rivalRacePoints;
    const TeamInfo* team = race.GetPlayerTeamInfo();
    const auto places = team ? std::array{team->firstCarPosition, team->secondCarPosition} : std::array{-1, -1};
    gains.income = ComputeRaceIncome(gains.playerRacePoints, places, gains.isWon);
    return gains;
}

Task<RaceGains> SettleRace(RaceOutcome race) {
    UserService& player = System<UserService>();
    PlayerSaver& saver = System<PlayerSaver>();
    RaceGains gains = JudgeRace(race);
    const int record = player.RecordNumber();
    co_await FinishOlderSaves();
    if (record != player.RecordNumber()) co_return gains;
    CountRace(race, gains.isWon);
    for (const Currency& gain : {Currency::Cash(gains.income.Total()), Currency::Credits(gains.credits)}) {
        if (gain.Value > 0) System<EconomyService>().AddCash(gain);
    }
    player.RequestSaveUser();
    if (!System<SceneTransitionController>().IsRankedRace()) co_return gains;

    saver.SaveAtOnce();
    SaveHold exchange = player.PreventSaves();
    std::optional<DrawAnswer> answer = co_await AskForResult(Report(race, gains));
    // The load has brought what the backend knows.
    if (record != player.RecordNumber()) co_return gains;
    if (answer) {
        Apply(std::move(*answer), gains);
    } else {
        GiveStakeBack(gains.isWon);
    }
    player.User.InRaceLeaguePoints = 0;
    player.User.LpPerCategory.resize(kCategories);
    player.RequestSaveUser();
    exchange.reset();
    saver.SaveAtOnce();
    co_return gains;
}

void LeaveRace(const RaceGains& gains) {
    SceneTransitionController& home = System<SceneTransitionController>();
    UserService& player = System<UserService>();
    EndOfGameReward reward;
    reward.TotalCash = gains.income.Total();
    reward.TotalXP = gains.xp;
    reward.TotalPoints = gains.cups;
    home.StoreNewReward(std::move(reward));
    home.PlayerRacePoints = gains.playerRacePoints;
    home.JustWonRace = gains.isWon;
    home.JustFinishedRacing = player.User.IsMainTutorialDone();
    home.RaceEntryFee = {};
    if (player.User.TutoState <= TutorialState::FIRSTRACE_END) {
        player.User.XP = 0;
        player.User.SetCurrency(Currency::Cash(kCashAfterFirstRace));
    }
    player.ShowBootPopup = true;
    player.RequestSaveUser();
}

} // namespace torvane
