#pragma once
#include "events/rules/DailyRaces.h"
#include "ui/common/home/Banner.h"

namespace torvane {

// The home's way to the day's races. Before they open it tells which level brings them.
class DailyRaceButton : public Banner {
public:
    void OnCreated() override;
    bool IsAvailable() const override { return true; }

    // One of them is seen.
    Ref<SceneObject> unlockedParent;
    Ref<SceneObject> vipParent;
    Ref<SceneObject> lockedParent;
    Ref<Label> lockedText;
    DERIVED_MEMBERS(Banner, unlockedParent, vipParent, lockedParent, lockedText)

protected:
    void InitDisplayAndListeners() override;

private:
    // He may have just opened them.
    void HearMilestone(const OnMilestoneClaimed&) { ShowWay(); }
    void ShowWay();

    const DailyRaces& m_races = System<DailyRaces>();
};

} // namespace torvane
