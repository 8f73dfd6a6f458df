/*
 * Gives back trade tokens by the clock: AreMissing decides whether there is anything to do, and
 * LastToken in the player's document marks where the count of hours begins. BeginFrame gives
 * nothing until CatchUpTokens has paid, without showing it, for the time away.
 */
#include "player/money/TradeTokens.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/base/Format.h"
#include "player/money/MoneyMemory.h"

namespace torvane {

void TradeTokens::CatchUpTokens() {
    m_isCaughtUp = true;
    BringBack(false);
}

void TradeTokens::BeginFrame() {
    if (m_isCaughtUp) BringBack(true);
}

void TradeTokens::BringBack(bool isShown) {
    if (!AreMissing()) return;
    const DateTime now = World::Current().clock.UtcNow();
    DateTime& last = m_player.Part<MoneyMemory>().LastToken;
    // The device's clock may have been set back.
    last = std::min(last, now);
    // Whole hours only: 150 minutes make 2. The cap comes before the narrowing below, so that a
    // long absence can't overflow.
    const auto comeBack = std::min<int64_t>((now - last) / TokenTimerDuration, EconomyService::MAX_TOKEN);
    const int32_t missing = EconomyService::MAX_TOKEN - m_economy.GetCurrency(Currency::Type::Tradetoken);
    if (comeBack == 0) return;
    last = now;
    m_economy.AddCash(Currency::Tradetokens(std::min(missing, static_cast<int32_t>(comeBack))), isShown);
}

std::string TradeTokens::tokenTimerText() const {
    if (!AreMissing()) return {};
    const auto left = m_player.Part<MoneyMemory>().LastToken + TokenTimerDuration - World::Current().clock.UtcNow();
    return Format("({0}{1})", std::chrono::floor<std::chrono::minutes>(left).count(),
                  LocalizationHelpers::InCapitals(LocalizationHelpers::Localize("Timer.ShortMinute")));
}

} // namespace torvane
