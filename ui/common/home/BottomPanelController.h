#pragma once
#include "core/kinds/TutorialState.h"
#include "engine/scene/SceneSystem.h"
#include "engine/scene/Signal.h"
#include "player/PlayerEvents.h"
#include "social/rules/LeaderboardType.h"
#include "ui/common/home/BottomPanelButton.h"
#include "ui/common/home/HomeEvents.h"
#include "ui/common/home/MainMenuController.h"

#include <optional>

namespace torvane {

// The tabs at the lower edge of the home. Each shows its panel and raises the event by which garage, buildings and
// cameras follow; other screens call the same operations to send the player there.
class BottomPanelController : public SceneSystem {
public:
    void OnShopClicked();
    // `checkBootPopups`: as one who has just come home, with the popups that wait for it.
    void OnHqClicked(bool checkBootPopups);
    void OnFacilitiesClicked();
    // `isForceUnlockCar`: for a car that waits there, without the workshop's introduction.
    void OnWorkshopClicked(bool isForceUnlockCar);
    void OnLeaderBoardClicked(LeaderboardType board = LeaderboardType::World);
    // The tab itself leads to the world, or to the player's friends when something waits there.
    void OnLeaderBoardTapped();

    bool IsSelected(const Ref<BottomPanelButton>& tab) const { return m_selected.Get() == tab.Get(); }
    // After a change of what waits behind a tab.
    void RefreshButtons();
    // Something new waits in the buildings.
    void HighlightFacilities();
    // Out of reach, but to be seen.
    void DisableBottomBar() { SetBarEnabled(false); }
    void EnableBottomBar() { SetBarEnabled(true); }
    void HideBottomNavigation() { Object().SetActive(false); }
    void ShowBottomNavigation() { Object().SetActive(true); }

    // Home was chosen, or the player has just come there.
    Signal<> arriving;

    void OnStarted() override;
    void OnFrame() override;

    Ref<BottomPanelButton> shop;
    Ref<BottomPanelButton> hq;
    Ref<BottomPanelButton> facilities;
    Ref<BottomPanelButton> workshop;
    Ref<BottomPanelButton> leaderboard;
    MEMBERS(shop, hq, facilities, workshop, leaderboard)
    OPERATIONS(OnShopClicked, OnHqClicked, OnFacilitiesClicked, OnWorkshopClicked, OnLeaderBoardTapped, RefreshButtons)

private:
    void HearSceneLoaded(const OnSceneLoadedEvent&) { OnHqClicked(true); }
    void HearBuildings(const UpdateBuildingBillboards&);
    void HearJobDone(const OnTimedEventDone& news);
    void HearIncome(const OnDailyIncomeWaiting&) { LightFacilities(); }
    void HearIncomeCollected(const OnDailyIncomeCollected&) { ForgetWhatIsCollected(); }
    void HearFinished(const OnBuildingFinished&) { HighlightFacilities(); }
    // Also for whoever is there: he may leave without what waits.
    void LightFacilities();
    // Once he has all of it, the tab stays dark when he leaves.
    void ForgetWhatIsCollected();
    void Open(BottomPanelButton& tab, PanelTag panel, bool hasMainView);
    // Its news has been seen.
    void PutOut(const BottomPanelButton& tab, int stored = 0);
    void UpdateButtonsTutorial(TutorialState state);
    void SetBarEnabled(bool enabled);
    std::array<BottomPanelButton*, 5> Tabs() const;

    Ref<BottomPanelButton> m_selected;
    // For which the buttons were set.
    std::optional<TutorialState> m_tutorialState;
};

} // namespace torvane
