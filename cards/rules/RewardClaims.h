#pragma once
#include "cards/rules/BoosterDraws.h"
#include "cards/rules/Reward.h"
#include "engine/scene/Signal.h"

namespace torvane {

// Gives the player what he has earned or bought: all of it once, or nothing. A claim belongs to him, not to the screen
// on which he asked for it.
class RewardClaims : public WorldSystem {
public:
    // Marks the rewards as taken, takes their price and gives what only the caller knows, like a car or a spin. It may
    // still refuse with false, and has changed nothing then.
    using Settle = std::function<bool()>;

    // Draws the boosters first. Then, in one frame, it settles and gives; new cards wait in the PackQueue to be shown.
    // False when nothing has happened: after a refusal, a draw without cards, a new load of the player, or while
    // another claim is on its way.
    Task<bool> Claim(Rewards rewards, Settle settle);
    // The same for what comes by itself: it waits until no other claim is on its way.
    Task<bool> ClaimInTurn(Rewards rewards, Settle settle);
    // Buttons that claim something are grey meanwhile.
    bool IsClaiming() const { return !m_running.expired() && m_record == m_player.RecordNumber(); }
    // At the end of a frame in which one has begun or ended, whatever came of it.
    Signal<> changed;

    void EndFrame() override;

private:
    // By booster, in the order of the rewards.
    using Packs = std::vector<std::pair<std::string, BoosterDraws::Cards>>;

    Task<std::optional<Packs>> Draw(Rewards rewards) const;
    void Give(const Rewards& rewards, const Packs& packs) const;
    // Loose cards are only added to `cards`.
    void Give(const Reward& reward, std::vector<int32_t>& cards) const;
    void GiveLivery(int32_t livery) const;

    UserService& m_player = System<UserService>();
    // The claim on its way, and whose it is.
    std::weak_ptr<const void> m_running;
    int m_record = 0;
    // What needs no draw is over in the frame in which it begins.
    bool m_hasBegun = false;
    bool m_wasClaiming = false;
};

} // namespace torvane
