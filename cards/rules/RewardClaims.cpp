#include "cards/rules/RewardClaims.h"

#include "cards/rules/GivenReward.h"
#include "cards/rules/PackQueue.h"
#include "core/events/EventService.h"
#include "engine/base/Contains.h"
#include "player/cards/GarageMemory.h"
#include "player/money/CarLiveries.h"
#include "player/money/EconomyService.h"
#include "player/saving/PlayerSaver.h"

namespace torvane {

Task<bool> RewardClaims::Claim(Rewards rewards, Settle settle) {
    if (IsClaiming()) co_return false;
    // What he has earned just before doesn't wait for the cards too.
    if (Contains(rewards, Reward::Kind::Booster, &Reward::kind)) System<PlayerSaver>().SaveAtOnce();
    const SaveHold hold = m_player.PreventSaves();
    std::shared_ptr<const void> running = std::make_shared<char>();
    m_running = running;
    m_record = m_player.RecordNumber();
    m_hasBegun = true;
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

void RewardClaims::EndFrame() {
    const bool isClaiming = IsClaiming();
    const bool hasTurned = std::exchange(m_wasClaiming, isClaiming) != isClaiming;
    if (std::exchange(m_hasBegun, false) || hasTurned) changed();
}

Task<std::optional<RewardClaims::Packs>> RewardClaims::Draw(Rewards rewards) const {
    Packs packs;
    for (const Reward& reward : rewards) {
        if (reward.kind != Reward::Kind::Booster) continue;
        for (int32_t i = 0; i < reward.count; ++i) {
            std::optional<BoosterDraws::Cards> cards =
                co_await System<BoosterDraws>().Draw(reward.name, reward.isJokerless);
            if (!cards) co_return std::nullopt;
            packs.emplace_back(reward.name, std::move(*cards));
        }
    }
    co_return packs;
}

void RewardClaims::Give(const Rewards& rewards, const Packs& packs) const {
    for (const auto& [booster, cards] : packs) {
        System<BoosterDraws>().Give(cards, booster);
        System<PackQueue>().AddBoosterToQueue(cards, booster);
    }
    // All loose ones are shown together.
    std::vector<int32_t> cards;
    for (const Reward& reward : rewards) {
        if (reward.count > 0) Give(GivenReward(reward), cards);
    }
    if (!cards.empty()) System<PackQueue>().AddIndividualCardsToQueue(std::move(cards));
    m_player.RequestSaveUser();
}

void RewardClaims::Give(const Reward& reward, std::vector<int32_t>& cards) const {
    const auto copies = static_cast<size_t>(reward.count);
    switch (reward.kind) {
        case Reward::Kind::Money: System<EconomyService>().AddCash(reward.Amount()); break;
        case Reward::Kind::Card: cards.insert(cards.end(), copies, reward.id); break;
        // Shown by the card that stands for its category.
        case Reward::Kind::Joker:
            System<BoosterDraws>().AddJoker(reward.id, reward.count);
            cards.insert(cards.end(), copies, Reward::JokerCard(reward.id));
            break;
        case Reward::Kind::Livery: GiveLivery(reward.id); break;
        // They are drawn by now.
        case Reward::Kind::Booster: break;
        // The shop's.
        case Reward::Kind::Discount: break;
    }
}

// The car keeps the one that he has chosen for it.
void RewardClaims::GiveLivery(int32_t livery) const {
    if (System<CarLiveries>().GetAvailableCarLivery(livery) == CarLiveryUnlockStatus::OWNED) return;
    m_player.Part<GarageMemory>().OwnedLiveries.push_back(livery);
    EventService::Raise(OnLiveryWon{livery});
}

} // namespace torvane
