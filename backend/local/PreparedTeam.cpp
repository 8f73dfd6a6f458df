#include "backend/client/content/NewLevelMilestonesContent.h"
#include "backend/client/records/PreLoadUserResponse.h"
#include "backend/local/PlayerRecords.h"
#include "backend/local/RivalLeague.h"
#include "backend/local/ServerFunctions.h"
#include "backend/local/Standings.h"
#include "core/kinds/BuildingType.h"
#include "engine/base/Contains.h"
#include "engine/base/EnumNames.h"
#include "engine/device/RemoteConfiguration.h"
#include "engine/scene/World.h"

namespace torvane {
namespace {

constexpr int32_t kCash = 500000;
constexpr int32_t kCredits = 2000;

// What the levels up to the team's own have brought; nothing of it is celebrated any more.
void ReachLevel(const ServerContext& context, StoredPlayer& player) {
    for (const auto& milestone : context.content.ReadAll<NewLevelMilestonesContent>()) {
        if (milestone.level > player.Level) continue;
        player.Xp = std::max(player.Xp, milestone.pointsValue);
        if (!Contains(player.ReachedMilestones, milestone.id)) {
            player.ReachedMilestones.push_back(milestone.id);
        }
        for (const auto& building : milestone.buildings) {
            const auto type = EnumFromName<BuildingType>(building.buildingName);
            if (type) player.BuildingLevels.at(static_cast<size_t>(*type)) = 1;
        }
    }
}

StoredPlayer MakePlayer(const ServerContext& context, const SmallPlayerDataStruct& team) {
    auto player =
        FromJson<StoredPlayer>(ParseJson<PreLoadUserResponse>(ServerContent::ReadText("startingPlayerData")).Player);
    player.PlayerId = context.playerId;
    player.Season = SeasonOf(context.now);
    player.TutorialProgression = "DONE";
    player.Name = team.Name;
    player.SelectedFlag = team.SelectedFlag;
    player.Level = team.Level;
    player.LeaguePoints = team.LeaguePoints;
    player.Currencies["SOFT"] = kCash;
    player.Currencies["HARD"] = kCredits;
    player.UsedLiveries = player.OwnedLiveries = team.UsedLiveries;
    ReachLevel(context, player);
    return player;
}

// The cards lie ready; whoever tries something places them as he needs them.
Inventory MakeInventory(const ServerContext& context, const SmallPlayerDataStruct& team, StoredPlayer& player) {
    Inventory inventory{.Data = team.items, .PlayerId = context.playerId};
    for (ItemStruct& item : inventory.Data) {
        if (context.content.IsCar(item.Id)) {
            player.PurchasedCars.push_back(item.Id);
        } else {
            item.Slot = 0;
            item.IsUsed = false;
        }
    }
    return inventory;
}

// For the game's makers, who don't want to begin at the beginning: one of the other teams takes the place of the
// caller's. Only the team that the remote configuration names may be copied, and only while it allows that.
std::string CopyAccount(ServerContext& context, std::string sourceID, std::string destinationID) {
    const RemoteConfiguration& remote = System<RemoteConfiguration>();
    const auto team = context.league.Find(sourceID, LoadDay(context));
    const bool isAllowed = remote.GetBool("CanSkipTuto") && sourceID == remote.GetString("SkipTutoID");
    if (!isAllowed || !team || destinationID != context.playerId) {
        throw std::invalid_argument("Only the prepared team may be copied, and only onto the caller's own account");
    }
    ResetPlayer(context);
    StoredPlayer player = MakePlayer(context, *team);
    context.SaveOwn("inventories", MakeInventory(context, *team, player));
    context.SaveOwn("players", player);
    return "copied";
}

const ServerFunctions kFunctions{{"PlayerDataMicroservice.CopyBMBAccount", CopyAccount}};

} // namespace
} // namespace torvane
