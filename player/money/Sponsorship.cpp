/*
 * Limits what sponsors pay within a time window. The equipped marketing cards give the capacity,
 * and MoneyMemory keeps what was earned and when the window began. Reading the earned sum first
 * renews a window that has run out, so callers needn't wait for the check in BeginFrame. A reset
 * that is bought or free starts a new window early and then pays out cash held back in the
 * settings.
 */
#include "player/money/Sponsorship.h"

#include "cards/items/StatOf.h"
#include "core/events/EventService.h"
#include "engine/base/Log.h"
#include "engine/platform/Settings.h"
#include "player/PlayerEvents.h"
#include "player/money/MoneyMemory.h"
#include "player/time/TimedJobs.h"

namespace torvane {
namespace {

constexpr const char* kHighestCap = "MaxSoftCurrencyCap";

} // namespace

int32_t Sponsorship::GetSoftCurrencyCap() const {
    double sum = 0;
    double percent = 0;
    for (const auto& card : m_player.Inventory.GetEquipedItemsByType(InventoryItem::MARKETING)) {
        // Each card is rounded down by itself, while the percentages are added up and applied
        // once: 4000 and 3000 with 10 and 15 percent give 8750.
        sum += std::floor(StatOf(*card, "CAPACITY"));
        percent += StatOf(*card, "CAPACITY_MULTIPLIER");
    }
    const auto capacity = LimitedSum(0, std::llround(std::floor((1 + percent / 100) * sum)));
    Settings& settings = System<Settings>();
    // The highest capacity is kept because the price of a reset is worked out from it, even after
    // cards have been taken off.
    if (settings.GetInt(kHighestCap) < capacity) settings.SetInt(kHighestCap, capacity);
    return capacity;
}

int32_t Sponsorship::GetSoftEarnedToday() {
    CheckTime();
    return m_player.Part<MoneyMemory>().SoftEarnedToday;
}

int32_t Sponsorship::GetEarnableAmount() { return std::max(0, GetSoftCurrencyCap() - GetSoftEarnedToday()); }

void Sponsorship::AddCash(int32_t amount, bool playAnimation) {
    MoneyMemory& memory = m_player.Part<MoneyMemory>();
    // Any room left lets the whole amount through, so the last payment may pass the limit. Without
    // equipped cards the capacity is 0 and nothing is paid.
    if (GetEarnableAmount() > 0) {
        memory.SoftEarnedToday = LimitedSum(memory.SoftEarnedToday, amount);
        m_economy.AddCash(Currency::Cash(amount), playAnimation);
    }
    if (GetEarnableAmount() == 0) EventService::Raise(OnCashLimitReached{});
}

void Sponsorship::Refreshcapacity() {
    MoneyMemory& memory = m_player.Part<MoneyMemory>();
    memory.SoftEarnedToday = 0;
    memory.LastSoftCapReset = Now();
    m_player.RequestSaveUser();
    EventService::Raise(OnSoftCapReset{});
}

bool Sponsorship::HasFreeReset() const {
    return m_player.User.IsRacePassActive() && m_player.Part<MoneyMemory>().HasFreeCapacityReset;
}

Currency Sponsorship::GetResetCapacityPrice() const {
    if (HasFreeReset()) return Currency::Credits(0);
    const int32_t current = GetSoftCurrencyCap();
    const int32_t highest = System<Settings>().GetInt(kHighestCap, current);
    return TimedJobs::GetResetCapacityPrice(NextSoftCapReset() - Now(), highest);
}

bool Sponsorship::ConfirmRefreshCapacity() {
    if (GetSoftEarnedToday() == 0) {
        Log::Error("shouldn't refresh capacity when player hasn't earned anything. it was probably called twice.");
        return false;
    }
    // Asked before paying, so that a bought reset doesn't use up the free one.
    const bool isFree = HasFreeReset();
    if (!m_economy.Pay(GetResetCapacityPrice())) return false;
    if (isFree) m_player.Part<MoneyMemory>().HasFreeCapacityReset = false;
    Refreshcapacity();
    // Comes after the reset, so that this cash finds room in the new window and counts towards it.
    PayHeldCash();
    return true;
}

void Sponsorship::PayHeldCash() {
    constexpr const char* kHeldCash = "storedCash";
    Settings& settings = System<Settings>();
    const int32_t held = settings.GetInt(kHeldCash);
    if (held <= 0) return;
    // Cleared before it is paid, so it can't be paid twice.
    settings.SetInt(kHeldCash, 0);
    AddCash(held, false);
}

void Sponsorship::CheckTime() {
    MoneyMemory& memory = m_player.Part<MoneyMemory>();
    // The clock may have been set back.
    memory.LastSoftCapReset = std::min<DateTime>(memory.LastSoftCapReset, Now());
    // With no capacity the window isn't renewed; that happens at the first check after a card
    // gives some.
    if (NextSoftCapReset() < Now() && GetSoftCurrencyCap() >= 1) Refreshcapacity();
}

void Sponsorship::BeginFrame() {
    constexpr double kPause = 60;
    const double time = World::Current().clock.UnscaledTime();
    if (time < m_nextCheck) return;
    m_nextCheck = time + kPause;
    CheckTime();
}

} // namespace torvane
