#include "ui/common/home/TopPanelController.h"

#include "core/audio/SoundManager.h"
#include "core/events/EventService.h"
#include "core/locale/LocalizationHelpers.h"
#include "core/services/PlayerStatus.h"
#include "engine/scene/ComponentClass.h"
#include "player/money/TradeTokens.h"
#include "player/progress/LeagueMilestones.h"
#include "player/progress/LevelMilestones.h"
#include "ui/common/HomeEvents.h"
#include "ui/common/Pictures.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/home/ShownResources.h"

namespace torvane {

COMPONENT(TopPanelController, "CanvasGroup")

const PerWorld<Ref<TopPanelController>> TopPanelController::s_Instance;

using LocalizationHelpers::GetNumberFormated;
using LocalizationHelpers::Localize;

namespace {

template <class Milestones>
std::vector<int32_t> PointsOf(Milestones& milestones) {
    std::vector<int32_t> points;
    for (const auto& milestone : milestones.GetMilestones()) points.push_back(milestone.pointsValue);
    std::ranges::sort(points);
    return points;
}

} // namespace

void TopPanelController::OnStarted() {
    UpdateButtonsTutorial(World::Current().System<PlayerStatus>().IsMainTutorialDone());
    UpdateUser();
    if (EventService::Exists()) EventService::Instance().AddListener(*this, &TopPanelController::HearArrival);
}

void TopPanelController::OnFrame() {
    const bool isTutorialDone = World::Current().System<PlayerStatus>().IsMainTutorialDone();
    if (isTutorialDone != m_isTutorialDone) UpdateButtonsTutorial(isTutorialDone);
    ShowBalances();
    ShowRanks();
}

void TopPanelController::UpdateButtonsTutorial(bool isTutorialDone) {
    m_isTutorialDone = isTutorialDone;
    for (const Ref<Button>& button : buttons) button->isInteractable = isTutorialDone;
}

void TopPanelController::UpdateSimpleView(bool isMainView, bool showSettingsPanel, bool showBlackTopGradient) {
    const bool isChange = isMainView != MainViewShown();
    showEverywhere->Object().SetActive(showSettingsPanel);
    showEverywhere->Show(true);
    showMainView->Object().SetActive(isMainView);
    showMainView->Show(isMainView);
    topBlackGradient->SetActive(showBlackTopGradient);
    if (isChange) mainViewChanged(isMainView);
}

void TopPanelController::ShowProgressionPanel(bool value) {
    if (value == progressPanelIsShown) return;
    progressPanelIsShown = value;
    const MainMenuController& menu = *MainMenuController::Instance();
    const PanelTag panel = menu.OpenedPanel();
    if (value) wasShown = MainViewShown();
    UpdateSimpleView(!value && wasShown && (panel == PanelTag::HQ || panel == PanelTag::FACILITIES), true, true);
    for (const Ref<Button>& button : buttons) button->isInteractable = !value && m_isTutorialDone;
    if (auto* tabs = BottomPanelController::Instance()) tabs->Object().SetActive(!value);
}

void TopPanelController::UpdateUser() {
    playerName->SetText(World::Current().System<UserService>().User.username);
    SetThresholds();
}

void TopPanelController::SetThresholds() {
    xpGauge->SetThresholds(PointsOf(World::Current().System<LevelMilestones>()));
    lpGauge->SetThresholds(PointsOf(World::Current().System<LeagueMilestones>()));
}

void TopPanelController::ShowBalances() {
    const auto& shown = World::Current().System<ShownResources>().amounts;
    const auto amountOf = [&shown](EResourcesType type) { return shown[static_cast<size_t>(type)]; };
    const std::array balances{amountOf(EResourcesType::Soft), amountOf(EResourcesType::Hard),
                              amountOf(EResourcesType::TradeToken)};
    if (balances[0] != m_balances[0]) cash->SetText(GetNumberFormated(int64_t{balances[0]}));
    if (balances[1] != m_balances[1]) credits->SetText(GetNumberFormated(int64_t{balances[1]}));
    std::string timer = World::Current().System<TradeTokens>().tokenTimerText();
    if (balances[2] != m_balances[2] || timer != m_tokenTimer) {
        tokens->SetText(Format("<size=60%>{0}</size> {1}/{2}", timer, balances[2], EconomyService::MAX_TOKEN));
        m_tokenTimer = std::move(timer);
    }
    m_balances = balances;
}

// They go up together with their gauges.
void TopPanelController::ShowRanks() {
    World& world = World::Current();
    const int32_t level = world.System<LevelUpService>().LevelFromXP(xpGauge->Value());
    if (level != m_level) playerLevel->SetText(std::to_string(level));
    m_level = level;
    const LeagueType league = world.System<LeagueUpService>().LeagueFromPoints(lpGauge->Value());
    if (league == m_league || league == LeagueType::DEFAULT) return;
    m_league = league;
    playerLeague->SetKey("LeagueName.All", Localize("LeagueName." + std::to_string(static_cast<int>(league) - 1)));
    leagueBadge->picture = LeagueLogo(league);
}

void TopPanelController::GoToShop() {
    if (auto* tabs = BottomPanelController::Instance()) tabs->OnShopClicked();
}

void TopPanelController::OpenOptions() {
    optionsMenu->SetActive(true);
    if (SoundManager* sounds = SoundManager::Instance()) sounds->PlaySound("Card_Select", 0.7f);
}

void TopPanelController::OpenLevelTrack() { EventService::Raise(OnTrackWanted{EResourcesType::XP}); }

void TopPanelController::OpenLeagueTrack() { EventService::Raise(OnTrackWanted{EResourcesType::Cups}); }

} // namespace torvane
