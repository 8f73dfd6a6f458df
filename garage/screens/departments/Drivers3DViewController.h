#pragma once
#include "garage/rules/DriverUnlockStatus.h"
#include "garage/screens/departments/DriverSeatUI.h"
#include "ui/common/HomeStage.h"

namespace torvane {

// One driver between the team's two seats: he can be put into either, and raised by a level.
class Drivers3DViewController : public Component {
public:
    void Open(const std::shared_ptr<Item>& driver);
    void CheckUpgradeCost();
    void OnBackClicked();
    // The player has seen enough of him.
    Signal<> closed;

    void OnCreated() override;
    void OnDisabled() override;

    Ref<DriverCardUI> driverCardMiddle;
    Ref<DriverStats> stats;
    std::vector<Ref<DriverSeatUI>> seats;
    Ref<Button> upgradeButton;
    Ref<Label> upgradeText;
    // While he learns.
    Ref<SceneObject> upgradeLabel;
    // Where one comes from whom the player doesn't have.
    Ref<Label> missing;
    Ref<SceneObject> xpParent;
    Ref<Label> upgradeXP;
    Ref<SceneObject> doubleXp;
    Ref<Button> backButton;
    MEMBERS(driverCardMiddle, stats, seats, upgradeButton, upgradeText, upgradeLabel, missing, xpParent, upgradeXP,
            doubleXp, backButton)
    OPERATIONS(CheckUpgradeCost, OnBackClicked)

private:
    const std::shared_ptr<Item>& Driver() const { return driverCardMiddle->GetDriverItem(); }
    void UpdateAll3DView();
    void ShowUpgradeState();
    void ShowOrigin(DriverUnlockStatus status);
    void SetLocked(bool isLocked);
    Routine ShowUpgrade(int32_t oldCount, int32_t oldThreshold, bool bringsLevel);

    // What a level brings waits until he has had his moment.
    StageHold m_hold;
};

} // namespace torvane
