/*
 * Runs the quests screen: the rows of the day and the week, their timers, and the pack that the
 * week's points lead to. Changes to quests or claims, and the callback of the daily timer, only
 * set m_isStale; OnFrame then redraws everything in one go. Points won while the screen is open
 * are not drawn at once but count up in a routine of their own.
 */
#include "progression/screens/quests/QuestsUiController.h"

#include "analytics/AnalyticsService.h"
#include "analytics/GameEventFactory.h"
#include "core/audio/SoundManager.h"
#include "core/events/EventService.h"
#include "core/kinds/EResourcesType.h"
#include "core/locale/LocalizationHelpers.h"
#include "core/time/GameClock.h"
#include "engine/base/Format.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"
#include "player/record/UserService.h"
#include "progression/screens/quests/WeekPackPopup.h"
#include "ui/common/Pictures.h"
#include "ui/common/home/ShownResources.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(QuestsUiController)

namespace {

// The top bar shows all that he has.
bool HasMoneyLanded() {
    using enum EResourcesType;
    // Compares the amount on show with the one he owns. All three kinds must match before the
    // money counts as landed.
    const auto isShown = [](EResourcesType type, Currency::Type currency) {
        return System<ShownResources>().amounts[static_cast<size_t>(type)] ==
               System<UserService>().User.GetCurrency(currency);
    };
    return isShown(Soft, Currency::Type::Cash) && isShown(Hard, Currency::Type::Credits) &&
           isShown(TradeToken, Currency::Type::Tradetoken);
}

} // namespace

void QuestsUiController::OnCreated() {
    m_quests.changed.Add(*this, [this] { m_isStale = true; });
    System<RewardClaims>().changed.Add(*this, [this] { m_isStale = true; });
}

void QuestsUiController::OnEnabled() {
    dailyTimer->Callback = [this] { m_isStale = true; };
    m_quests.GoOnToToday();
    m_isStale = true;
    // A pack that is still uncollected may be offered again at each opening. Forgetting m_points
    // makes the first total appear at once instead of counting up.
    m_isPackOffered = false;
    m_points.reset();
    scrollView->SetVerticalPosition(1);
    Introduce();
    System<AnalyticsService>().RecordEvent(GameEventFactory::VisitTab("Challenges"));
}

// Once on each device.
void QuestsUiController::Introduce() {
    constexpr const char* kIsDue = "ShouldShowChallengesIntroPopup";
    auto* popups = FindSystem<PopupController>();
    // An unset value counts as 1, so the intro is due on a new device. Without a PopupController
    // the setting stays as it is, and the next opening tries again.
    if (!popups || System<Settings>().GetInt(kIsDue, 1) != 1) return;
    System<Settings>().SetInt(kIsDue, 0);
    System<Settings>().Save();
    popups->Open("ChallengesIntroPopup");
    System<AnalyticsService>().RecordEvent(
        TRVGameEvent("tuto_first_time_challenges")
            .AddParams({Attribute::UserId, Attribute::DeviceName, Attribute::PlayerAttributes}));
}

void QuestsUiController::StartTimers() {
    const QuestCalendar& calendar = System<QuestCalendar>();
    // None ends before it begins. New quests that only wait until he has collected the old ones have no time to tell.
    const auto endUnless = [now = Now()](bool isOver, DateTime next) {
        return isOver ? std::nullopt : std::optional(std::max(next, now));
    };
    const auto endOfDay = endUnless(calendar.IsNewDay(), calendar.NextDay());
    const auto endOfWeek = endUnless(calendar.IsNewWeek(), calendar.NextWeek());
    dailyTimer->ShowEnd(endOfDay);
    dailyClock->SetActive(endOfDay.has_value());
    for (const auto& timer : {seasonTimer, weeklyBoosterTimer}) timer->ShowEnd(endOfWeek);
    seasonClock->SetActive(endOfWeek.has_value());
}

void QuestsUiController::Close() {
    Object().SetActive(false);
    System<SoundManager>().PlaySoundCancel();
}

void QuestsUiController::OnFrame() {
    // 1 is the top of the list, where OnEnabled puts it. The fade appears once he has scrolled
    // down by more than a hundredth.
    topFade->SetActive(scrollView->NormalizedPosition().y < 0.99f);
    if (!std::exchange(m_isStale, false)) return;
    DisplayQuests();
    // He may just have collected the last thing that the new day's quests have waited for.
    m_quests.GoOnToToday();
}

