/*
 * Moves the player's money. Income, returns and prices meet in Change, which keeps the amount in
 * range, asks for a save and raises the event that screens listen to. Pay checks the whole price
 * before it takes anything, and BuyLivery hands over the goods after Pay has succeeded.
 */
#include "player/money/EconomyService.h"

#include "core/events/EventService.h"
#include "core/kinds/LiveryId.h"
#include "engine/base/Contains.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "player/PlayerDeeds.h"
#include "player/PlayerEvents.h"
#include "player/cards/GarageMemory.h"
#include "player/money/CarLiveries.h"
#include "player/money/MoneyMemory.h"

namespace torvane {

void EconomyService::Change(Currency::Type type, int64_t change, Reason reason, bool isShown) {
    const int32_t oldAmount = GetCurrency(type);
    // Added in 64 bits, so nothing overflows before the clamp: the highest amount plus 1000 stays
    // the highest, and an amount can't fall below 0.
    const int64_t sum = std::clamp<int64_t>(oldAmount + change, 0, std::numeric_limits<int32_t>::max());
    const auto newAmount = static_cast<int32_t>(sum);
    // Just the step from full to not full restarts the wait: 4 to 3 does, 3 to 2 leaves the
    // running hour alone.
    if (type == Currency::Type::Tradetoken && oldAmount >= MAX_TOKEN && newAmount < MAX_TOKEN) {
        // The first one begins to come back only now.
        m_player.Part<MoneyMemory>().LastToken = World::Current().clock.UtcNow();
    }
    m_player.User.SetCurrency({newAmount, type});
    m_player.RequestSaveUser();
    EventService::Raise(OnCurrencyChanged{type, oldAmount, newAmount, isShown, reason == Reason::Income});
}

void EconomyService::AddCash(const Currency& income, bool playAnimation) {
    Log::Information(Format("Gaining {0} {1}", income.Value, std::string(income.CurrencyId())));
    Change(income.CurrencyType, income.Value, Reason::Income, playAnimation && income.Value > 0);
}

void EconomyService::GiveBack(const Currency& amount) {
    if (amount.Value > 0) Change(amount.CurrencyType, amount.Value, Reason::Return, true);
}

// With 10 in hand a price of 11 lacks 1; a price that is covered lacks 0.
Currency EconomyService::Missing(const Currency& price) const {
    return {std::max(0, price.Value - GetCurrency(price.CurrencyType)), price.CurrencyType};
}

bool EconomyService::Pay(const Currency& price) {
    if (price.Value < 0) {
        Log::Error("Negative cost is invalid");
        EventService::Raise(OnInvalidCost{});
    }
    if (!CanPay(price)) return false;
    // A price of 0 succeeds without a save or an event.
    if (price.Value > 0) Change(price.CurrencyType, -static_cast<int64_t>(price.Value), Reason::Price);
    return true;
}

bool EconomyService::BuyLivery(int32_t liveryId, const Currency& price, bool isCarUnlock) {
    GarageMemory& memory = m_player.Part<GarageMemory>();
    const bool isOwned = System<CarLiveries>().GetAvailableCarLivery(liveryId) == CarLiveryUnlockStatus::OWNED;
    // Ownership is asked first, so a livery that the player has isn't charged again.
    if (isOwned || !Pay(price)) return false;
    memory.OwnedLiveries.push_back(liveryId);
    const int32_t car = CarOfLivery(liveryId);
    const bool hasCar = Contains(memory.PurchasedCars, car);
    const auto worn = memory.UsedLiveries.find(car);
    // Read before the map changes, because the event tells what the car wore until now.
    const int32_t wornBefore = worn == memory.UsedLiveries.end() ? 0 : worn->second;
    if (hasCar || isCarUnlock || wornBefore != 0) memory.UsedLiveries[car] = liveryId;
    m_player.RequestSaveUser();
    EventService::Raise(OnNewLiveryAcquired{liveryId, price, wornBefore});
    return true;
}

} // namespace torvane
