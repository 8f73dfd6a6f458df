/*
 * Serves score boards that are built on demand by makers announced elsewhere, each for ids with a
 * certain beginning. Load picks the maker, lets it build the whole board and numbers the ranks;
 * the calls then cut a page, one entry or the friends' rows out of it. Scores that a player sets
 * himself go into a separate record, and Load doesn't add them: they show on a board only if its
 * maker asks for them.
 */
#include "backend/local/Leaderboards.h"

#include "backend/local/Friendships.h"
#include "backend/local/ServerFunctions.h"
#include "engine/base/Contains.h"
#include "engine/base/FindIn.h"

#include <algorithm>

namespace torvane {
namespace {

constexpr const char* kScores = "scores";
// By board.
using Scores = std::map<std::string, RankEntry>;

// Filled while the program starts and never changed afterwards.
std::vector<Leaderboards::Entry>& All() {
    // A static inside the function exists as soon as the first announcement needs it. A global
    // vector might not, since the order in which globals of different files are initialized isn't
    // fixed.
    static std::vector<Leaderboards::Entry> boards;
    return boards;
}

Leaderboards::Board GetBoard(ServerContext& context, std::string id, int32_t offset, int32_t count) {
    Leaderboards::Board board = Leaderboards::Load(context, id);
    const auto size = static_cast<int32_t>(board.size());
    // With 50 entries, offset 45 and count 10, begin is 45 and the count is cut to 5, so end is
    // 50. Limiting the count by what remains, before adding, also avoids an overflow for huge
    // counts. Negative values become 0.
    const int32_t begin = std::clamp(offset, 0, size);
    const int32_t end = begin + std::clamp(count, 0, size - begin);
    return {board.begin() + begin, board.begin() + end};
}

RankEntry GetEntry(ServerContext& context, std::string id, int64_t playerId) {
    const Leaderboards::Board board = Leaderboards::Load(context, id);
    const auto* found = FindIn(board, playerId, &RankEntry::playerId);
    // Somebody who isn't on the board gets an entry with just his id instead of an error.
    return found ? *found : RankEntry{.playerId = playerId};
}

Leaderboards::Board GetFriendsEntries(ServerContext& context, std::string id) {
    Leaderboards::Board board = Leaderboards::Load(context, id);
    std::vector<std::string> shown = LoadFriends(context);
    // The list of friends doesn't contain the player, so he is added to see himself among them.
    // Ranks were given before the filter and keep their gaps: friends in places 3 and 40 still
    // show 3 and 40.
    shown.push_back(context.playerId);
    std::erase_if(board, [&](const RankEntry& entry) { return !Contains(shown, std::to_string(entry.playerId)); });
    return board;
}

void SetScore(ServerContext& context, std::string id, double score, std::map<std::string, std::string> stats) {
    Leaderboards::SetOwnScore(context, id, score, std::move(stats));
}

const ServerFunctions kFunctions{
    {"Leaderboards.GetBoard", GetBoard},
    {"Leaderboards.GetEntry", GetEntry},
    {"Leaderboards.GetFriendsEntries", GetFriendsEntries},
    {"Leaderboards.SetScore", SetScore},
};

} // namespace

// Entries are copied, but their beginnings are only views, so the texts must last as long as the
// program, as literals do.
Leaderboards::Leaderboards(std::initializer_list<Entry> announced) { All().insert(All().end(), announced); }

Leaderboards::Board Leaderboards::Load(ServerContext& context, const std::string& id) {
    // The first match wins, and the order of announcements from different files isn't fixed. So no
    // beginning should itself begin with another one.
    const auto* found = FindWhere(All(), [&](const Entry& board) { return id.starts_with(board.beginning); });
    if (!found) throw std::invalid_argument("There is no board " + id);
    Board board = found->make(context, id);
    // Ranks come from the position alone: equal scores get different ranks, and whatever rank the
    // maker set is overwritten.
    for (size_t i = 0; i < board.size(); ++i) board[i].rank = static_cast<int32_t>(i) + 1;
    return board;
}

std::optional<RankEntry> Leaderboards::FindOwnScore(const ServerContext& context, const std::string& id) {
    const auto scores = context.LoadOwn<Scores>(kScores);
    const auto found = scores.find(id);
    return found == scores.end() ? std::nullopt : std::optional(found->second);
}

// Replaces the earlier score together with its stats, even when the new one is lower.
void Leaderboards::SetOwnScore(ServerContext& context, const std::string& id, double score,
                               std::map<std::string, std::string> stats) {
    auto scores = context.LoadOwn<Scores>(kScores);
    scores[id] = {.playerId = std::stoll(context.playerId), .score = score, .stats = std::move(stats)};
    context.SaveOwn(kScores, scores);
}

std::map<std::string, RankEntry> Leaderboards::FindOwnScores(const ServerContext& context, std::string_view beginning) {
    auto scores = context.LoadOwn<Scores>(kScores);
    // Works on the loaded copy, so the stored scores stay. An empty beginning keeps them all.
    std::erase_if(scores, [&](const auto& score) { return !score.first.starts_with(beginning); });
    return scores;
}

} // namespace torvane
