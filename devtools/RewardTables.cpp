/*
 * Makes a table of rewards by chance, keeps it as JSON and hands it to the bundle service. Writing
 * leaves the rewards in use as they are; they change only when the table is read.
 */
#include "devtools/RewardTables.h"

#include "cards/items/BundleService.h"
#include "core/content/BuiltInData.h"
#include "core/util/ScreenshotFolder.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/platform/DataFolder.h"

namespace torvane {
namespace {

constexpr const char* kFile = "leagueRewards.json";

DataFolder Folder() { return DataFolder(System<ScreenshotFolder>().path); }

EndOfRaceBundles MakeRewards(int32_t position, Random& random) {
    // Falls evenly with the position: the first place gets 20000 - 1000 = 19000, 25 and 19, the
    // sixteenth 4000, 10 and 4.
    EndOfRaceBundles rewards{{}, 20000 - 1000 * position, 26 - position, 20 - position};
    // Range leaves out its upper end, so there are two or three bundles, named from "Bundle 0" on.
    for (int32_t i = random.Range(2, 4); i > 0; --i) {
        rewards.Bundles.push_back({"Bundle " + std::to_string(rewards.Bundles.size()), random.Range(2, 5)});
    }
    return rewards;
}

} // namespace

std::vector<LeagueRewardMap> MakeRewardTable(Random& random) {
    constexpr int32_t kLeagues = 4;
    constexpr int32_t kPositions = 16;
    std::vector<LeagueRewardMap> table;
    for (int32_t league = 1; league <= kLeagues; ++league) {
        // The reference holds only until the next emplace_back, which may move the table's
        // elements.
        LeagueRewardMap& rewards = table.emplace_back();
        rewards.LeagueType = static_cast<LeagueType>(league);
        for (int32_t position = 1; position <= kPositions; ++position) {
            rewards.RewardMapping[position] = MakeRewards(position, random);
        }
    }
    return table;
}

void WriteRewardTable() { Folder().Write(kFile, ToJson(MakeRewardTable(World::Current().random)).Write()); }

void ReadRewardTable() {
    using Table = std::vector<LeagueRewardMap>;
    const std::optional<std::string> own = Folder().Read(kFile);
    Table& table = System<BundleService>().LeagueRewardMap;
    // The written file goes before the built-in data, and either replaces the whole table.
    table = own ? ParseJson<Table>(*own) : ReadBuiltInData<Table>("leagueRewards");
    Log::Information(Format("The reward table has {0} leagues", table.size()));
}

} // namespace torvane
