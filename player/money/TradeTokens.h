#pragma once
#include "player/money/EconomyService.h"

namespace torvane {

// Trade tokens come back, one an hour, until there are four. They go by the device's clock, which also runs while the
// game doesn't.
class TradeTokens : public WorldSystem {
public:
    static constexpr std::chrono::minutes TokenTimerDuration{60};

    // Gives what has come back since the last start.
    void CatchUpTokens();
    // "(12M)" until the next one; empty when there are enough.
    std::string tokenTimerText() const;

    void BeginFrame() override;

private:
    // All whose hours have passed: the game may have slept in the background for longer than one.
    void BringBack(bool isShown);
    bool AreMissing() const { return m_economy.GetCurrency(Currency::Type::Tradetoken) < EconomyService::MAX_TOKEN; }

    UserService& m_player = System<UserService>();
    EconomyService& m_economy = System<EconomyService>();
    bool m_isCaughtUp = false;
};

} // namespace torvane
