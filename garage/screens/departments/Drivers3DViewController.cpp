/*
 * Runs the view of a single driver, who is held by the middle card alone and read through
 * Driver(). Open sets him, and UpdateAll3DView redraws card, seats and offer, then and after each
 * assignment or upgrade. CheckUpgradeCost buys at once; ShowUpgrade then plays it from the numbers
 * noted before, with seats and back button locked.
 */
#include "garage/screens/departments/Drivers3DViewController.h"

#include "cards/screens/UpgradeOffer.h"
#include "engine/scene/ComponentClass.h"
#include "garage/rules/GarageManager.h"
#include "garage/screens/UnlockLeague.h"
#include "hq/rules/AssignDriver.h"
#include "player/record/UserService.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/popups/RequireFunds.h"

namespace torvane {

COMPONENT(Drivers3DViewController, "Rectangle")

void Drivers3DViewController::OnCreated() {
    for (const auto& seat : seats) {
        // The slot is copied, but the driver is looked up at the tap, so it is whoever is shown
        // then.
        seat->assignButton->AddListener(*this, [this, slot = seat->slot] {
            if (!Driver()) return;
            AssignDriver(slot, Driver());
            UpdateAll3DView();
        });
    }
    // The new values appear in the middle of the card's clip; the gains of the next level come
    // with the full update after it.
    driverCardMiddle->OnUpgradeInvoke.Add(*this, [this] { stats->Show(*Driver()); });
}

void Drivers3DViewController::Open(const std::shared_ptr<Item>& driver) {
    Object().SetActive(true);
    driverCardMiddle->Setup(driver);
    UpdateAll3DView();
}

void Drivers3DViewController::UpdateAll3DView() {
    // Has to be first: it may replace the card's item with the player's own, which all that
    // follows reads.
    driverCardMiddle->UpdateState();
    const bool isOwned = System<UserService>().Inventory.HasItem(Driver()->Id());
    for (const auto& seat : seats) seat->ShowFor(*Driver(), isOwned);
    SetLocked(false);
    ShowUpgradeState();
}

void Drivers3DViewController::ShowUpgradeState() {
    const CardUpgrade upgrade(*Driver());
    const DriverUnlockStatus status = System<GarageManager>().GetDriverUnlockStatus(*Driver());
    const bool isOwned = status == DriverUnlockStatus::OWNED || status == DriverUnlockStatus::EQUIPPED;
    // The gains, the button and the experience appear only if he is owned and can be raised now.
    const bool isOffered = isOwned && upgrade.isPossible;
    isOffered ? stats->ShowGains(*Driver()) : stats->Show(*Driver());
    upgradeButton->Object().SetActive(isOffered);
    upgradeLabel->SetActive(false);
    missing->Object().SetActive(!isOwned);
    if (!isOwned) ShowOrigin(status);
    xpParent->SetActive(isOffered && upgrade.experience > 0);
    doubleXp->SetActive(IsExperienceDoubled());
    if (isOffered) ShowUpgradeOffer(upgrade, *upgradeText, *upgradeXP);
}

void Drivers3DViewController::ShowOrigin(DriverUnlockStatus status) {
    if (status == DriverUnlockStatus::IN_PROGRESS) return missing->SetKey("Drivers.Missing");
    missing->SetKey("WorkshopUI.UnlockInCategory", UnlockLeagueOf(Driver()->FakeGTcategory()));
}

void Drivers3DViewController::SetLocked(bool isLocked) {
    for (const auto& seat : seats) seat->assignButton->isInteractable = !isLocked;
    backButton->isInteractable = !isLocked;
}

// All of it happens at the tap; what follows only shows it.
void Drivers3DViewController::CheckUpgradeCost() {
    const std::shared_ptr<Item> driver = Driver();
    if (!driver) return;
    // Cost, count, threshold and level are noted before Buy changes them. The user is a reference,
    // so its level is the new one afterwards: 7 before and 8 after brings a level.
    const Currency cost = CardUpgrade(*driver).cost;
    const int32_t oldCount = driver->Count();
    const int32_t oldThreshold = driver->CardThreshold;
    const User& user = System<UserService>().User;
    const int32_t oldLevel = user.Level;
    // Taken before buying, so that it is already in force when the purchase takes effect.
    m_hold = System<HomeStage>().Take();
    if (CardUpgrade::Buy(driver) == CardUpgrade::Outcome::Done) {
        StartRoutine(ShowUpgrade(oldCount, oldThreshold, user.Level > oldLevel));
        return;
    }
    m_hold.reset();
    RequireFunds(cost, "Upgrade");
}

Routine Drivers3DViewController::ShowUpgrade(int32_t oldCount, int32_t oldThreshold, bool bringsLevel) {
    SetLocked(true);
    upgradeButton->Object().SetActive(false);
    upgradeLabel->SetActive(true);
    xpParent->SetActive(false);
    co_await StartRoutine(driverCardMiddle->ShowUpgrade(oldCount, oldThreshold));
    UpdateAll3DView();
    // Given back only after the view is up to date, and before going home, where the new level is
    // to be shown.
    m_hold.reset();
    if (!bringsLevel) co_return;
    // The gauge runs at home, where the level is celebrated.
    closed();
    if (auto* tabs = FindSystem<BottomPanelController>()) tabs->OnHqClicked(true);
}

void Drivers3DViewController::OnBackClicked() { closed(); }

// Disabled in the middle of an upgrade, the view would otherwise keep its hold.
void Drivers3DViewController::OnDisabled() { m_hold.reset(); }

} // namespace torvane
