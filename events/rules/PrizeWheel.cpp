/*
 * Loads the wheel's prizes, draws one by weight and pays it out. A spin goes into GiftMemory and
 * is saved before it can be collected, and while it stands there it decides both the config that
 * is returned and the winner. Collecting hands the reward to RewardClaims together with Settle,
 * which clears the spin, uses up the free gift or a paid spin, and forgets the old prizes.
 */
#include "events/rules/PrizeWheel.h"

#include "engine/base/FindIn.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "events/rules/DailyPrizes.h"
#include "player/progress/LeagueUpService.h"
#include "player/saving/PlayerSaver.h"
#include "player/time/GiftMemory.h"

namespace torvane {

Task<WheelConfigData> PrizeWheel::GetOrLoadConfig() {
    if (Won()) co_return Won()->Config;
    const LeagueType league = System<LeagueUpService>().PlayerLeague();
    // Ranks count from 1 and GetConfig takes rank - 1, so a player with LeagueType::DEFAULT gets
    // 0, the same as rank 1.
    const int32_t rank = league == LeagueType::DEFAULT ? 1 : LeagueLadder::RankOf(static_cast<int32_t>(league));
    co_return co_await m_prizes.GetConfig(IsFree(), rank - 1, World::Current().random);
}

const WheelEntryData* PrizeWheel::Spin(const WheelConfigData& config) {
    // A config loaded for the free spin can't be used for a paid one, nor the other way round.
    if (!CanSpin() || config.Free != IsFree()) return nullptr;
    const WheelEntryData* winner = World::Current().random.PickByWeight(config.Entries, &WheelEntryData::Weight);
    if (!winner) {
        Log::Error("[Wheel] FAILED => Wrong weight total.");
        return nullptr;
    }
    Log::Information(Format("[Wheel] Won: {0}", winner->Name));
    // The whole config is kept with the slot, since Winner looks the slot up in it and
    // GetOrLoadConfig returns it until the prize is collected.
    m_player.Part<GiftMemory>().WheelSpin = {config, winner->SlotIndex, Now()};
    m_player.RequestSaveUser();
    System<PlayerSaver>().SaveAtOnce();
    return Winner();
}

const WheelEntryData* PrizeWheel::Winner() const {
    const auto& entries = Won()->Config.Entries;
    return FindIn(entries, Won()->Winner, &WheelEntryData::SlotIndex);
}

Task<bool> PrizeWheel::CollectSelectedReward() {
    if (!Won()) co_return false;
    Rewards rewards;
    if (const WheelEntryData* winner = Winner()) {
        if (auto reward = RewardOf(winner->Reward)) rewards.push_back(std::move(*reward));
    }
    for (Reward& reward : rewards) reward.isJokerless = true;
    const bool isCollected = co_await System<RewardClaims>().Claim(std::move(rewards), [this] { return Settle(); });
    if (isCollected) System<PlayerSaver>().SaveAtOnce();
    co_return isCollected;
}

bool PrizeWheel::Settle() {
    GiftMemory& memory = m_player.Part<GiftMemory>();
    // Emptying the record in the same step makes a second call find nothing and return false, so
    // one spin is settled once.
    const auto spin = std::exchange(memory.WheelSpin, std::nullopt);
    if (!spin) return false;
    if (spin->Config.Free) {
        // The day of the spin counts, not that of collecting: a prize won on Monday and fetched on
        // Thursday leaves Thursday's free spin alone.
        m_gift.Take(spin->Date);
    } else {
        memory.PaidWheelSpins = std::max(0, memory.PaidWheelSpins - 1);
    }
    m_prizes.ForgetConfig();
    return true;
}

} // namespace torvane
