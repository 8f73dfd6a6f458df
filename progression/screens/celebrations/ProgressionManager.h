#pragma once
#include "player/PlayerEvents.h"
#include "progression/rules/CelebrationQueue.h"
#include "progression/rules/MilestoneClaims.h"
#include "progression/screens/celebrations/DivisionUpScreen.h"
#include "progression/screens/celebrations/LevelUpScreen.h"
#include "ui/common/home/HomeEvents.h"

namespace torvane {

// Sees what the player has newly reached in levels and leagues, and celebrates it as soon as the home is free.
class ProgressionManager : public Component {
public:
    void OnStarted() override;
    void OnEnabled() override { StartRoutine(Celebrate()); }

    Ref<LevelUpScreen> levelUp;
    Ref<DivisionUpScreen> divisionUp;
    Ref<DivisionUpScreen> leagueUp;
    MEMBERS(levelUp, divisionUp, leagueUp)

private:
    void HearGain(const OnGaugeFilled& gain);
    void HearPopupsEnd(const OnArrivalPopupsEnd&);
    void HearClaim(const OnMilestoneClaimed& claim);
    Task<> TakeDivisions();
    void AwaitDivision();
    Routine Celebrate();
    CelebrationQueue::Moment Now() const;
    void Show(const Celebration& celebration);
    void ShowLevel();

    UserService& m_player = System<UserService>();
    MilestoneClaims& m_claims = System<MilestoneClaims>();
    CelebrationQueue m_queue;
};

} // namespace torvane
