/*
 * Runs the home's bar of five tabs: a tap selects a tab, moves the menu to its panel and raises
 * events for the screens behind it. Open does what the tabs share, and the handlers add their own
 * events, popups and records. Whether a tab shows news is kept in the stored settings under a key
 * made of its object's name; the handlers here write it and BottomPanelButton reads it. During the
 * tutorial the state is polled in each frame to decide which tabs can be tapped.
 */
#include "ui/common/home/BottomPanelController.h"

#include "analytics/AnalyticsService.h"
#include "analytics/GameEventFactory.h"
#include "core/audio/SoundManager.h"
#include "core/events/EventService.h"
#include "core/kinds/TutorialState.h"
#include "core/services/PlayerStatus.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "hq/rules/BuildingBadges.h"
#include "hq/rules/DailyIncome.h"
#include "player/record/UserService.h"
#include "player/time/TimedEvent.h"
#include "social/rules/SocialRequests.h"
#include "ui/common/home/TopPanelController.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(BottomPanelController)

namespace {

Settings& StoredSettings() { return System<Settings>(); }

void RecordVisit(const char* tab, const char* firstTime, const char* firstEvent) {
    AnalyticsService& analytics = System<AnalyticsService>();
    // The first visit has an event of its own, beside the one that is recorded for each visit.
    analytics.RecordFirstTime(firstTime, firstEvent);
    analytics.RecordEvent(GameEventFactory::VisitTab(tab));
}

bool IsTutorialDone() { return System<PlayerStatus>().IsMainTutorialDone(); }

// Must match the key in BottomPanelButton::RefreshButton. Renaming the tab's object changes the
// key, and what was stored is no longer found.
std::string HighlightKey(const BottomPanelButton& tab) { return "ShouldHighlight" + tab.Object().Name(); }

} // namespace

// All five must be bound, since the callers use each pointer.
std::array<BottomPanelButton*, 5> BottomPanelController::Tabs() const {
    return {shop.Get(), hq.Get(), facilities.Get(), workshop.Get(), leaderboard.Get()};
}

void BottomPanelController::OnStarted() {
    // A tab that was opened before the start keeps its selection.
    if (!m_selected) m_selected = hq;
    EventService& events = System<EventService>();
    events.AddListener(*this, &BottomPanelController::HearSceneLoaded);
    events.AddListener(*this, &BottomPanelController::HearBuildings);
    events.AddListener(*this, &BottomPanelController::HearJobDone);
    events.AddListener(*this, &BottomPanelController::HearIncome);
    events.AddListener(*this, &BottomPanelController::HearIncomeCollected);
    events.AddListener(*this, &BottomPanelController::HearFinished);
}

void BottomPanelController::HearBuildings(const UpdateBuildingBillboards&) {
    // Old marks go before new finds are noted, so that something that still waits can light the
    // tab again. Both branches below refresh the buttons.
    ForgetWhatIsCollected();
    // New cards also light other tabs.
    NoteWhatWaits() ? HighlightFacilities() : RefreshButtons();
}

void BottomPanelController::ForgetWhatIsCollected() {
    const BuildingBadges laboratory = BuildingBadges::Of(BuildingType::RESEARCH);
    // Put out only while the player is on this tab and neither research, recycling nor the daily
    // income has something to collect.
    const bool isCollected = !laboratory.hasFind && !laboratory.hasRecycled && !System<DailyIncome>().Waiting();
    if (IsSelected(facilities) && isCollected) StoredSettings().SetInt(HighlightKey(*facilities), 0);
}

void BottomPanelController::HearJobDone(const OnTimedEventDone& news) {
    // Other timed events leave the tab as it is.
    if (news.EventID == TimedEvent::kResearch || news.EventID == TimedEvent::kRecycling) LightFacilities();
}

void BottomPanelController::LightFacilities() {
    // Stored even while the tab is selected, unlike in HighlightFacilities: the sign then appears
    // once the player leaves the tab.
    StoredSettings().SetInt(HighlightKey(*facilities), 1);
    RefreshButtons();
}

void BottomPanelController::OnFrame() {
    const TutorialState state = System<PlayerStatus>().tutorialState;
    // Only a change of state touches the buttons.
    if (state != m_tutorialState) UpdateButtonsTutorial(state);
}

void BottomPanelController::UpdateButtonsTutorial(TutorialState state) {
    m_tutorialState = state;
    // Compares by the order of the enumerators, so their order in TutorialState matters.
    const auto isAfter = [state](TutorialState step) { return state > step; };
    const bool isDone = IsTutorialDone();
    // A tab without its panel stays closed even after the tutorial. During the tutorial, shop and
    // leaderboard are closed throughout, and the facilities open only after CLOSE_WELCOME_PACK, up
    // to and including HQ_ENTER_GARAGE.
    const auto set = [isDone](const Ref<BottomPanelButton>& tab, bool isOpenInTutorial, bool isThere = true) {
        tab->Object().Get<Button>()->isInteractable = isThere && (isDone || isOpenInTutorial);
        tab->RefreshButton();
    };
    const MainMenuController& menu = System<MainMenuController>();
    set(shop, false, menu.HasPanel(PanelTag::SHOP));
    set(hq, isAfter(TutorialState::FIRST_CAR_OBTAINED));
    set(facilities, isAfter(TutorialState::CLOSE_WELCOME_PACK) && !isAfter(TutorialState::HQ_ENTER_GARAGE));
    set(workshop, isAfter(TutorialState::COLLECT_FIRST_CAR));
    set(leaderboard, false, menu.HasPanel(PanelTag::LEADERBOARDS));
}

