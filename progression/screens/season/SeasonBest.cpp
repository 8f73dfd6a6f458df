/*
 * Turns the named stats of a board into entries and lays them out, first on the fixed top places,
 * then in rows copied from a template. AddEntries starts afresh each time, so an empty list clears
 * the board.
 */
#include "progression/screens/season/SeasonBest.h"

#include "engine/base/ParseNumber.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/DestroyChildren.h"

namespace torvane {

COMPONENT(SeasonBest)

SeasonRewardsLeaderboardEntry SeasonBest::MakeEntry(int32_t rank, const std::map<std::string, std::string>& stats) {
    constexpr int32_t kTopPlayers = 3;
    const auto find = [&](const char* name) {
        const auto found = stats.find(name);
        return found == stats.end() ? std::string() : found->second;
    };
    // Points that are missing or can't be read count as 0, and the pass counts as bought only for
    // the exact text "true".
    return {.Rank = rank,
            .FlagID = find("flagID"),
            .UserName = find("UserName"),
            .UserID = find("idPlayer"),
            .Points = ParseNumber(find("points")).value_or(0),
            .HasPurchasedVipSubsciption = find("hasPurchasedRacePass") == "true",
            .IsTopPlayer = rank <= kTopPlayers};
}

void SeasonBest::AddEntries(const Entries& entries) {
    // Copied rows are destroyed, while the top places are only hidden, because they are used again
    // below.
    DestroyChildren(*leaderboardRT);
    for (const auto& top : topPlayers) top->Object().SetActive(false);
    const size_t count = std::min(entries.size(), static_cast<size_t>(mostEntries));
    for (size_t i = 0; i < count; ++i) {
        // With three top places and a limit of 8, entries 0 to 2 take those places and entries 3
        // to 7 become copies.
        SceneObject& row =
            i < topPlayers.size() ? topPlayers[i]->Object() : Copy(*leaderboardTemplate, &*leaderboardRT);
        row.SetName("entry_" + std::to_string(i));
        row.SetActive(true);
        row.Get<SeasonRewardsEntryUIElement>()->BuildLeaderBoardEntryUIElement(entries[i], true);
    }
}

} // namespace torvane
