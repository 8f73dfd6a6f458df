#include "cards/rules/SignInRewards.h"

#include "player/money/EconomyService.h"

namespace torvane {

bool SignInRewards::IsDue() const {
    const User& user = m_player.User;
    return user.IsMainTutorialDone() && user.hYAuthentified && !user.HasCollectedSignInRewards &&
           m_running != m_player.RecordNumber();
}

Task<std::optional<BoosterDraws::Cards>> SignInRewards::GrantReward() {
    if (!IsDue()) co_return std::nullopt;
    m_running = m_player.RecordNumber();
    // Cards, money and the mark that they were given are saved together.
    const SaveHold hold = m_player.PreventSaves();
    const auto cards = co_await System<BoosterDraws>().DrawBooster(kBooster);
    m_running.reset();
    if (!cards) co_return std::nullopt;
    m_player.User.HasCollectedSignInRewards = true;
    EconomyService& economy = System<EconomyService>();
    economy.AddCash(Currency::Cash(kCash));
    economy.AddCash(Currency::Credits(kCredits));
    m_player.RequestSaveUser();
    co_return cards;
}

} // namespace torvane
