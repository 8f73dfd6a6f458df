#include "progression/rules/MilestoneClaims.h"

#include "cards/rules/PackQueue.h"
#include "core/events/EventService.h"
#include "engine/base/Log.h"
#include "engine/platform/Settings.h"
#include "hq/rules/CreationService.h"
#include "player/PlayerEvents.h"
#include "player/money/EconomyService.h"

namespace torvane {
namespace {

template <class Milestone>
Milestone* FindIn(std::vector<Milestone>& milestones, const std::string& id) {
    const auto found = std::ranges::find(milestones, id, &NewMilestoneContent::id);
    return found == milestones.end() ? nullptr : &*found;
}

bool IsWaiting(const NewMilestoneContent& milestone, int32_t playersPoints) {
    return !milestone.isClaimed && milestone.pointsValue <= playersPoints;
}

// Empty without one.
std::string BoosterOf(const NewMilestoneContent* milestone) {
    if (!milestone || !milestone->isConsumable || milestone->consumable.boosters.empty()) return {};
    if (milestone->consumable.boosters.size() > 1) {
        Log::Error("Can't handle more than one booster per reward for now");
    }
    return milestone->consumable.boosters.front();
}

void Pay(const NewProgressionConsumableContent& reward) {
    for (const Currency& amount : {Currency::Cash(reward.softCurrency), Currency::Credits(reward.hardCurrency)}) {
        if (amount.Value > 0) System<EconomyService>().AddCash(amount);
    }
}

} // namespace

const NewMilestoneContent* MilestoneClaims::Find(const std::string& id) const {
    if (const auto* level = FindIn(m_levels.GetMilestones(), id)) return level;
    return FindIn(m_leagues.GetMilestones(), id);
}

bool MilestoneClaims::CanClaim(const std::string& id) const {
    if (IsClaiming()) return false;
    if (const auto* level = FindIn(m_levels.GetMilestones(), id)) return IsWaiting(*level, m_player.User.XP);
    const auto* division = FindIn(m_leagues.GetMilestones(), id);
    return division && IsWaiting(*division, m_player.User.LeaguePoints());
}

Task<bool> MilestoneClaims::Claim(std::string id) {
    if (!CanClaim(id)) co_return false;
    const SaveHold hold = m_player.PreventSaves();
    std::shared_ptr<const void> running = std::make_shared<char>();
    m_running = running;
    m_record = m_player.RecordNumber();

    const std::string booster = BoosterOf(Find(id));
    std::optional<BoosterDraws::Cards> drawn = BoosterDraws::Cards();
    if (!booster.empty()) drawn = co_await System<BoosterDraws>().DrawBooster(booster);
    if (!drawn) co_return false;
    running.reset();
    Settle(id, *drawn);
    co_return true;
}

// Recorded first, so that nobody who hears of the gifts can claim it again.
void MilestoneClaims::Settle(const std::string& id, const BoosterDraws::Cards& drawn) {
    if (auto* level = FindIn(m_levels.GetMilestones(), id)) {
        RecordClaim(m_player, *level);
        Grant(*level, drawn);
    } else if (auto* step = FindIn(m_leagues.GetMilestones(), id)) {
        const bool isDivision = KindOf(*step) == LeagueMilestoneKind::Division;
        isDivision ? m_leagues.Claim(*step) : RecordClaim(m_player, *step);
        // Divisions unlock things and may pay besides.
        if (isDivision && !step->isConsumable) Pay(step->consumable);
        Grant(*step, drawn);
    }
    EventService::Raise(OnMilestoneClaimed{id});
}

void MilestoneClaims::Grant(const NewMilestoneContent& milestone, const BoosterDraws::Cards& drawn) {
    // Lights the way to them.
    if (milestone.unlocks.dailyRaces) {
        System<Settings>().SetInt("TRNewLabel", 1);
        System<Settings>().Save();
    }
    if (milestone.isConsumable) {
        Pay(milestone.consumable);
        ShowCards(milestone.consumable, drawn);
    } else if (!milestone.unlocks.buildings.empty()) {
        Order(milestone.unlocks.buildings);
        m_tutorial.GoOnWithBuilding();
    }
}

void MilestoneClaims::ShowCards(const NewProgressionConsumableContent& reward, const BoosterDraws::Cards& drawn) {
    constexpr int32_t kFirstJoker = 100;
    PackQueue& queue = System<PackQueue>();
    if (!drawn.empty()) queue.AddBoosterToQueue(drawn, reward.boosters.front());
    if (!reward.cardIDs.empty()) queue.AddIndividualCardsToQueue(reward.cardIDs);
    std::vector<int32_t> jokers;
    for (const int32_t category : reward.jokerCategories) {
        System<BoosterDraws>().AddJoker(category);
        jokers.push_back(kFirstJoker + category);
    }
    if (!jokers.empty()) queue.AddIndividualCardsToQueue(std::move(jokers));
}

void MilestoneClaims::Order(const std::vector<BuildingType>& buildings) {
    for (const BuildingType building : buildings) {
        if (m_player.GetBuildingLevel(building) < 1) System<CreationService>().CreateBuilding(building);
    }
}

Task<std::string> MilestoneClaims::ClaimDivisionsUpTo(int32_t points) {
    if (IsClaiming()) co_await Until([this] { return !IsClaiming(); });
    std::vector<std::string> reached;
    for (const NewLeagueMilestonesContent& milestone : m_leagues.GetMilestones()) {
        const bool isMeant = KindOf(milestone) != LeagueMilestoneKind::Step && milestone.pointsValue <= points;
        if (isMeant && CanClaim(milestone.id)) reached.push_back(milestone.id);
    }
    std::string highest;
    for (const std::string& id : reached) {
        if (co_await Claim(id)) highest = id;
    }
    co_return highest;
}

void MilestoneClaims::OrderMissingBuildings() {
    for (const NewLevelMilestonesContent& level : m_levels.GetMilestones()) {
        if (level.isClaimed && !level.isConsumable) Order(level.unlocks.buildings);
    }
}

} // namespace torvane
