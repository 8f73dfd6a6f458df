/*
 * Keeps the bar at the upper edge in step with the game by asking for the state on each frame and
 * writing a label or picture only where something has changed. Balances come from ShownResources
 * and ranks from what the gauges show, so they can lag behind the player's record while gains are
 * still on their way. UpdateSimpleView decides which parts of the bar are visible, and
 * ShowProgressionPanel and WatchXP work through it.
 */
#include "ui/common/home/TopPanelController.h"

#include "core/audio/SoundManager.h"
#include "core/config/Configuration.h"
#include "core/events/EventService.h"
#include "core/locale/LeagueName.h"
#include "core/locale/LocalizationHelpers.h"
#include "core/services/PlayerStatus.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"
#include "events/rules/EventRequests.h"
#include "player/money/TradeTokens.h"
#include "player/progress/LeagueMilestones.h"
#include "player/progress/LevelMilestones.h"
#include "progression/rules/ProgressionRequests.h"
#include "social/rules/SocialRequests.h"
#include "ui/common/Pictures.h"
#include "ui/common/TeamPicture.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/home/ShownResources.h"

namespace torvane {

COMPONENT(TopPanelController, "CanvasGroup")

using LocalizationHelpers::GetNumberFormated;

namespace {

template <class Milestones>
std::vector<int32_t> PointsOf(Milestones& milestones) {
    std::vector<int32_t> points;
    for (const auto& milestone : milestones.GetMilestones()) points.push_back(milestone.pointsValue);
    // The gauge searches its thresholds as an ascending ladder, whatever order the milestones come
    // in.
    std::ranges::sort(points);
    return points;
}

} // namespace

void TopPanelController::OnStarted() {
    UpdateButtonsTutorial(System<PlayerStatus>().IsMainTutorialDone());
    SetThresholds();
    System<EventService>().AddListener(*this, &TopPanelController::HearArrival);
}

void TopPanelController::OnFrame() {
    const bool isTutorialDone = System<PlayerStatus>().IsMainTutorialDone();
    // Comes before WatchXP, which reads m_isTutorialDone and would otherwise judge by the last
    // frame.
    if (isTutorialDone != m_isTutorialDone) UpdateButtonsTutorial(isTutorialDone);
    WatchXP();
    ShowTeam();
    ShowBalances();
    ShowRanks();
}

void TopPanelController::UpdateButtonsTutorial(bool isTutorialDone) {
    m_isTutorialDone = isTutorialDone;
    for (const Ref<Button>& button : buttons) button->isInteractable = isTutorialDone;
}

void TopPanelController::UpdateSimpleView(bool isMainView, bool showSettingsPanel, bool showBlackTopGradient) {
    // Compared before the switches below, so that mainViewChanged tells only of a real change, and
    // does so when all parts are already set.
    const bool isChange = isMainView != MainViewShown();
    showEverywhere->Object().SetActive(showSettingsPanel);
    showEverywhere->Show(true);
    showMainView->Object().SetActive(isMainView);
    showMainView->Show(isMainView);
    topBlackGradient->SetActive(showBlackTopGradient);
    if (isChange) mainViewChanged(isMainView);
}

void TopPanelController::ShowProgressionPanel(bool value) {
    // A second call with the same value must not get past here: it would remember the view as the
    // open track has left it and lose the one from before.
    if (value == m_isTrackShown) return;
    m_isTrackShown = value;
    const MainMenuController& menu = System<MainMenuController>();
    const PanelTag panel = menu.OpenedPanel();
    if (value) m_wasMainViewShown = MainViewShown();
    // The main view comes back only if it showed before the track opened and the HQ or facilities
    // panel is open now.
    UpdateSimpleView(!value && m_wasMainViewShown && (panel == PanelTag::HQ || panel == PanelTag::FACILITIES), true,
                     true);
    for (const Ref<Button>& button : buttons) button->isInteractable = !value && m_isTutorialDone;
    for (const Ref<SceneObject>& sign : hiddenByTracks) sign->SetActive(!value);
    if (auto* tabs = FindSystem<BottomPanelController>()) tabs->Object().SetActive(!value);
}

void TopPanelController::RaiseBalances(bool areRaised) {
    constexpr int kBeforePopups = 17;
    constexpr float kSeconds = 0.2f;
    showEverywhere->Object().Get<Canvas>()->order = areRaised ? kBeforePopups : 0;
    // While raised, the balances take no touches; these go on to what lies beneath.
    showEverywhere->isInteractable = showEverywhere->blocksTouches = !areRaised;
    KillTweens(*backdrop);
    FadeTo(*backdrop, areRaised ? 1.0f : 0.0f, kSeconds);
}

// Who learns the game, or claims rewards on a track, sees what his experience does.
void TopPanelController::WatchXP() {
    const int32_t xp = System<UserService>().User.XP;
    // The new value is kept even when the view stays as it is, so a gain is acted on in the frame
    // it is noticed and not when a track opens later.
    if (xp == std::exchange(m_xp, xp)) return;
    if (m_isTrackShown || !m_isTutorialDone) UpdateSimpleView(true, true, true);
}

void TopPanelController::ShowTeam() {
    const User& player = System<UserService>().User;
    if (playerName->text != player.username) playerName->SetText(player.username);
    if (m_flag != player.selectedFlag) flag->picture = FlagPicture(player.selectedFlag);
    m_flag = player.selectedFlag;
    const bool isVip = player.IsVipSubscriptionActive();
    if (isVip == m_isVip) return;
    m_isVip = isVip;
    goldBorder->SetActive(isVip);
    playerName->style.bottomColor = isVip ? std::optional(vipColor) : std::nullopt;
    if (FindSystem<Configuration>()) ShowTeamPicture(*profilePicture, isVip, player.pictureUploadID);
}

void TopPanelController::SetThresholds() {
    xpGauge->SetThresholds(PointsOf(System<LevelMilestones>()));
    lpGauge->SetThresholds(PointsOf(System<LeagueMilestones>()));
}

void TopPanelController::ShowBalances() {
    const auto& shown = System<ShownResources>().amounts;
    const auto amountOf = [&shown](EResourcesType type) { return shown[static_cast<size_t>(type)]; };
    const std::array balances{amountOf(EResourcesType::Soft), amountOf(EResourcesType::Hard),
                              amountOf(EResourcesType::TradeToken)};
    if (balances[0] != m_balances[0]) cash->SetText(GetNumberFormated(int64_t{balances[0]}));
    if (balances[1] != m_balances[1]) credits->SetText(GetNumberFormated(int64_t{balances[1]}));
    std::string timer = System<TradeTokens>().tokenTimerText();
    // The token label holds both a balance and a running timer, so a change of either writes it
    // anew.
    if (balances[2] != m_balances[2] || timer != m_tokenTimer) {
        tokens->SetText(Format("<size=60%>{0}</size> {1} / {2}", timer, balances[2], EconomyService::MAX_TOKEN));
        m_tokenTimer = std::move(timer);
    }
    m_balances = balances;
}

// They go up together with their gauges.
void TopPanelController::ShowRanks() {
    // Value() is what the gauge shows at this moment, not the record's XP, so during a run the
    // level changes with the bar and not ahead of it.
    const int32_t level = System<LevelUpService>().LevelFromXP(xpGauge->Value());
    if (level != m_level) playerLevel->SetText(std::to_string(level));
    m_level = level;
    const LeagueType league = System<LeagueUpService>().LeagueFromPoints(lpGauge->Value());
    // DEFAULT leaves the last league's name and badge standing.
    if (league == m_league || league == LeagueType::DEFAULT) return;
    m_league = league;
    playerLeague->SetKey("LeagueName.All", LeagueName(league));
    leagueBadge->picture = LeagueLogo(league);
}

void TopPanelController::BalanceReduceAnim(const Currency& amount) {
    Label& text = *reduceTexts.at(static_cast<size_t>(amount.CurrencyType));
    // A text that is still fading isn't replaced: of two payments in the same currency within 1.5
    // seconds, only the first is shown.
    if (text.color.a > 0) return;
    text.SetText(amount.Value < 1 ? "" : "- " + GetNumberFormated(int64_t{amount.Value}));
    text.color.a = 1;
    FadeTo(text, 0, 1.5f).SetEase(Ease::InQuad);
}

void TopPanelController::GoToShop(PackOffer pack, const std::string& offer) {
    auto* tabs = FindSystem<BottomPanelController>();
    if (!tabs) return;
    // Set before the tab opens, so that the wanted pack is already known when the shop is shown.
    System<PackToShow>() = {pack, offer};
    tabs->OnShopClicked();
}

void TopPanelController::GoToEventRace() {
    auto* tabs = FindSystem<BottomPanelController>();
    if (!tabs) return;
    // The HQ tab is opened first, without the popups of an arrival, and the event follows once
    // that is done.
    tabs->OnHqClicked(false);
    EventService::Raise(OnTodayWanted{});
}

void TopPanelController::OpenOptions() {
    optionsMenu->SetActive(true);
    System<SoundManager>().PlaySound("Card_Select", 0.7f);
    EventService::Raise(OnTopBarPageOpened{});
}

void TopPanelController::OpenProfile() { EventService::Raise(OnProfileWanted{}); }

void TopPanelController::OpenLevelTrack() { EventService::Raise(OnTrackWanted{EResourcesType::XP}); }

void TopPanelController::OpenLeagueTrack() { EventService::Raise(OnTrackWanted{EResourcesType::Cups}); }

} // namespace torvane
