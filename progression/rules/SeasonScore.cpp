/*
 * Sends the player's standing to the running season's leaderboard: the league points as the score,
 * and beside them a map of texts that describes him. The map and the board's name are built before
 * the one `co_await`, so they hold the values from before the request.
 */
#include "progression/rules/SeasonScore.h"

#include "backend/client/LeaderboardsClient.h"
#include "backend/client/MSCallHelper.h"
#include "player/progress/LeagueUpService.h"
#include "player/races/RaceMemory.h"
#include "player/time/ActivitiesService.h"

namespace torvane {

Task<> PostSeasonScore() {
    const User& user = System<UserService>().User;
    const LeagueUpService& leagues = System<LeagueUpService>();
    // The map holds texts, and `std::to_string` of a bool would give 1 or 0 in place of these
    // words.
    const auto flag = [](bool isSet) { return std::string(isSet ? "true" : "false"); };
    const std::map<std::string, std::string> stats{
        {"idPlayer", user.PlayerId},
        {"points", std::to_string(user.LeaguePoints())},
        {"UserName", user.username},
        {"countryCode", user.countryCode},
        {"playedRaces", std::to_string(std::max(1, System<UserService>().Part<RaceMemory>().TotalRankedRaces))},
        {"league", std::to_string(static_cast<int>(leagues.PlayerLeague()))},
        {"division", std::to_string(leagues.Division())},
        {"pictureID", user.pictureUploadID},
        {"flagID", user.selectedFlag},
        {"hasPurchasedRacePass", flag(user.hasPurchasedRacePass)},
        {"hasPurchasedVipSubscription", flag(user.IsVipSubscriptionActive())},
        {"mmr", std::to_string(user.LeaguePoints())},
        {"timestamp", "00:00:00"}};
    // Season 12 gives `leaderboard.Season_12`.
    const std::string board = "leaderboard.Season_" + std::to_string(System<ActivitiesService>().CurrentSeasonData.Id);
    co_await MSCallHelper::SecureRequest(LeaderboardsClient::SetScore(board, user.LeaguePoints(), stats));
}

} // namespace torvane
