#include "ui/shell/HomeArrival.h"

#include "cards/rules/CardDraft.h"
#include "cards/rules/SignInRewards.h"
#include "core/events/EventService.h"
#include "core/scenes/ChangeScene.h"
#include "core/scenes/FaderManager.h"
#include "core/scenes/Transition.h"
#include "core/services/PlayerStatus.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Failure.h"
#include "events/rules/EventRequests.h"
#include "events/rules/PrizeWheel.h"
#include "player/account/AccountPopups.h"
#include "player/social/BlueprintSales.h"
#include "progression/rules/SeasonNews.h"
#include "race/model/SceneTransitionController.h"
#include "ui/common/HomeStage.h"
#include "ui/common/home/HomeEvents.h"
#include "ui/common/popups/PopupScheduler.h"
#include "ui/shell/NewDay.h"

namespace torvane {

COMPONENT(HomeArrival)

namespace {

using NextStep = SceneTransitionController::NextStep;

constexpr float kDarkSeconds = 0.1f;
constexpr float kFadeInSeconds = 0.5f;

bool IsTutorialDone() { return System<PlayerStatus>().IsMainTutorialDone(); }

// The boot screen still lies over the home when that has loaded. So does the curtain after one of the first races,
// until the player has read its story: only then the home takes the stage.
bool IsOnTheWay() {
    return World::Current().scenes.IsLoaded("Boot") || Transition::IsDown() ||
           (FindSystem<ChangeScene>() && System<ChangeScene>().IsLoading());
}

// For a free spin once a day, and for a prize that waits there. A new team has its name first.
void OpenWheel(const std::shared_ptr<const void>& dark) {
    constexpr const char* kWheel = "WheelScene";
    if (System<Settings>().GetInt(SignIn::kWaitsForName) == 1) return;
    const PrizeWheel& wheel = System<PrizeWheel>();
    PopupScheduler& shown = System<PopupScheduler>();
    if (!wheel.Won() && (!wheel.IsFree() || shown.WasShownToday(kWheel))) return;
    shown.SetPopupDate(kWheel);
    EventService::Raise(OnWheelWanted{dark});
}

} // namespace

class HomeArrival::Darkness {
public:
    // At once: the home would flash up between another tab, or a show, and its arrival.
    explicit Darkness(HomeArrival& arrival) : m_arrival(arrival) {
        if (FaderManager* fader = FindSystem<FaderManager>()) fader->SetBlack();
    }
    ~Darkness() {
        if (!World::IsRunning()) return;
        if (m_arrival) m_arrival->ShowBars(true);
        if (FaderManager* fader = FindSystem<FaderManager>()) fader->FadeIn(kFadeInSeconds);
    }
    Darkness(const Darkness&) = delete;
    Darkness& operator=(const Darkness&) = delete;

private:
    Ref<HomeArrival> m_arrival;
};

void HomeArrival::OnStarted() {
    bottomPanel->arriving.Add(*this, [this] {
        StopRoutines("Arrive");
        StartRoutine(Arrive(), "Arrive");
    });
    System<EventService>().AddListener(*this, &HomeArrival::HearPlayer);
    System<EventService>().AddListener(*this, &HomeArrival::HearPopupsEnd);
}

void HomeArrival::ShowBars(bool show) {
    topPanel->UpdateSimpleView(show, show, show);
    System<MainMenuController>().ShowHomeView(show);
    show ? bottomPanel->ShowBottomNavigation() : bottomPanel->HideBottomNavigation();
}

Routine HomeArrival::Arrive() {
    const bool isTutorialDone = IsTutorialDone();
    if (isTutorialDone) {
        Forget(System<BlueprintSales>().Load());
        // A show that has led home, like that of a new car, comes to its end first.
        if (System<HomeStage>().IsTaken()) co_await System<HomeStage>().Wait(HomeStage::Turn::Wheel);
        const auto darkness = std::make_shared<const Darkness>(*this);
        if (System<TodaysGift>().Arrive()) BeginDay();
        co_await UnscaledSeconds(kDarkSeconds);
        ShowBars(false);
        do {
            co_await FrameEnd();
        } while (IsOnTheWay());
        Guarded("CheckBootPopups", [&] { CheckBootPopups(darkness); });
    }
    EventService::Raise(UpdateBuildingBillboards{});
    if (!isTutorialDone || !FindSystem<PopupController>()) co_return;
    // What he has won is seen first.
    co_await System<HomeStage>().Wait(HomeStage::Turn::Popups);
    m_isAwaitingPopupsEnd = true;
    System<BootPopupManager>().OpenBootPopups();
}

// Also for a player who has the game open over midnight.
void HomeArrival::BeginDay() {
    BeginNewDay();
    bottomPanel->RefreshButtons();
    System<UserService>().ShowBootPopup = true;
}

void HomeArrival::HearPlayer(const OnPlayerArrived& news) {
    m_hasNewSeason = news.hasNewSeason;
    if (!news.isFirst) return;
    // A phone may have slept since the last race: nobody waits for what that one would open.
    System<SceneTransitionController>().nextStep = NextStep::None;
    System<UserService>().ShowBootPopup = true;
}

void HomeArrival::CheckBootPopups(const std::shared_ptr<const Darkness>& darkness) {
    NextStep& next = System<SceneTransitionController>().nextStep;
    // There he has a result to see first.
    if (next == NextStep::Today) return;
    if (next == NextStep::Offers) {
        next = NextStep::None;
        return m_promotions.OfferAfterRace(m_hasNewSeason);
    }
    bool& isFreshArrival = System<UserService>().ShowBootPopup;
    if (!std::exchange(isFreshArrival, false)) return;
    OpenWheel(darkness);
    BootPopupManager& boot = System<BootPopupManager>();
    std::vector<std::string> due = System<SeasonNews>().TakeDuePopups();
    // The game has ended before he took his card.
    if (CardDraft::IsOpen()) due.emplace_back("CardDraftPopup");
    for (const std::string& popup : due) {
        // One may still wait from before a restart, but they have an order.
        boot.RemovePopupFromBoot(popup, PopupPriority::P1);
        boot.AddPopupToBoot(popup, PopupPriority::P1);
    }
    Forget(m_promotions.OfferDiscounts());
}

void HomeArrival::HearPopupsEnd(const PopupQueueEnd&) {
    if (!std::exchange(m_isAwaitingPopupsEnd, false)) return;
    EventService::Raise(OnArrivalPopupsEnd{});
    // Once the player has tied his team to an account that he has elsewhere.
    Forget(System<SignInRewards>().GrantReward());
}

} // namespace torvane
