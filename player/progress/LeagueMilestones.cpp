/*
 * Loads the season's league milestones and answers from them what is claimed, waiting, revealed or
 * unlocked. Load builds the rewards and the unlock tables, sorts the milestones by points, then
 * hands the ladder made from the divisions to LeagueUpService and has it work out the player's
 * league again. Waiting rewards and revealed cards go by the player's points, packs by the claimed
 * flags, cars and circuits by the league kept in the user. Before the first Load the tables are
 * empty: circuits then count as open and car categories as locked.
 */
#include "player/progress/LeagueMilestones.h"

#include "backend/client/BackendContentService.h"
#include "core/events/EventService.h"
#include "core/time/GameClock.h"
#include "engine/base/Contains.h"
#include "player/PlayerEvents.h"
#include "player/progress/CareerMemory.h"

#include <set>

namespace torvane {
namespace {

constexpr int32_t kEverySeason = -1;

bool IsDivision(const NewLeagueMilestonesContent& milestone) {
    return KindOf(milestone) == LeagueMilestoneKind::Division;
}
size_t DivisionOf(const std::string& id) {
    // "L1D4" gives 4. Only one digit is read, so a league can have at most nine divisions.
    if (id.size() < 4 || id[3] < '0' || id[3] > '9') throw std::runtime_error("No division: " + id);
    return static_cast<size_t>(id[3] - '0');
}
// A smaller value is a higher league.
bool IsUnlocked(LeagueType league, LeagueType playersLeague) { return league >= playersLeague; }

// Every division ends where the next one begins.
LeagueLadder MakeLadder(const std::vector<NewLeagueMilestonesContent>& milestones,
                        const std::vector<int32_t>& divisionsPerLeague) {
    constexpr int32_t kNever = std::numeric_limits<int32_t>::max();
    std::vector<std::vector<int32_t>> begins;
    // One slot for each division, the lowest first. A division that no milestone names keeps
    // kNever.
    for (const int32_t divisions : divisionsPerLeague) begins.emplace_back(divisions, kNever);
    for (const NewLeagueMilestonesContent& milestone : milestones) {
        if (!IsDivision(milestone)) continue;
        const auto rank = static_cast<size_t>(LeagueLadder::RankOf(static_cast<int32_t>(milestone.leagueType)));
        const size_t division = DivisionOf(milestone.id);
        // Division 0 would point one past the end of the row.
        if (rank >= begins.size() || division == 0 || division > begins[rank].size()) continue;
        // Division 1 is the highest, so the number counts from the back: in a league of four, D4
        // goes to slot 0 and D1 to slot 3.
        int32_t& begin = begins[rank][begins[rank].size() - division];
        begin = std::min(begin, milestone.pointsValue);
    }
    std::vector<std::vector<int32_t>> ends;
    // Rank 0 is left out, and the last rank gets no row of its own: its first begin only closes
    // the rank below. The leagues used here need at least one division each, or begin() + 1 and
    // front() would reach past an empty row.
    for (size_t rank = 1; rank + 1 < begins.size(); ++rank) {
        ends.emplace_back(begins[rank].begin() + 1, begins[rank].end());
        ends.back().push_back(begins[rank + 1].front());
    }
    return LeagueLadder(std::move(ends));
}

} // namespace

Task<> LeagueMilestones::Load(int32_t seasonId) {
    m_milestones = co_await System<BackendContentService>().GetContents<NewLeagueMilestonesContent>(
        NewLeagueMilestonesContent::kContentType);
    std::erase_if(m_milestones, [seasonId](const NewLeagueMilestonesContent& milestone) {
        return milestone.season != seasonId && milestone.season != kEverySeason;
    });
    // Before the sort, as the tables keep the first entry in the documents' order.
    FillTables();
    std::ranges::stable_sort(m_milestones, {}, &NewMilestoneContent::pointsValue);
    m_leagues.SetLadder(MakeLadder(m_milestones, m_leagues.divisionsPerLeague));
    m_leagues.RefreshLeague();
}

// The first milestone that unlocks something counts, in the order of the documents.
void LeagueMilestones::FillTables() {
    const auto& catalogue = System<DatabaseService>();
    const std::vector<std::string>& claimed = m_player.Part<CareerMemory>().ReachedMilestones;
    m_categoryUnlockLeague.clear();
    m_trackUnlockLeague.clear();
    for (NewLeagueMilestonesContent& milestone : m_milestones) {
        GenerateRewards(milestone, catalogue);
        milestone.isClaimed = Contains(claimed, milestone.id);
        for (const int32_t category : milestone.unlocks.carCategories) {
            m_categoryUnlockLeague.try_emplace(category, milestone.leagueType);
        }
        for (const std::string& track : milestone.unlocks.tracks) {
            m_trackUnlockLeague.try_emplace(track, milestone.leagueType);
        }
    }
}

void LeagueMilestones::Claim(NewLeagueMilestonesContent& division, bool isTold) {
    CareerMemory& career = m_player.Part<CareerMemory>();
    const bool hasOffer = isTold && !division.specialOfferID.empty();
    RecordClaim(m_player, division);
    // Starts the offer's time. A claim that shows no offer leaves the earlier date alone.
    if (hasOffer) career.LastMilestoneDate = Now();
    // The flag speaks of the last league's pack, so a milestone with a pack of its own clears it.
    if (!division.leaguePackId.empty()) career.HasPurchasedLeaguePack = false;
    const int32_t hours = hasOffer ? division.offerDurationHours : 0;
    EventService::Raise(OnDivisionPassed{division.leagueType, static_cast<int32_t>(DivisionOf(division.id)), hours});
}

const NewLeagueMilestonesContent* LeagueMilestones::LastClaimedWith(std::string NewMilestoneContent::* offer) const {
    // The list is sorted by points, so the search from the back finds the highest claimed one
    // first.
    for (size_t i = m_milestones.size(); i-- > 0;) {
        if (!(m_milestones[i].*offer).empty() && m_milestones[i].isClaimed) return &m_milestones[i];
    }
    return nullptr;
}

bool LeagueMilestones::IsRewardWaiting() const {
    return std::ranges::any_of(m_milestones, [this](const NewLeagueMilestonesContent& milestone) {
        return KindOf(milestone) == LeagueMilestoneKind::Step && IsReached(milestone) && !milestone.isClaimed;
    });
}

ItemList LeagueMilestones::RevealedCards() const {
    std::vector<int32_t> ids;
    for (const NewLeagueMilestonesContent& milestone : m_milestones) {
        if (!IsReached(milestone)) continue;
        for (const std::string& name : milestone.unlocks.bundles) {
            const Bundle* bundle = System<BundleService>().GetBundle(name);
            if (bundle) std::ranges::copy(bundle->AllItems(), std::back_inserter(ids));
        }
    }
    ItemList cards;
    std::set<int32_t> revealed;
    for (const int32_t id : ids) {
        // insert tells whether the id is new, so a card in two bundles stays at its first place.
        if (revealed.insert(id).second) cards.push_back(System<DatabaseService>().GetItemFromDB(id));
    }
    return cards;
}

std::optional<LeagueType> LeagueMilestones::UnlockLeagueOf(int32_t carCategory) const {
    const auto found = m_categoryUnlockLeague.find(carCategory);
    return found == m_categoryUnlockLeague.end() ? std::nullopt : std::optional(found->second);
}

bool LeagueMilestones::IsCarCategoryUnlocked(int32_t carCategory) const {
    const std::optional<LeagueType> league = UnlockLeagueOf(carCategory);
    return league && IsUnlocked(*league, m_player.User.LeagueType);
}

int32_t LeagueMilestones::GetMaxCarCategory() const {
    // Takes the categories to be numbered from 0 without gaps, so that the map's size is one more
    // than the highest. With 0 unlocked and 1 locked it returns 1, the same as when nothing is
    // unlocked.
    for (auto category = static_cast<int32_t>(m_categoryUnlockLeague.size()); category-- > 0;) {
        if (IsCarCategoryUnlocked(category)) return category + 1;
    }
    return 1;
}

std::optional<LeagueType> LeagueMilestones::UnlockLeagueOf(const std::string& sceneName) const {
    const auto found = m_trackUnlockLeague.find(sceneName);
    return found == m_trackUnlockLeague.end() ? std::nullopt : std::optional(found->second);
}

bool LeagueMilestones::IsTrackUnlocked(const std::string& sceneName) const {
    const std::optional<LeagueType> league = UnlockLeagueOf(sceneName);
    return !league || IsUnlocked(*league, m_player.User.LeagueType);
}

} // namespace torvane
