#include "cards/rules/RewardClaims.h"

#include "cards/rules/PackQueue.h"
#include "player/money/EconomyService.h"

namespace torvane {

Task<bool> RewardClaims::Claim(Rewards rewards, Settle settle) {
    if (IsClaiming()) co_return false;
    const SaveHold hold = m_player.PreventSaves();
    std::shared_ptr<const void> running = std::make_shared<char>();
    m_running = running;
    m_record = m_player.RecordNumber();
    const std::optional<Packs> packs = co_await Draw(rewards);
    // From here on nothing waits: whoever hears of the gifts may claim the next ones.
    running.reset();
    if (!packs || !settle()) co_return false;
    Give(rewards, *packs);
    co_return true;
}

Task<bool> RewardClaims::ClaimInTurn(Rewards rewards, Settle settle) {
    const int record = m_player.RecordNumber();
    // Somebody else who has waited may have begun in this frame.
    while (IsClaiming()) co_await Until([this] { return !IsClaiming(); });
    if (record != m_player.RecordNumber()) co_return false;
    co_return co_await Claim(std::move(rewards), std::move(settle));
}

Task<std::optional<RewardClaims::Packs>> RewardClaims::Draw(Rewards rewards) const {
    Packs packs;
    for (const Reward& reward : rewards) {
        if (reward.kind != Reward::Kind::Booster) continue;
        for (int32_t i = 0; i < reward.count; ++i) {
            std::optional<BoosterDraws::Cards> cards =
                co_await System<BoosterDraws>().Draw(reward.booster, reward.isJokerless);
            if (!cards) co_return std::nullopt;
            packs.emplace_back(reward.booster, std::move(*cards));
        }
    }
    co_return packs;
}

void RewardClaims::Give(const Rewards& rewards, const Packs& packs) {
    EconomyService& economy = System<EconomyService>();
    for (const Reward& reward : rewards) {
        if (reward.kind == Reward::Kind::Money && reward.count > 0) economy.AddCash(reward.Amount());
        if (reward.kind == Reward::Kind::Livery) GiveLivery(reward.id);
    }
    for (const auto& [booster, cards] : packs) {
        System<BoosterDraws>().Give(cards, booster);
        System<PackQueue>().AddBoosterToQueue(cards, booster);
    }
    GiveCards(rewards);
    m_player.RequestSaveUser();
}

void RewardClaims::GiveLivery(int32_t livery) const {
    const std::vector<int32_t>& owned = m_player.User.ownedLiveries;
    if (std::ranges::find(owned, livery) != owned.end()) return;
    System<EconomyService>().BuyLivery(livery, Currency::Credits(0));
}

// All loose ones are shown together, jokers by the cards that stand for their categories.
void RewardClaims::GiveCards(const Rewards& rewards) {
    std::vector<int32_t> cards;
    for (const Reward& reward : rewards) {
        const auto copies = static_cast<size_t>(std::max(0, reward.count));
        if (reward.kind == Reward::Kind::Card) cards.insert(cards.end(), copies, reward.id);
        if (reward.kind != Reward::Kind::Joker) continue;
        System<BoosterDraws>().AddJoker(reward.id, reward.count);
        cards.insert(cards.end(), copies, Reward::JokerCard(reward.id));
    }
    if (!cards.empty()) System<PackQueue>().AddIndividualCardsToQueue(std::move(cards));
}

} // namespace torvane
