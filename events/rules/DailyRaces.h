#pragma once
#include "backend/client/content/DailyRaceRewardsContent.h"
#include "cards/rules/RewardClaims.h"
#include "core/content/CircuitVO.h"
#include "core/time/GameClock.h"
#include "events/rules/EventMemory.h"
#include "player/PlayerEvents.h"

namespace torvane {

// Three races in lent cars, each with a prize of its own, which are on offer for half a day. One of them is for the
// members of the club. They come with the level that opens them, and each that is over is followed by another one.
class DailyRaces : public WorldSystem, public Tracked {
public:
    static constexpr size_t kCount = 3;

    DailyRaces();

    bool AreOpen() const;
    static int32_t UnlockLevel();
    // The member's one comes last.
    const std::vector<DailyRaceData>& GetRaces() const { return m_player.Part<EventMemory>().PlayerDailyRaces; }
    // None for one that has gone.
    const DailyRaceData* Find(int32_t id) const;
    // The member's one is for the members of the club alone.
    bool MayEnter(const DailyRaceData& race) const { return !race.VIP || m_player.User.IsVipSubscriptionActive(); }
    // Its time is up. It stays while it is being driven, and until its prize has been collected.
    bool IsOver(const DailyRaceData& race) const;

    // Replaces those that are over.
    Task<> SetupRaces();
    // Gives the prize of one that was won.
    Task<bool> Collect(int32_t id);
    // Three new ones at once, for staff.
    void ResetDR();
    // There are other races, or one of them has changed.
    Signal<> changed;

    void BeginFrame() override;

private:
    void HearArrival(const OnPlayerArrived&) { Forget(SetupRaces()); }
    void HearMilestone(const OnMilestoneClaimed&) { Forget(SetupRaces()); }
    Task<> LoadRewards();
    void Replace();
    DailyRaceData Draw(const std::vector<CircuitVO>& circuits, const ItemList& cars) const;
    int32_t DrawId() const;

    UserService& m_player = System<UserService>();
    std::optional<DailyRaceRewardsContent> m_rewards;
    // When they have to be looked at again, in the record for which they were set up.
    DateTime m_nextSetup = DateTime::max();
    int m_record = -1;
};

} // namespace torvane