void BottomPanelController::Open(BottomPanelButton& tab, PanelTag panel, bool hasMainView) {
    // A tap on the selected tab plays no sound and moves nothing, but the panel and the top bar
    // below are set again. That matters when something else has changed them.
    if (m_selected.Get() != &tab) {
        // Needs the old selection, so it comes before m_selected is replaced.
        if (m_selected) m_selected->UnselectButton();
        tab.SelectButton();
        m_selected = tab;
        System<SoundManager>().PlaySoundCancel();
    }
    System<MainMenuController>().GoToPanel(panel);
    // Shop and ranking have a ground of their own.
    const bool hasScene = panel == PanelTag::HQ || panel == PanelTag::FACILITIES;
    if (auto* bar = FindSystem<TopPanelController>()) bar->UpdateSimpleView(hasMainView, true, hasScene);
    // Compares the tab and not the panel, because the workshop opens PanelTag::HQ too and must not
    // show the home view.
    System<MainMenuController>().ShowHomeView(&tab == hq.Get());
}

void BottomPanelController::OnShopClicked() {
    // Checked here as well as on the button, so that a call from code can't open it early.
    if (!IsTutorialDone() || !System<MainMenuController>().HasPanel(PanelTag::SHOP)) return;
    Open(*shop, PanelTag::SHOP, false);
    EventService::Raise(OnShopLoaded{});
    // Below 0: a gift that was seen here waits on.
    const int news = StoredSettings().GetInt(HighlightKey(*shop));
    // A stored 0 or 1 becomes 0, while 2 or -1 becomes -1. Neither result lights the tab, but -1
    // remains through later visits.
    PutOut(*shop, news < 0 || news > 1 ? -1 : 0);
    RecordVisit("Shop", "FirstTime_Shop", "tuto_first_time_shop");
}

void BottomPanelController::OnHqClicked(bool checkBootPopups) {
    auto& player = System<UserService>();
    // Coming here at this step of the tutorial completes it; at other steps the tutorial stays
    // where it is.
    if (player.User.TutoState == TutorialState::HQ_ENTER_GARAGE) player.IncrementTutorialStep();
    Open(*hq, PanelTag::HQ, true);
    EventService::Raise(OnHQScenesLoaded{});
    // Last, when the tab is open and its event has been raised.
    if (checkBootPopups) arriving();
}

void BottomPanelController::OnFacilitiesClicked() {
    Open(*facilities, PanelTag::FACILITIES, true);
    EventService::Raise(OnBuildingTapped{});
    PutOut(*facilities);
    // HearBuildings takes this event. By now the tab is selected, so HighlightFacilities won't
    // store a new highlight over the one just put out.
    EventService::Raise(UpdateBuildingBillboards{});
}

void BottomPanelController::OnWorkshopClicked(bool isForceUnlockCar) {
    Open(*workshop, PanelTag::HQ, false);
    EventService::Raise(OnCarTapped{});
    constexpr const char* kIsNew = "FirstOpenWorkshop";
    // With nothing stored the default of 1 means new, but visits during the tutorial don't count.
    const bool isNew = IsTutorialDone() && StoredSettings().GetInt(kIsNew, 1) == 1;
    // The mark is used up only when the popup is really opened; a forced unlock or a missing
    // controller leaves it for a later visit.
    if (isNew && !isForceUnlockCar && FindSystem<PopupController>()) {
        StoredSettings().SetInt(kIsNew, 0);
        System<PopupController>().Open("GRUnlockPopup");
    }
    PutOut(*workshop);
    RecordVisit("Car_Shop", "FirstTime_Carshop", "tuto_first_time_carshop");
}

void BottomPanelController::OnLeaderBoardTapped() {
    constexpr const char* kFriendsWait = "ShouldOpenFriendsTab";
    const bool isForFriends = StoredSettings().GetInt(kFriendsWait) == 1;
    // Holds for one tap: the next one leads to the world's board again.
    if (isForFriends) StoredSettings().SetInt(kFriendsWait, 0);
    OnLeaderBoardClicked(isForFriends ? LeaderboardType::Friends : LeaderboardType::World);
}

void BottomPanelController::OnLeaderBoardClicked(LeaderboardType board) {
    if (!System<MainMenuController>().HasPanel(PanelTag::LEADERBOARDS)) return;
    Open(*leaderboard, PanelTag::LEADERBOARDS, false);
    EventService::Raise(OnLeaderboardsLoaded{});
    // The board is named after the screen has been announced as loaded.
    EventService::Raise(OnLeaderboardWanted{board});
    PutOut(*leaderboard);
    RecordVisit("Social", "FirstTime_Social", "tuto_first_time_social");
}

void BottomPanelController::PutOut(const BottomPanelButton& tab, int stored) {
    StoredSettings().SetInt(HighlightKey(tab), stored);
    // Saved at once, so that a sign that was seen doesn't return after a restart.
    StoredSettings().Save();
    RefreshButtons();
}

void BottomPanelController::RefreshButtons() {
    for (BottomPanelButton* tab : Tabs()) tab->RefreshButton();
}

void BottomPanelController::HighlightFacilities() {
    // No highlight is stored while the player is already looking at the tab.
    if (!IsSelected(facilities)) StoredSettings().SetInt(HighlightKey(*facilities), 1);
    RefreshButtons();
}

void BottomPanelController::SetBarEnabled(bool enabled) {
    // Uses the button's enabling and not isInteractable, which belongs to UpdateButtonsTutorial.
    // So enabling the bar again doesn't open a tab that the tutorial keeps closed.
    for (BottomPanelButton* tab : Tabs()) tab->Object().Get<Button>()->SetEnabled(enabled);
}

} // namespace torvane
