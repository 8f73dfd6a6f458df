/*
 * Turns a stored player or one of the league's teams into what others are shown: a full profile, a
 * small team record, or a hit in a search by name. A league team is first written into a
 * StoredPlayer, so that both kinds pass through the same MakePublicData and are measured alike.
 * GetPublicData and GetSmallData choose the source by the id they get, the stored documents before
 * the league, and throw when neither knows it. The league is asked for the day that LoadDay gives.
 */
#include "backend/local/PublicProfile.h"

#include "backend/local/CardGrowth.h"
#include "backend/local/RivalLeague.h"
#include "backend/local/ServerFunctions.h"
#include "backend/local/Standings.h"
#include "cards/items/CharacterStats.h"
#include "core/kinds/LiveryId.h"
#include "engine/base/Capitals.h"
#include "engine/base/Contains.h"
#include "engine/base/FindIn.h"
#include "engine/base/LetterCase.h"
#include "engine/base/Texts.h"
#include "engine/scene/World.h"

#include <algorithm>

namespace torvane {
namespace {

// The stats that make up the index. Each is looked up as it stands here and again with
// "_MULTIPLIER" behind it, so the names have to be in capitals like the keys of the sums.
constexpr std::array<std::string_view, 4> kStats{"ACCELERATION", "TOP_SPEED", "HANDLING", "RELIABILITY"};

struct Performance {
    int32_t index = 0;
    int32_t ceiling = 0;
};

// Adds up the stats of all items in use by name, then makes one index of them. Items that are not
// in use or that the content doesn't know add nothing, so an empty list gives 0 for both numbers.
Performance MeasureCards(const ServerContent& content, const std::vector<ItemStruct>& items) {
    const CardGrowth growth(content);
    std::map<std::string, int32_t> sums;
    for (const ItemStruct& item : items) {
        const AllItemsContent* card = item.IsUsed ? content.FindItem(item.Id) : nullptr;
        if (!card) continue;
        // Others see it as it was before its last level.
        for (const ItemStatStruct& stat : card->ItemStats) {
            // The names are raised to capitals because the lookups below are in capitals. A card
            // of level 5 adds what StatAt gives for 4.
            sums[ToUpperCase(stat.Name)] += growth.StatAt(*card, stat, item.Level - 1);
        }
    }
    // A name that no card has brought reads as 0. Without a PIMAX among the cards the ceiling is
    // therefore 0, and the cap below lets no index rise above it.
    Performance result{.index = 0, .ceiling = sums["PIMAX"]};
    for (const std::string_view stat : kStats) {
        const std::string name(stat);
        // Multipliers are percentages and add up before they are applied: a sum of 200 with
        // multipliers of 10 and 15 gives 200 * 1.25 = 250. Each stat is rounded by itself before
        // it joins the index, so rounding only the total could give another number.
        result.index += RoundUpStat(sums[name] * (1 + sums[name + "_MULTIPLIER"] / 100.0));
    }
    result.index = std::min(result.index, result.ceiling);
    return result;
}

// The first car in use wins; if none is, the first one bought stands in. The result is null when
// there is no car at all, so callers have to check it.
const AllItemsContent* CarInUse(const ServerContent& content, const std::vector<ItemStruct>& items,
                                const std::vector<int32_t>& purchasedCars) {
    for (const ItemStruct& item : items) {
        if (item.IsUsed && content.IsCar(item.Id)) return content.FindItem(item.Id);
    }
    return purchasedCars.empty() ? nullptr : content.FindItem(purchasedCars.front());
}

// Takes the first used livery that belongs to the car. A car without one gets its livery number 1.
int32_t LiveryOf(int32_t car, const std::vector<int32_t>& usedLiveries) {
    const auto* found = FindWhere(usedLiveries, [car](int32_t livery) { return CarOfLivery(livery) == car; });
    return found ? *found : LiveryIdOf(car, 1);
}

// The record of one of the league's teams, as far as others see it at a glance.
StoredPlayer MakePlayer(const SmallPlayerDataStruct& team) {
    // Whatever isn't set here keeps its default. The profile needs liveries, cars and race counts
    // too, and adds them itself.
    StoredPlayer player;
    player.PlayerId = team.PlayerId;
    player.Name = team.Name;
    player.Level = team.Level;
    player.LeaguePoints = team.LeaguePoints;
    player.SelectedFlag = team.SelectedFlag;
    player.HasPurchasedVipSubscription = team.HasPurchasedVipSubscription;
    return player;
}

// One of each of those cars, but none of those liveries.
std::vector<int32_t> OtherLiveries(const std::vector<int32_t>& liveries) {
    std::vector<int32_t> others;
    for (const int32_t livery : liveries) {
        const int32_t classic = LiveryIdOf(CarOfLivery(livery), 1);
        // Number 1 becomes number 2, and any other number becomes 1: a car in livery 3 comes back
        // in 1. This counts on the ids of a car's liveries following one another.
        others.push_back(livery == classic ? classic + 1 : classic);
    }
    return others;
}

// Whoever is in the caller's next race comes as he lines up there: with drivers and colours that the caller doesn't
// have.
std::optional<SmallPlayerDataStruct> FindOpponent(ServerContext& context, const std::string& playerId) {
    const auto race = context.LoadOwn<MatchMakingResultStrings>("opponents");
    // A team outside the next race is shown just as the league has it, without any change of
    // drivers or colours.
    if (!Contains(race.opponentsId, playerId)) return context.league.Find(playerId, LoadDay(context));
    std::vector<int32_t> ownCards;
    for (const ItemStruct& card : context.LoadOwn<Inventory>("inventories").Data) {
        if (card.IsUsed) ownCards.push_back(card.Id);
    }
    for (SmallPlayerDataStruct& team : context.league.FindField(race.opponentsId, ownCards, LoadDay(context))) {
        if (team.PlayerId != playerId) continue;
        // The colours are changed only after the field is made, and for this one team, since the
        // others are not returned.
        team.UsedLiveries = OtherLiveries(context.LoadOwn<StoredPlayer>("players").UsedLiveries);
        return std::move(team);
    }
    // Reached when the race lists the id but the field has no such team; GetSmallData then reports
    // the player as unknown.
    return std::nullopt;
}

} // namespace

PublicData MakePublicData(const ServerContent& content, const StoredPlayer& player,
                          const std::vector<ItemStruct>& items, const PlayerPerf& perf) {
    const Performance performance = MeasureCards(content, items);
    // League and division are worked out from the points and not taken from the record, so the
    // profile can't show a league that disagrees with its points.
    const LeagueLadder::Place place = content.ladder.PlaceOf(player.LeaguePoints);
    PublicData data{.PictureId = player.PictureUploadID,
                    .Flag = player.SelectedFlag,
                    .TeamName = player.Name,
                    .LeagueType = LeagueLadder::TypeOf(place.league),
                    .Division = place.division,
                    .Level = player.Level,
                    .CurrentLivery = {},
                    .TotalRaceCompleted = player.TotalRaceCompeted,
                    .TotalRaceWon = player.TotalRaceWon,
                    .TireStrategy = perf.TireStrat,
                    .Overtaking = perf.Overtaking,
                    .DriverPace = perf.DriverPace,
                    .CarsOwned = static_cast<int32_t>(player.PurchasedCars.size()),
                    .DistanceDriven = static_cast<float>(player.TotalMetersTraveled),
                    .Pi = performance.index,
                    .MaxPi = performance.ceiling,
                    .HasPurchasedRacePass = player.HasPurchasedRacePass,
                    .HasPurchasedVipSubsciption = player.HasPurchasedVipSubscription,
                    .LeaguePoints = player.LeaguePoints};
    for (const ItemStruct& item : items) {
        const bool isCar = content.IsCar(item.Id);
        // A bool adds 1 or 0. Cars lie among the items too but are left out here, as CarsOwned
        // comes from the purchased cars.
        data.CardsOwned += !isCar;
        data.CardsEquipped += !isCar && item.IsUsed;
    }
    // Without a car the rarity keeps its default and the livery stays an empty text.
    if (const AllItemsContent* car = CarInUse(content, items, player.PurchasedCars)) {
        data.CarRarity = static_cast<CardRarity>(car->CardRarity);
        data.CurrentLivery = std::to_string(LiveryOf(car->ID, player.UsedLiveries));
    }
    return data;
}

PublicData MakePublicData(const ServerContent& content, const SmallPlayerDataStruct& team) {
    StoredPlayer player = MakePlayer(team);
    player.UsedLiveries = team.UsedLiveries;
    player.TotalRaceCompeted = team.TotalRankedRaces;
    // Wins are reckoned as two in five: 50 races give 20. Multiplying first matters, because 2 / 5
    // in whole numbers is 0. What is left over is dropped, so 7 races give 2.
    player.TotalRaceWon = team.TotalRankedRaces * 2 / 5;
    // Five laps of some five kilometres, by two cars.
    player.TotalMetersTraveled = team.TotalRankedRaces * 50000.0;
    // The purchased cars have to be filled before the profile is made, which counts them and falls
    // back on the first when none is in use.
    for (const ItemStruct& item : team.items) {
        if (content.IsCar(item.Id)) player.PurchasedCars.push_back(item.Id);
    }
    PublicData data = MakePublicData(content, player, team.items, team.playerPerf);
    // It has more than it sends into a race.
    const RivalLeague::Wealth wealth = RivalLeague::WealthAt(team.LeaguePoints);
    // Has to come after the profile is made, which counts only the team's items. The larger number
    // stays: 8 cards with a wealth of 40 show as 40, but a team never shows fewer than it has with
    // it.
    data.CardsOwned = std::max(data.CardsOwned, wealth.cards);
    data.CarsOwned = std::max(data.CarsOwned, wealth.cars);
    return data;
}

// Streak and race count may be absent from the record and then become 0. League and division
// follow from the points, as in the profile.
SmallPlayerDataStruct MakeSmallData(const ServerContent& content, const StoredPlayer& player,
                                    const Inventory& inventory, const PlayerPerf& perf) {
    const LeagueLadder::Place place = content.ladder.PlaceOf(player.LeaguePoints);
    return {.PlayerId = player.PlayerId,
            .Name = player.Name,
            .League = place.league,
            .LeaguePoints = player.LeaguePoints,
            .Level = player.Level,
            .Division = place.division,
            .PictureUploadID = player.PictureUploadID,
            .SelectedFlag = player.SelectedFlag,
            .HasPurchasedVipSubscription = player.HasPurchasedVipSubscription,
            .UsedLiveries = player.UsedLiveries,
            .LiveryColors = player.LiveryColors,
            .InRaceLeaguePoints = player.InRaceLeaguePoints,
            .WinStreak = player.WinStreak.value_or(0),
            .TotalRankedRaces = player.TotalRankedRaces.value_or(0),
            .HasPurchasedRacePass = player.HasPurchasedRacePass,
            .CountryCode = player.CountryCode,
            .items = inventory.Data,
            .playerPerf = perf};
}

PublicData GetPublicData(ServerContext& context, std::string playerId) {
    if (playerId == context.playerId) {
        return MakePublicData(context.content, context.LoadOwn<StoredPlayer>("players"),
                              context.LoadOwn<Inventory>("inventories").Data,
                              context.LoadOwn<PlayerPerf>("playerPerf"));
    }
    const auto team = context.league.Find(playerId, LoadDay(context));
    if (!team) throw std::invalid_argument("There is no player " + playerId);
    return MakePublicData(context.content, *team);
}

SmallPlayerDataStruct GetSmallData(ServerContext& context, std::string playerId) {
    // Teams of this device: the own one, and one that an outside account leads to.
    if (playerId == context.playerId || context.store.Find("players", playerId)) {
        // Stored teams come before the league, so an id that both know gives the stored record.
        return MakeSmallData(context.content, context.Load<StoredPlayer>("players", playerId),
                             context.Load<Inventory>("inventories", playerId),
                             context.Load<PlayerPerf>("playerPerf", playerId));
    }
    // Goes through FindOpponent and not straight to the league, so that a team of the next race
    // has the drivers and colours it will race with.
    const auto team = FindOpponent(context, playerId);
    if (!team) throw std::invalid_argument("There is no player " + playerId);
    return *team;
}

namespace {

// The game sends a pattern in which special characters are escaped; here it is a plain part of the name.
std::string WithoutEscapes(std::string_view pattern) {
    std::string text;
    for (size_t i = 0; i < pattern.size(); ++i) {
        // Skips the backslash and keeps what follows: "A\.B" becomes "A.B", and two backslashes
        // become one. A single one at the very end has nothing to escape and stays.
        if (pattern[i] == '\\' && i + 1 < pattern.size()) ++i;
        text += pattern[i];
    }
    return text;
}

// That name first, then those that begin so, then all others that have it somewhere.
std::vector<std::string> FindPlayersByName(ServerContext& context, std::string regex) {
    constexpr size_t kMostFound = 20;
    const std::string& language = System<Texts>().Language();
    // The pattern and the names are raised by the same language's rules, so small and capital
    // letters count as equal. An empty pattern is found in every name.
    const std::string wanted = ToCapitals(language, WithoutEscapes(regex));
    const std::vector<SmallPlayerDataStruct> teams = context.league.TeamsOn(LoadDay(context));
    // Holds pointers into the teams above, which must stay alive and unchanged until the answers
    // are written.
    std::array<std::vector<const SmallPlayerDataStruct*>, 3> found;
    for (const SmallPlayerDataStruct& team : teams) {
        const std::string name = ToCapitals(language, team.Name);
        if (name.find(wanted) == std::string::npos) continue;
        // For "RED", the name "Red" has rank 0, "Red Fox" 1 and "Team Red" 2.
        const size_t rank = name == wanted ? 0 : name.starts_with(wanted) ? 1 : 2;
        found.at(rank).push_back(&team);
    }
    std::vector<std::string> best;
    for (const auto& equals : found) {
        for (const SmallPlayerDataStruct* team : equals) {
            // The limit holds for all three ranks together, so twenty better hits leave no room
            // for weaker ones.
            if (best.size() < kMostFound) best.push_back(ToJson(MakePlayer(*team)).Write());
        }
    }
    return best;
}

// Two names lead to each of the first two functions, so a change to either function shows in both
// services.
const ServerFunctions kFunctions{
    {"MatchMakingMicroservice.GetOpponentPublicData", GetPublicData},
    {"MatchMakingMicroservice.FindMatchmakePlayerData", GetSmallData},
    {"PlayerDataMicroservice.GetPlayerPublicData", GetPublicData},
    {"PlayerDataMicroservice.FindSmallPlayerData", GetSmallData},
    {"PlayerDataMicroservice.FindPlayersByName", FindPlayersByName},
};

} // namespace
} // namespace torvane
