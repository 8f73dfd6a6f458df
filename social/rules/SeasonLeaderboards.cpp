/*
 * Asks the backend for boards and turns its entries into sorted pages. World and local boards come
 * in slices that keep the backend's ranks, while the friends' board is put together here and
 * numbered anew. QueryMyRank first fetches the player's entry and then uses its rank to choose the
 * slice. A failed board request gives no page, which callers can tell from an empty one.
 */
#include "social/rules/SeasonLeaderboards.h"

#include "backend/client/LeaderboardsClient.h"
#include "backend/client/MSCallHelper.h"
#include "backend/client/PlayerDataMicroserviceClient.h"
#include "engine/base/Contains.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Format.h"
#include "engine/base/LetterCase.h"
#include "engine/base/Log.h"
#include "engine/base/ParseNumber.h"
#include "player/social/FriendsService.h"
#include "player/time/SeasonMemory.h"

#include <algorithm>
#include <set>

namespace torvane {
namespace {

using Page = SeasonLeaderboards::Page;

// Whoever has no flag yet sees the world in place of his country, which has one board however its code is written.
std::string BoardId(LeaderboardType type) {
    const UserService& player = System<UserService>();
    const std::string& flag = player.User.selectedFlag;
    // Flag "fr" gives "Local_FR". World, Friends and a player without a flag share the season's
    // id, such as "leaderboard.Season_12".
    if (type == LeaderboardType::Local && !flag.empty()) return "Local_" + ToUpperCase(flag);
    return "leaderboard.Season_" + std::to_string(player.Part<SeasonMemory>().Season);
}

// Equal ones stay as they came.
void SortByPoints(Page& page) { std::ranges::stable_sort(page, std::greater(), &LeaderBoardEntry::Pts); }

// Entries without readable points are skipped, so a page can be shorter than the answer. The ranks
// stay as sent, gaps included.
Page Read(const std::vector<RankEntry>& entries) {
    Page page;
    for (const RankEntry& entry : entries) {
        if (auto read = LeaderBoardEntry::Read(entry)) page.push_back(std::move(*read));
    }
    SortByPoints(page);
    return page;
}

// Each once, in their order. Whose data fail is left out.
Task<Page> LoadTeams(std::vector<std::string> ids) {
    std::set<std::string> known;
    // The insertion fails for an id already seen, so 22, 21, 22 becomes 22, 21. This comes before
    // the cut to kPageSize, so that repeated ids don't take up places.
    std::erase_if(ids, [&known](const std::string& id) { return !known.insert(id).second; });
    if (std::ssize(ids) > SeasonLeaderboards::kPageSize) ids.resize(SeasonLeaderboards::kPageSize);
    std::vector<Task<std::optional<SmallPlayerDataStruct>>> answers;
    // The requests are all made before the first is awaited, so they needn't wait for one another.
    // Awaiting them in the same order keeps the teams in theirs.
    for (const std::string& id : ids) {
        answers.push_back(MSCallHelper::SecureRequest(PlayerDataMicroserviceClient::FindSmallPlayerData(id)));
    }
    Page page;
    for (const auto& answer : answers) {
        if (const std::optional<SmallPlayerDataStruct> team = co_await answer) {
            page.push_back(LeaderBoardEntry::Of(*team));
        }
    }
    co_return page;
}

Task<std::optional<Page>> QueryFriends() {
    const auto entries =
        co_await MSCallHelper::SecureRequest(LeaderboardsClient::GetFriendsEntries(BoardId(LeaderboardType::Friends)));
    if (!entries) co_return std::nullopt;
    // The board may know none of them.
    std::vector<std::string> ids;
    for (const Friend& one : System<FriendsService>().FriendsList()) ids.push_back(one.PlayerID);
    // Only an empty answer leads to the friends' own data; a failed one has already ended the
    // query.
    Page page = entries->empty() ? co_await LoadTeams(std::move(ids)) : Read(*entries);
    const UserService& player = System<UserService>();
    if (!Contains(page, player.User.PlayerId, &LeaderBoardEntry::PlayerId)) {
        // In front before the stable sort, the player ends up above others with equal points.
        page.insert(page.begin(), LeaderBoardEntry::Of(player));
    }
    SortByPoints(page);
    // Numbering must follow the sort. Negative points are raised to 0 only now, so -3 still stands
    // above -5 though both then show 0.
    for (size_t i = 0; i < page.size(); ++i) {
        page[i].Rank = static_cast<int32_t>(i) + 1;
        page[i].Pts = std::max(0, page[i].Pts);
    }
    co_return page;
}

Task<std::optional<RankEntry>> LoadMyEntry(LeaderboardType type) {
    const auto id = ParseNumber<int64_t>(System<UserService>().User.PlayerId);
    co_return co_await MSCallHelper::SecureRequest(LeaderboardsClient::GetEntry(BoardId(type), id.value_or(0)));
}

} // namespace

Task<std::optional<Page>> SeasonLeaderboards::QueryLeaderboard(LeaderboardType type, int32_t offset) {
    Log::Information(Format("Query leaderboard True {0} {1}", offset, EnumName(type)));
    // Rows show who is a friend. While the backend couldn't be had, nobody was.
    FriendsService& friends = System<FriendsService>();
    // The update is started but not awaited, so the board doesn't wait for it.
    if (!friends.IsLoaded()) Forget(friends.UpdateFriends());
    if (type == LeaderboardType::Friends) co_return co_await QueryFriends();
    const auto entries =
        co_await MSCallHelper::SecureRequest(LeaderboardsClient::GetBoard(BoardId(type), offset, kPageSize));
    if (!entries) co_return std::nullopt;
    co_return Read(*entries);
}

Task<std::optional<Page>> SeasonLeaderboards::QueryMyRank(LeaderboardType type) {
    constexpr int32_t kAbove = 80;
    if (type == LeaderboardType::Friends) co_return co_await QueryFriends();
    const std::optional<RankEntry> mine = co_await LoadMyEntry(type);
    if (!mine) co_return std::nullopt;
    // Rank 500 gives offset 420, so the slice covers places 421 to 520 with him in it. Ranks up to
    // 80 give offset 0.
    co_return co_await QueryLeaderboard(type, std::max(0, mine->rank - kAbove));
}

Task<int32_t> SeasonLeaderboards::LoadMyRank() {
    const std::optional<RankEntry> mine = co_await LoadMyEntry(LeaderboardType::World);
    // Without an answer the rank is 0 too.
    co_return mine ? mine->rank : 0;
}

} // namespace torvane
