#include "backend/local/RivalLeague.h"

#include "engine/base/EnumNames.h"

#include <algorithm>

namespace torvane {
namespace {

// The strongest team's points; the others spread evenly below.
constexpr int32_t kMostPoints = 3900;
constexpr int32_t kFirstId = 700001;
constexpr int kCarLevel = 2;

bool IsOfType(const AllItemsContent& item, InventoryItem type) {
    return AllItemsContent::GetInventoryItemType(item.ItemType) == type;
}

// The pick of one team among cards that suit equally well.
const AllItemsContent& Pick(const std::vector<const AllItemsContent*>& candidates, Random& random) {
    return *candidates[static_cast<size_t>(random.Range(0, static_cast<int32_t>(candidates.size())))];
}

template <class Condition>
std::vector<const AllItemsContent*> Select(const ServerContent& content, Condition&& condition) {
    std::vector<const AllItemsContent*> found;
    for (const AllItemsContent& item : content.items) {
        if (!item.Inactive && condition(item)) found.push_back(&item);
    }
    return found;
}

const RivalTeams::DivisionCards& CardsAt(const RivalTeams& rivals, int32_t leaguePoints) {
    const auto next =
        std::ranges::upper_bound(rivals.Divisions, leaguePoints, {}, &RivalTeams::DivisionCards::LeaguePoints);
    return *std::prev(next);
}

// A car of each category that the team may race in; the last one is in use.
void AddCars(const ServerContent& content, int32_t category, Random& random, SmallPlayerDataStruct& team) {
    for (int32_t gt = category; gt >= 0; --gt) {
        const auto cars = Select(content, [&](const AllItemsContent& item) {
            return item.Gtcategory == gt && IsOfType(item, InventoryItem::CAR);
        });
        if (cars.empty()) continue;
        const int32_t id = Pick(cars, random).ID;
        team.items.push_back(
            {.Id = id, .Level = kCarLevel, .MaxLevel = kCarLevel, .Count = 1, .IsUsed = gt == category});
        team.UsedLiveries.push_back(id * 100 + 1 + random.Range(0, 2));
    }
}

// Two drivers of their own, as good as a typical player's.
void AddCards(const ServerContent& content, Random& random, SmallPlayerDataStruct& team) {
    int32_t driverSlot = 0;
    for (const RivalTeams::CardInUse& card : CardsAt(content.rivals, team.LeaguePoints).Cards) {
        const AllItemsContent* typical = content.FindItem(card.Id);
        if (!typical) continue;
        ItemStruct item{
            .Id = card.Id, .Level = card.Level, .MaxLevel = card.Level, .Count = 1, .Slot = 1, .IsUsed = true};
        if (AllItemsContent::GetSubcategoryType(typical->ItemSubCategory) == Subcategory::DRIVER) {
            const auto drivers = Select(content, [&](const AllItemsContent& other) {
                const bool isTaken = std::ranges::find(team.items, other.ID, &ItemStruct::Id) != team.items.end();
                return !isTaken && other.CardRarity == typical->CardRarity &&
                       AllItemsContent::GetSubcategoryType(other.ItemSubCategory) == Subcategory::DRIVER;
            });
            if (drivers.empty()) continue;
            item.Id = Pick(drivers, random).ID;
            item.Slot = --driverSlot;
        }
        team.items.push_back(item);
    }
}

} // namespace

RivalLeague::RivalLeague(const ServerContent& content) {
    for (size_t i = 0; i < content.rivals.Names.size(); ++i) m_teams.push_back(MakeTeam(content, i));
}

SmallPlayerDataStruct RivalLeague::MakeTeam(const ServerContent& content, size_t index) const {
    Random random(static_cast<int32_t>(index) + 1);
    const RivalTeams::TeamName& name = content.rivals.Names[index];
    const auto last = static_cast<int32_t>(content.rivals.Names.size()) - 1;
    SmallPlayerDataStruct team;
    team.PlayerId = std::to_string(kFirstId + static_cast<int32_t>(index));
    team.Name = name.Name;
    team.SelectedFlag = team.CountryCode = name.Flag;
    team.LeaguePoints = kMostPoints * static_cast<int32_t>(index) / std::max(1, last);
    const LeagueLadder::Place place = content.ladder.PlaceOf(team.LeaguePoints);
    team.League = place.league;
    team.Division = place.division;
    team.Level = 3 + team.LeaguePoints / 100;
    team.TotalRankedRaces = 5 + team.LeaguePoints / 8;
    team.LiveryColors = {random.Range(0, 10), random.Range(0, 10), random.Range(0, 10)};
    AddCars(content, LeagueLadder::RankOf(place.league) - 1, random, team);
    AddCards(content, random, team);
    const auto rating = [&] {
        return static_cast<float>(10 + 14 * LeagueLadder::RankOf(place.league) + random.Range(0, 11));
    };
    team.playerPerf = {team.PlayerId, rating(), rating(), rating()};
    return team;
}

const SmallPlayerDataStruct* RivalLeague::Find(std::string_view id) const {
    const auto found = std::ranges::find(m_teams, id, &SmallPlayerDataStruct::PlayerId);
    return found == m_teams.end() ? nullptr : &*found;
}

MatchMakingResultStrings RivalLeague::FindOpponents(int32_t leaguePoints, size_t amount,
                                                    const std::vector<std::string>& previousOpponents,
                                                    Random& random) const {
    std::vector<const SmallPlayerDataStruct*> nearest;
    for (const SmallPlayerDataStruct& team : m_teams) {
        if (std::ranges::find(previousOpponents, team.PlayerId) == previousOpponents.end()) nearest.push_back(&team);
    }
    std::ranges::stable_sort(
        nearest, {}, [&](const SmallPlayerDataStruct* team) { return std::abs(team->LeaguePoints - leaguePoints); });
    nearest.resize(std::min(amount, nearest.size()));
    MatchMakingResultStrings result;
    if (nearest.empty()) return result;
    const auto rival = static_cast<size_t>(random.Range(0, static_cast<int32_t>(nearest.size())));
    result.rivalId = nearest[rival]->PlayerId;
    for (const SmallPlayerDataStruct* team : nearest) result.opponentsId.push_back(team->PlayerId);
    return result;
}

} // namespace torvane
