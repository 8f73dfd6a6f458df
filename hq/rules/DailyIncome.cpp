/*
 * Works out the day's merchandise income, offers it until its date is settled, and pays it.
 * Waiting computes the amount and its shares, and Collect takes that Day back, so what was shown
 * is what is paid. EndFrame looks about once a second whether to announce an income or to close a
 * day that has none. DailyIncomeDays in the player's record is the common memory: a date in it is
 * settled.
 */
#include "hq/rules/DailyIncome.h"

#include "core/events/EventService.h"
#include "core/time/GameClock.h"
#include "engine/base/LetterCase.h"
#include "hq/rules/HeadquartersMemory.h"
#include "player/PlayerEvents.h"
#include "player/money/EconomyService.h"
#include "player/races/RaceMemory.h"

#include <cmath>

namespace torvane {
namespace {

// What a card has of a stat, without decimals.
float WholeStat(const Item& card, std::string_view name) {
    float sum = 0;
    for (const CharacterStats& stat : card.ItemStats) {
        // Each value is rounded down by itself, so 12.9 counts as 12; names are compared in upper
        // case.
        if (ToUpperCase(stat.name) == name) sum += std::floor(stat.value);
    }
    return sum;
}

// Raised by the multipliers of all.
int32_t SumUp(const ItemList& cards, const std::string& stat) {
    float sum = 0;
    float factor = 1;
    for (const auto& card : cards) {
        sum += WholeStat(*card, stat);
        for (const CharacterStats& other : card->ItemStats) {
            // Percentages add up and don't compound: cards with 100 and 60 and multipliers of 10
            // and 15 give 160 * 1.25 = 200.
            if (ToUpperCase(other.name) == stat + "_MULTIPLIER") factor += other.value / 100;
        }
    }
    // Halves go to the even neighbour.
    return static_cast<int32_t>(std::nearbyint(sum * factor));
}

} // namespace

int32_t DailyIncome::Compute() const {
    const ItemList cards = m_player.Inventory.GetEquipedItemsByType(InventoryItem::MARKETING);
    return SumUp(cards, "DAILY_INCOME") + SumUp(cards, "CAPACITY") * m_player.Part<RaceMemory>().YesterdayRaceCompeted;
}

std::vector<DailyIncome::Share> DailyIncome::ShareOut(int32_t amount) const {
    const auto races = static_cast<float>(m_player.Part<RaceMemory>().YesterdayRaceCompeted);
    std::vector<std::pair<int32_t, double>> weights;
    double total = 0;
    for (const auto& card :
         m_player.Inventory.GetEquipedItemsByType(InventoryItem::MARKETING, Subcategory::MERCHANDISING)) {
        const float income = WholeStat(*card, "DAILY_INCOME");
        if (income < 1) continue;
        weights.emplace_back(card->Slot, income + races * WholeStat(*card, "CAPACITY"));
        total += weights.back().second;
    }
    std::vector<Share> shares;
    double part = 0;
    int32_t given = 0;
    for (const auto& [slot, weight] : weights) {
        part += weight;
        // Rounds the running sum and gives each card the difference, so no unit is lost: 100 among
        // three equal weights goes 33, 67, 100 and yields 33, 34, 33.
        const auto sum = static_cast<int32_t>(std::lround(amount * part / total));
        shares.push_back({slot, sum - std::exchange(given, sum)});
    }
    return shares;
}

std::optional<DailyIncome::Day> DailyIncome::Waiting() const {
    const DateTime now = Now();
    if (m_player.Part<HeadquartersMemory>().DailyIncomeDays.Contains(now)) return std::nullopt;
    const int32_t amount = Compute();
    if (amount < 1) return std::nullopt;
    return Day{now, amount, ShareOut(amount)};
}

bool DailyIncome::Collect(const Day& day, bool playAnimation) {
    HeadquartersMemory& memory = m_player.Part<HeadquartersMemory>();
    // Marks the date before any cash is added, so a second call for the same day stops here.
    if (!memory.DailyIncomeDays.Add(day.date)) return false;
    memory.LastDailyIncomeCollect = Now();
    System<EconomyService>().AddCash(Currency::Cash(day.amount), playAnimation);
    m_player.RequestSaveUser();
    EventService::Raise(OnDailyIncomeCollected{day.amount});
    return true;
}

// A day that begins without merchandise brings nothing later. While the player sets up his marketing it is left open.
// One that begins in a race waits for the home, which tells of it.
void DailyIncome::EndFrame() {
    const World& world = World::Current();
    const double time = world.clock.UnscaledTime();
    if (time < m_nextCheck || !m_player.FirstTimeLoadExecuted || !world.scenes.IsLoaded("HQ")) return;
    m_nextCheck = time + 1;
    HeadquartersMemory& memory = m_player.Part<HeadquartersMemory>();
    const int record = m_player.RecordNumber();
    if (memory.DailyIncomeDays.Contains(Now())) {
        // Forgets the announcement, so that the next date's income is announced again.
        m_announcedRecord = -1;
    } else if (Compute() >= 1) {
        // Raised once for a record, though this branch is taken at each check until the income is
        // collected.
        if (std::exchange(m_announcedRecord, record) != record) EventService::Raise(OnDailyIncomeWaiting{});
    } else if (!m_player.IsScreenHoldingSaves()) {
        memory.DailyIncomeDays.Add(Now());
        m_player.RequestSaveUser();
    }
}

} // namespace torvane
