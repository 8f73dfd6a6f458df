#pragma once
#include "engine/scene/SceneSystem.h"
#include "engine/scene/Signal.h"
#include "player/PlayerEvents.h"
#include "shop/rules/PackToShow.h"
#include "ui/common/home/HQGauge.h"
#include "ui/common/home/MainMenuController.h"

namespace torvane {

// The bar at the upper edge of the home: balances, options and newsletter on all tabs, and on the main views the team
// with its level and league.
class TopPanelController : public SceneSystem {
public:
    // How much of the bar there is. Other screens reduce it while they are open and bring it back.
    void UpdateSimpleView(bool isMainView, bool showSettingsPanel, bool showBlackTopGradient);
    bool MainViewShown() const { return showMainView->isInteractable; }
    // The main view has come or gone: meanwhile the headquarters' cameras take drags or not.
    Signal<bool> mainViewChanged;
    // For a track over the home: the balances stay, but lead nowhere, and there are no tabs.
    void ShowProgressionPanel(bool value);
    // The balances stand before whatever lies over the home, out of reach, while money flies there.
    void RaiseBalances(bool areRaised);
    // For shows in which nothing may be pressed.
    void SetInterractable(bool value) { Object().Get<CanvasGroup>()->isInteractable = value; }
    // A floating minus below one of the balances; one at a time.
    void BalanceReduceAnim(const Currency& amount);

    // To one of its parts, and to that offer in the carousel there.
    void GoToShop(PackOffer pack, const std::string& offer = {});
    void GoToShopPart(PackOffer pack) { GoToShop(pack); }
    // To the day's races, among which the event is.
    void GoToEventRace();
    void OpenOptions();
    void OpenProfile();
    void OpenLevelTrack();
    void OpenLeagueTrack();

    void OnStarted() override;
    void OnFrame() override;

    Ref<CanvasGroup> showEverywhere;
    Ref<CanvasGroup> showMainView;
    // Behind the raised balances.
    Ref<CanvasGroup> backdrop;
    Ref<SceneObject> topBlackGradient;
    Ref<Label> cash;
    Ref<Label> credits;
    Ref<Label> tokens;
    // Below the balances, by Currency::Type.
    std::vector<Ref<Label>> reduceTexts;
    Ref<Label> playerName;
    Ref<Image> flag;
    Ref<Image> profilePicture;
    // For members of the club: a border, and the lower half of the name.
    Ref<SceneObject> goldBorder;
    Color vipColor;
    Ref<Label> playerLevel;
    Ref<Label> playerLeague;
    Ref<Image> leagueBadge;
    Ref<HQGauge> xpGauge;
    Ref<HQGauge> lpGauge;
    Ref<SceneObject> optionsMenu;
    // The bar's buttons, which the tutorial keeps out of reach.
    std::vector<Ref<Button>> buttons;
    // What leads away from a track.
    std::vector<Ref<SceneObject>> hiddenByTracks;
    MEMBERS(showEverywhere, showMainView, backdrop, topBlackGradient, cash, credits, tokens, reduceTexts, playerName,
            flag, profilePicture, goldBorder, vipColor, playerLevel, playerLeague, leagueBadge, xpGauge, lpGauge,
            optionsMenu, buttons, hiddenByTracks)
    OPERATIONS(GoToShopPart, GoToEventRace, OpenOptions, OpenProfile, OpenLevelTrack, OpenLeagueTrack)

private:
    void HearArrival(const OnPlayerArrived&) { SetThresholds(); }
    void UpdateButtonsTutorial(bool isTutorialDone);
    void WatchXP();
    void SetThresholds();
    void ShowTeam();
    void ShowBalances();
    void ShowRanks();

    bool m_isTutorialDone = true;
    bool m_isTrackShown = false;
    // Before a track covered it.
    bool m_wasMainViewShown = false;
    // As they are written now.
    std::array<int32_t, 3> m_balances{-1, -1, -1};
    std::string m_tokenTimer;
    std::string m_flag;
    std::optional<bool> m_isVip;
    // In the last frame.
    int32_t m_xp = -1;
    int32_t m_level = -1;
    std::optional<LeagueType> m_league;
};

} // namespace torvane
