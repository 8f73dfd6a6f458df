#include "player/money/EconomyService.h"

#include "core/events/EventService.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "player/PlayerEvents.h"

namespace torvane {

void EconomyService::Change(const std::string& code, int64_t change, bool isShown) {
    const int32_t oldAmount = GetCurrency(code);
    const int64_t sum = std::clamp<int64_t>(oldAmount + change, 0, std::numeric_limits<int32_t>::max());
    const auto newAmount = static_cast<int32_t>(sum);
    if (code == "TRADETOKEN" && oldAmount >= MAX_TOKEN && newAmount < MAX_TOKEN) {
        // The first one begins to come back only now.
        m_player.User.LastToken = World::Current().clock.UtcNow();
    }
    m_player.User.SetCurrency(code, newAmount);
    m_player.RequestSaveUser();
    EventService::Raise(OnCurrencyChanged{code, oldAmount, newAmount, isShown});
}

void EconomyService::AddCash(const std::string& code, int32_t amount, bool playAnimation) {
    Log::Information(Format("Gaining {0} {1}", amount, code));
    Change(code, amount, playAnimation && amount > 0);
}

bool EconomyService::BuyItem(const std::string& code, int32_t cost) {
    if (cost < 0) {
        Log::Error("Negative cost is invalid");
        return false;
    }
    Change(code, -static_cast<int64_t>(cost), false);
    return true;
}

bool EconomyService::BuyLivery(int32_t liveryId, int32_t price, bool isCarUnlock) {
    if (!CanBuyItem("HARD", price)) return false;
    if (price > 0) BuyItem("HARD", price);
    User& user = m_player.User;
    if (std::ranges::find(user.ownedLiveries, liveryId) == user.ownedLiveries.end()) {
        user.ownedLiveries.push_back(liveryId);
    }
    const int32_t car = LiveryPrices::CarOf(liveryId);
    const bool hasCar = std::ranges::find(user.purchasedCars, car) != user.purchasedCars.end();
    if (hasCar || isCarUnlock || user.usedLiveries.contains(car)) user.usedLiveries[car] = liveryId;
    m_player.RequestSaveUser();
    return true;
}

} // namespace torvane