void QuestsUiController::DisplayQuests() {
    size_t daily = 0;
    size_t weekly = 0;
    for (const Quest& quest : m_quests.GetQuests()) {
        const auto& rows = quest.IsDailyQuest ? dailyQuests : seasonQuests;
        size_t& next = quest.IsDailyQuest ? daily : weekly;
        // Quests beyond the last row are left out, and rows beyond the last quest are hidden
        // below: with three rows and two quests the third row goes.
        if (next < rows.size()) rows[next++]->SetQuest(quest);
    }
    for (size_t i = 0; i < dailyQuests.size(); ++i) dailyQuests[i]->Object().SetActive(i < daily);
    for (size_t i = 0; i < seasonQuests.size(); ++i) seasonQuests[i]->Object().SetActive(i < weekly);
    DisplayWeek();
    StartTimers();
}

void QuestsUiController::ShowPoints(float points) {
    m_shownPoints = points;
    // m_need is at least 1, so this never divides by zero. The text drops the fraction: 12.7
    // points read 12 while the gauge runs on smoothly.
    totalPointsGauge->fillAmount = points / static_cast<float>(m_need);
    totalPointsText->SetText(
        Format("{0}<size=55%> / {1} <sprite name=QUESTPOINTS></size>", static_cast<int32_t>(points), m_need));
}

// What has just been won counts up as soon as it has flown there, and the money that came with it has landed.
void QuestsUiController::RunInPoints(int32_t points) {
    constexpr const char* kRun = "points";
    // m_points holds the total that the gauge is heading for, not what it shows. A redraw with the
    // same total therefore leaves a running count alone, and only a new one stops it.
    const std::optional<int32_t> before = std::exchange(m_points, points);
    if (before == points) return;
    StopRoutines(kRun);
    KillTweens(*totalPointsGauge);
    if (!before) return ShowPoints(static_cast<float>(points));
    StartRoutine(
        [this, points]() -> Routine {
            constexpr float kSeconds = 1;
            co_await Seconds(QuestController::kFlight);
            co_await Until(HasMoneyLanded);
            // Starts from what is on show: a count stopped at 20 on its way to 30 goes on from 20
            // when the total becomes 35.
            TweenTo<float>(
                *totalPointsGauge, [this] { return m_shownPoints; }, [this](float shown) { ShowPoints(shown); },
                static_cast<float>(points), kSeconds);
        },
        kRun);
}

void QuestsUiController::DisplayWeek() {
    const auto pack = m_quests.GetWeekPack();
    week->SetActive(pack.has_value());
    if (!pack) return;
    // Has to be set before RunInPoints, which may draw with it at once.
    m_need = std::max(1, pack->need);
    RunInPoints(std::min(pack->points, pack->need));
    pointsRewardBooster->picture = BoosterPicture(pack->booster);
    pointsRewardBooster->color = pack->isCollected ? Color{0.5f, 0.5f, 0.5f, 1} : Color{1, 1, 1, 1};
    pointsRewardGlow->SetActive(pack->points >= pack->need && !pack->isCollected);
    checkMarkImage->SetActive(pack->isCollected);
    rewardCollectButton->Object().SetActive(pack->CanCollect());
    // No second claim can be started from here while one is running. The listener on RewardClaims
    // in OnCreated brings the redraw that frees the button again.
    rewardCollectButton->isInteractable = !System<RewardClaims>().IsClaiming();
    weeklyBoosterTimer->Object().Parent()->SetActive(!pack->CanCollect() && !System<QuestCalendar>().IsNewWeek());
    weeklyBoosterTimer->stringFormatText = pack->isCollected ? "Quests.NewQuestsIn" : "WeeklyLeaderboard.EndsIn";
    // The exchange runs only for a pack that can be collected, so the flag is not used up too
    // early. Once it is set, further redraws do not queue the popup again.
    if (!pack->CanCollect() || std::exchange(m_isPackOffered, true)) return;
    System<PopupController>().AddPopupToQueue(WeekPackReached{});
    System<PopupController>().OpenPopupQueue();
}

void QuestsUiController::CollectReward() { Forget(m_quests.CollectWeekPack()); }

} // namespace torvane
