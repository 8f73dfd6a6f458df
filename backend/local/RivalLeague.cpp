/*
 * Makes the other teams from the content and answers for them: their standings on a day, one team
 * with its cars and cards, the opponents of a race. The constructor fills `m_teams` once with the
 * plain facts; cars and cards are drawn in `Find` from a generator seeded with the team's index,
 * so the same ones come out each time. That index ties it together: it gives the id, the seed and
 * the pace of the daily swing, and it tells the regular teams, which come first, from the crowd.
 */
#include "backend/local/RivalLeague.h"

#include "backend/local/CardGrowth.h"
#include "core/kinds/LiveryId.h"
#include "engine/base/Contains.h"
#include "engine/base/EnumNames.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <set>

namespace torvane {
namespace {

// Of the strongest regular opponent; the others spread evenly below.
constexpr int32_t kMostPoints = 3900;
// The id is this plus the place in `m_teams`, so a name inserted in the content gives all teams
// after it another id and another seed.
constexpr int32_t kFirstId = 700001;
constexpr int kCarLevel = 2;

// Of all dates: a team always has the same.
template <class Condition>
ContentCards Select(const ServerContent& content, Condition&& condition) {
    // Pointers into `content.items`, in the order of the content. A draw from them can be repeated
    // as long as that order stays.
    ContentCards found;
    for (const AllItemsContent& item : content.items) {
        if (!item.Inactive && condition(item)) found.push_back(&item);
    }
    return found;
}

const RivalTeams::DivisionCards& CardsAt(const RivalTeams& rivals, int32_t leaguePoints) {
    // The last division that begins at or below the points: with divisions from 0 and 300, 299
    // gets the first and 300 the second. Stepping back needs points that aren't below the first
    // division, which `ServerContent` makes sure begins at 0 or lower.
    const auto next =
        std::ranges::upper_bound(rivals.Divisions, leaguePoints, {}, &RivalTeams::DivisionCards::LeaguePoints);
    return *std::prev(next);
}

// A car of each category that the team may race in; the last one is in use.
void AddCars(const ServerContent& content, int32_t category, Random& random, SmallPlayerDataStruct& team) {
    // From the team's own category down to 0. Each one that has cars takes two draws, the car and
    // then livery 1 or 2, so another order would change what the teams own.
    for (int32_t gt = category; gt >= 0; --gt) {
        const auto cars = Select(content, [&](const AllItemsContent& item) {
            return item.Gtcategory == gt && TypeOf(item) == InventoryItem::CAR;
        });
        if (cars.empty()) continue;
        const int32_t id = random.Pick(cars)->ID;
        team.items.push_back(
            {.Id = id, .Level = kCarLevel, .MaxLevel = kCarLevel, .Count = 1, .IsUsed = gt == category});
        team.UsedLiveries.push_back(LiveryIdOf(id, 1 + random.Range(0, 2)));
    }
}

bool IsDriver(const AllItemsContent& card) {
    return AllItemsContent::GetSubcategoryType(card.ItemSubCategory) == Subcategory::DRIVER;
}

// Two drivers of their own, as good as a typical player's.
void AddCards(const ServerContent& content, Random& random, SmallPlayerDataStruct& team) {
    for (const RivalTeams::CardInUse& card : CardsAt(content.rivals, team.LeaguePoints).Cards) {
        const AllItemsContent* typical = content.FindItem(card.Id);
        if (!typical) continue;
        ItemStruct item{
            .Id = card.Id, .Level = card.Level, .MaxLevel = card.Level, .Count = 1, .Slot = card.Slot, .IsUsed = true};
        if (IsDriver(*typical)) {
            // Of the same rarity and not yet in the team, so nobody drives twice for it; the
            // typical driver may come up himself. Level and slot stay those of the typical card.
            const auto drivers = Select(content, [&](const AllItemsContent& other) {
                const bool isTaken = Contains(team.items, other.ID, &ItemStruct::Id);
                return !isTaken && other.CardRarity == typical->CardRarity && IsDriver(other);
            });
            if (drivers.empty()) continue;
            item.Id = random.Pick(drivers)->ID;
        }
        team.items.push_back(item);
    }
}

// Another driver, at the level at which he is as good.
void Replace(const ServerContent& content, const std::set<int32_t>& taken, ItemStruct& driver) {
    const CardGrowth growth(content);
    const int32_t sum = growth.SumAt(*content.FindItem(driver.Id), driver.Level);
    const auto free =
        Select(content, [&](const AllItemsContent& other) { return IsDriver(other) && !taken.contains(other.ID); });
    if (free.empty()) return;
    // How far a driver is from the sum once he has the level that `LevelFor` finds for him. On a
    // tie `min_element` takes the one that comes first in the content.
    const auto difference = [&](const AllItemsContent* other) {
        return std::abs(growth.SumAt(*other, growth.LevelFor(*other, sum)) - sum);
    };
    const AllItemsContent& equal = **std::ranges::min_element(free, {}, difference);
    driver.Id = equal.ID;
    driver.Level = driver.MaxLevel = growth.LevelFor(equal, sum);
}

} // namespace

RivalLeague::RivalLeague(const ServerContent& content) : m_content(content) {
    const auto& regulars = content.rivals.Names;
    const auto last = static_cast<int32_t>(regulars.size()) - 1;
    for (int32_t i = 0; i <= last; ++i) {
        // Of 40 names the second gets 3900 * 1 / 39 = 100 points and the last all 3900. `max`
        // avoids a division by zero for a single name, which gets 0.
        AddTeam(regulars[static_cast<size_t>(i)], kMostPoints * i / std::max(1, last));
    }
    for (const RivalTeams::CrowdTeam& team : content.rivals.Crowd) AddTeam(team, team.LeaguePoints);
}

// League and division are settled here once. `TeamsOn` and `Find` change just the points later,
// which works because `PointsOn` doesn't let a team out of its division.
void RivalLeague::AddTeam(const RivalTeams::TeamName& name, int32_t leaguePoints) {
    constexpr size_t kVipEvery = 10;
    constexpr size_t kFirstVip = 3;
    const LeagueLadder::Place place = m_content.ladder.PlaceOf(leaguePoints);
    const size_t index = m_teams.size();
    SmallPlayerDataStruct team;
    team.PlayerId = std::to_string(kFirstId + static_cast<int32_t>(index));
    team.Name = name.Name;
    team.SelectedFlag = team.CountryCode = name.Flag;
    team.LeaguePoints = leaguePoints;
    team.League = place.league;
    team.Division = place.division;
    team.Level = WealthAt(leaguePoints).level;
    team.TotalRankedRaces = 5 + leaguePoints / 8;
    team.HasPurchasedVipSubscription = index % kVipEvery == kFirstVip;
    m_teams.push_back(std::move(team));
}

// Straight lines between the stages, rounded down. 600 points lie 300 of 565 beyond the stage at
// 300: level 5 + 5 * 300 / 565 = 7, cards 34 + 9 = 43, cars still 1. From 12000 on it stays at the
// last stage; points below 0 have no stage to begin from.
RivalLeague::Wealth RivalLeague::WealthAt(int32_t leaguePoints) {
    // What a daily player has when he gets there.
    struct Stage {
        int32_t leaguePoints;
        Wealth wealth;
    };
    constexpr std::array<Stage, 9> kStages{{{0, {1, 24, 1}},
                                            {300, {5, 34, 1}},
                                            {865, {10, 52, 2}},
                                            {1500, {14, 66, 6}},
                                            {2790, {20, 84, 12}},
                                            {4120, {28, 102, 18}},
                                            {6000, {34, 116, 18}},
                                            {7680, {39, 128, 18}},
                                            {12000, {50, 140, 18}}}};
    const auto next = std::ranges::upper_bound(kStages, leaguePoints, {}, &Stage::leaguePoints);
    if (next == kStages.end()) return kStages.back().wealth;
    const Stage& stage = *std::prev(next);
    const auto between = [&](int32_t from, int32_t to) {
        return from + (to - from) * (leaguePoints - stage.leaguePoints) / (next->leaguePoints - stage.leaguePoints);
    };
    return {between(stage.wealth.level, next->wealth.level), between(stage.wealth.cards, next->wealth.cards),
            between(stage.wealth.cars, next->wealth.cars)};
}

int32_t RivalLeague::PointsInLentCar(int32_t leaguePoints, int32_t form) const {
    // From the lowest league up. From division to division all others race better than their cards, about as much as
    // the player's own ones grow. So nearly the same teams suit a whole league.
    constexpr std::array<int32_t, 5> kPointsOfEquals{190, 500, 1220, 1560, 1070};
    // A single race hardly shows.
    constexpr int32_t kPointsOfForm = 50;
    // From there on cards get hardly better for so many points (`LAG` in art/content/economy.py).
    constexpr int32_t kPlateau = 2640;
    constexpr int32_t kPlateauLength = 2250;
    const int32_t league = m_content.ladder.PlaceOf(leaguePoints).league;
    // With 120 points in the lowest league and a form of 2 this gives 190 + 20 + 100 = 310.
    const int32_t points = kPointsOfEquals.at(static_cast<size_t>(LeagueLadder::RankOf(league) - 1)) +
                           leaguePoints / 6 + kPointsOfForm * form;
    // Jumps over the plateau: 2640 stays, 2641 becomes 4891, and no result lies in between.
    return points > kPlateau ? points + kPlateauLength : points;
}

int32_t RivalLeague::PointsOn(Day day, size_t index) const {
    constexpr int32_t kSwing = 15;
    constexpr int32_t kTopShare = 50;
    const int32_t points = m_teams[index].LeaguePoints;
    if (index < m_content.rivals.Names.size()) return points;
    // Up and down within two to four weeks, each in its own time.
    const int days = 14 + static_cast<int>(index % 15);
    // Index 30 takes 14 days for a round, index 44 takes 28. The offset by the index shifts the
    // phase, so teams of the same pace don't rise and fall together.
    const double turn = static_cast<double>(day.time_since_epoch().count() % days) / days;
    const double wave = std::sin(2 * std::numbers::pi * (turn + static_cast<double>(index) * 0.618));
    // Below 800 points the swing is at most 15, at 6000 points at most 120. Nobody falls below 0.
    const int32_t moved = std::max(0, points + static_cast<int32_t>(wave * std::max(kSwing, points / kTopShare)));
    // Whoever would leave his division stays where he is.
    return m_content.ladder.PlaceOf(moved) == m_content.ladder.PlaceOf(points) ? moved : points;
}

std::vector<SmallPlayerDataStruct> RivalLeague::TeamsOn(Day day) const {
    std::vector<SmallPlayerDataStruct> teams = m_teams;
    for (size_t i = 0; i < teams.size(); ++i) teams[i].LeaguePoints = PointsOn(day, i);
    return teams;
}

std::optional<SmallPlayerDataStruct> RivalLeague::Find(std::string_view id, Day day) const {
    const auto found = std::ranges::find(m_teams, id, &SmallPlayerDataStruct::PlayerId);
    if (found == m_teams.end()) return std::nullopt;
    const auto index = static_cast<size_t>(found - m_teams.begin());
    // The draws have to keep their sequence: a new one in between changes all that follow for the
    // same team.
    Random random(static_cast<int32_t>(index) + 1);
    SmallPlayerDataStruct team = *found;
    team.LiveryColors = {random.Range(0, 10), random.Range(0, 10), random.Range(0, 10)};
    AddCars(m_content, LeagueLadder::RankOf(team.League) - 1, random, team);
    AddCards(m_content, random, team);
    const auto rating = [&] {
        return static_cast<float>(10 + 14 * LeagueLadder::RankOf(team.League) + random.Range(0, 11));
    };
    team.playerPerf = {team.PlayerId, rating(), rating(), rating()};
    // Last of all, since `AddCards` goes by the fixed points: otherwise the cards could change
    // with the daily swing.
    team.LeaguePoints = PointsOn(day, index);
    return team;
}

std::vector<SmallPlayerDataStruct> RivalLeague::FindField(const std::vector<std::string>& ids,
                                                          const std::vector<int32_t>& playersCards, Day day) const {
    std::vector<SmallPlayerDataStruct> field;
    std::vector<ItemStruct*> drivers;
    for (const std::string& id : ids) {
        if (auto team = Find(id, day)) field.push_back(std::move(*team));
    }
    // `drivers` points into `field`, so it is filled after the last team has been added; a growing
    // vector may move its teams.
    for (SmallPlayerDataStruct& team : field) {
        for (ItemStruct& card : team.items) {
            if (IsDriver(*m_content.FindItem(card.Id))) drivers.push_back(&card);
        }
    }
    // `driving` holds who has a seat so far, `taken` also everybody still waiting for one. Whoever
    // comes first keeps his driver, and a replacement must not be in `taken`, or he would clash
    // with a later team. With 7 among the player's cards and 7, 8, 8 here, the 7 and the second 8
    // are exchanged.
    std::set<int32_t> driving(playersCards.begin(), playersCards.end());
    std::set<int32_t> taken = driving;
    for (const ItemStruct* driver : drivers) taken.insert(driver->Id);
    for (ItemStruct* driver : drivers) {
        if (driving.insert(driver->Id).second) continue;
        Replace(m_content, taken, *driver);
        taken.insert(driver->Id);
    }
    return field;
}

MatchMakingResultStrings RivalLeague::FindOpponents(int32_t leaguePoints, size_t amount,
                                                    const std::vector<std::string>& previousOpponents,
                                                    Random& random) const {
    std::vector<const SmallPlayerDataStruct*> nearest;
    for (size_t i = 0; i < m_teams.size(); ++i) {
        const SmallPlayerDataStruct& team = m_teams[i];
        // A crowd team races if its fixed points are beyond those of the strongest regular one.
        const bool races = i < m_content.rivals.Names.size() || team.LeaguePoints > kMostPoints;
        const bool wasThere = Contains(previousOpponents, team.PlayerId);
        if (races && !wasThere) nearest.push_back(&team);
    }
    std::ranges::stable_sort(
        nearest, {}, [&](const SmallPlayerDataStruct* team) { return std::abs(team->LeaguePoints - leaguePoints); });
    // Some of twice as many, or the same two groups would come in turn.
    nearest.resize(std::min(2 * amount, nearest.size()));
    // For 5 opponents, 5 of the nearest 10 are drawn. The rival is then picked from these, so his
    // id is among the opponents' too.
    nearest = random.Shuffle(nearest, static_cast<int32_t>(amount));
    MatchMakingResultStrings result;
    if (nearest.empty()) return result;
    result.rivalId = random.Pick(nearest)->PlayerId;
    for (const SmallPlayerDataStruct* team : nearest) result.opponentsId.push_back(team->PlayerId);
    return result;
}

} // namespace torvane
