#pragma once
#include "cards/rules/RewardClaims.h"
#include "events/rules/WheelRewardManager.h"
#include "player/time/GiftMemory.h"
#include "player/time/TodaysGift.h"

namespace torvane {

// The player's spins: one a day is free, others are paid for. What he has won stands in his record from the moment at
// which he lets go of the pedal, so that no end of the program changes it.
class PrizeWheel {
public:
    // The prizes that lie there: those among which he has won one, or those that he may win next. Fails without six.
    Task<WheelConfigData> GetOrLoadConfig();

    bool IsFree() const { return m_gift.IsFree(); }
    // A prize waits to be collected: until then nothing else can be won.
    const std::optional<WheelSpinStruct>& Won() const { return m_player.Part<GiftMemory>().WheelSpin; }
    const WheelEntryData* Winner() const;
    bool CanSpin() const { return !Won() && (IsFree() || m_player.Part<GiftMemory>().PaidWheelSpins > 0); }

    // Draws one of these prizes and keeps it for him. None when there is nothing to spin for.
    const WheelEntryData* Spin(const WheelConfigData& config);
    // Gives him the prize that waits. False when nothing has come of it: it still waits then.
    Task<bool> CollectSelectedReward();

private:
    bool Settle();

    UserService& m_player = System<UserService>();
    TodaysGift& m_gift = System<TodaysGift>();
    WheelRewardManager m_prizes;
};

} // namespace torvane
