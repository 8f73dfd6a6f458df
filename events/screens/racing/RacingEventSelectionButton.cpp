/*
 * Sums up the racing events on one button and gives its tap the meaning that fits. UpdateInfo
 * redraws everything from the event service: each state switches its own parts on and the others
 * off, and those with an event also set the tap's listener. It runs when the button is enabled, on
 * news from the service and after a claim. Beside it, OpenResults brings up the results of a
 * finished event by itself.
 */
#include "events/screens/racing/RacingEventSelectionButton.h"

#include "cards/screens/GiftLook.h"
#include "core/events/EventService.h"
#include "core/locale/AmountText.h"
#include "core/locale/LocalizationHelpers.h"
#include "core/time/GameClock.h"
#include "engine/base/Log.h"
#include "engine/base/ParseNumber.h"
#include "engine/scene/ComponentClass.h"
#include "events/looks/EventPictures.h"
#include "events/rules/EntryConditions.h"
#include "events/rules/EventLooks.h"
#include "events/rules/EventPopups.h"
#include "events/rules/EventPrizes.h"
#include "events/screens/racing/RacingEventPanel.h"
#include "events/screens/racing/WeeklyEventResults.h"
#include "ui/common/PriceText.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(RacingEventSelectionButton)

namespace {

void ShowStep(Label& label, const UpgradableReward::Step& step) {
    const auto reward = RewardOf(step);
    if (reward && reward->kind == Reward::Kind::Money) return SetPrice(label, reward->Amount());
    // A step without a reward empties the label, so no earlier prize stays in it.
    label.SetText(reward ? LookOf(*reward).name : "");
}

} // namespace

void RacingEventSelectionButton::OnCreated() {
    System<EventService>().AddListener(*this, &RacingEventSelectionButton::HearEvents);
    nextEventTimer->stringFormatText = LocalizationHelpers::Localize("WeeklyEvent.NextEventIn");
}

// Each visit clears the flag, so the results may open once more. Retry comes last, when the button
// already shows what is known; news that comes later goes through HearEvents.
void RacingEventSelectionButton::OnEnabled() {
    m_hasShownResults = false;
    UpdateInfo();
    OpenResults();
    System<RacingEventService>().Retry();
}

void RacingEventSelectionButton::HearEvents(const OnRacingEventsChanged&) {
    // A hidden button can skip the news, because OnEnabled draws everything afresh.
    if (!IsActive()) return;
    UpdateInfo();
    OpenResults();
}

// The order is a ranking. A finished event comes before a running one, so its results stay within
// reach even when the next event has begun.
void RacingEventSelectionButton::UpdateInfo() {
    const RacingEventService& events = System<RacingEventService>();
    if (!RacingEventService::AreOpen()) return ShowLevel();
    if (const auto finished = events.GetFinishedEvent()) return ShowFinished(finished);
    if (const auto event = events.GetMainEvent()) return ShowRunning(event);
    ShowNextEvent();
}

void RacingEventSelectionButton::ShowLevel() {
    ShowNoEvent(false);
    nextEvent->SetKey("Building.UnlockDepartment", RacingEventService::UnlockLevel());
}

void RacingEventSelectionButton::ShowNextEvent() {
    const DateTime next = System<RacingEventService>().NextEventDate;
    // A date that isn't in the future counts as unknown: the countdown is switched off and the
    // text says that no event is active.
    const bool isKnown = next > Now();
    ShowNoEvent(isKnown);
    if (!isKnown) return nextEvent->SetKey("WeeklyEvent.NoActiveEvent");
    nextEventTimer->SetEndDate(next);
}

void RacingEventSelectionButton::ShowNoEvent(bool hasCountdown) {
    for (const auto& part : {shade, running, collect, collectGlow}) part->SetActive(false);
    background->Object().SetActive(false);
    title->Object().SetActive(false);
    nextEventTimer->SetEnabled(hasCountdown);
    noEvent->SetActive(true);
    // The listener of the last event stays set, so the tap itself has to be blocked.
    Tap().isInteractable = false;
}

void RacingEventSelectionButton::ShowEvent(const RacingEvent& event) {
    noEvent->SetActive(false);
    nextEventTimer->SetEnabled(false);
    shade->SetActive(true);
    background->Object().SetActive(true);
    background->picture = EventTilePicture(event);
    title->Object().SetActive(true);
    title->Show(event);
    // The tap works again from here on, still with its former listener, so whoever calls this must
    // set a new one afterwards.
    Tap().isInteractable = true;
}

void RacingEventSelectionButton::ShowFinished(const std::shared_ptr<const RacingEvent>& event) {
    ShowEvent(*event);
    ShowPrize(*event);
    // The listener shares the event, so the tap opens the results of the one that was drawn,
    // whatever the service holds by then.
    Tap().SetListener(*this, [event] { System<WeeklyEventResults>().Open(event); });
}

void RacingEventSelectionButton::ShowRunning(const std::shared_ptr<const RacingEvent>& event) {
    ShowEvent(*event);
    // A due prize goes first: until it's collected, a tap claims it and doesn't open the panel.
    if (System<RacingEventService>().HasPrize(*event)) {
        ShowPrize(*event);
        Tap().SetListener(*this, [this, event] { Forget(CollectEventReward(event)); });
        return;
    }
    ShowProgress(*event);
    Tap().SetListener(*this, [event] { CheckConditions(event); });
}

void RacingEventSelectionButton::ShowProgress(const RacingEvent& event) {
    for (const auto& part : {collect, collectGlow}) part->SetActive(false);
    running->SetActive(true);
    rounds->Object().SetActive(true);
    const auto* look = System<RacingEventSpecialSO>().Find(event.Name);
    const bool hasOwnText = look && !look->CustomRewardTextKey.empty();
    // With 2 of 7 races scored the text gets 2 and 7, whether the key is the event's own or the
    // common one.
    rounds->SetKey(hasOwnText ? look->CustomRewardTextKey : "RaceChoice.RoundsLeft", event.CountScoredRaces(),
                   std::ssize(event.Races));
    ShowPoints(event);
    const auto total = event.LeagueReward.GetTotalCurrencyReward();
    // The car of a day's event stands in the prize's place.
    prizePlate->SetActive(total && !hasOwnText && event.kind != RacingEvent::Kind::Daily);
    if (total) prize->SetText(AmountText(*total));
}

void RacingEventSelectionButton::ShowPoints(const RacingEvent& event) {
    points->SetKey("RacingEvent.Points", event.CurrentPoints(), event.MaxPoints());
}

void RacingEventSelectionButton::ShowPrize(const RacingEvent& event) {
    running->SetActive(true);
    rounds->Object().SetActive(false);
    prizePlate->SetActive(false);
    ShowPoints(event);
    const auto steps = System<RacingEventService>().GetDueSteps(event);
    for (const auto& part : {collect, collectGlow}) part->SetActive(!steps.empty());
    // With several steps due only the last is named, though the claim is made for the event as a
    // whole.
    if (!steps.empty()) ShowStep(*collectReward, steps.back());
}

void RacingEventSelectionButton::OpenResults() {
    const auto finished = System<RacingEventService>().GetFinishedEvent();
    // The flag is raised only if there is a finished event. One that ends during the visit can
    // thus still open its results, while further news doesn't open them again.
    if (finished && !std::exchange(m_hasShownResults, true)) System<WeeklyEventResults>().Open(finished);
}

// Each unmet condition queues a popup of its own, and the panel opens only if there are none. A
// condition whose Info isn't a number passes on 0.
void RacingEventSelectionButton::CheckConditions(const std::shared_ptr<const RacingEvent>& event) {
    PopupController& popups = System<PopupController>();
    const auto unmet = RacingEvents::FindUnmetConditions(*event);
    for (const RacingEventCondition& condition : unmet) {
        const int32_t number = ParseNumber(condition.Info).value_or(0);
        if (condition.Type == ConditionType::GTCategory) {
            popups.AddPopupToQueue(NoHypercar{.event = event, .category = number});
        } else {
            popups.AddPopupToQueue(DailyRacesNoCar{number});
        }
    }
    if (unmet.empty()) return System<RacingEventPanel>().Open(event);
    popups.OpenPopupQueue();
}

Task<> RacingEventSelectionButton::CollectEventReward(std::shared_ptr<const RacingEvent> event) {
    // Blocked before the wait, so a second tap can't send a second claim.
    Tap().isInteractable = false;
    const bool isPaid = co_await System<RacingEventService>().ClaimRewardsInEvent(event);
    Log::Information(isPaid ? "[RacingEventSelectionButton] Player successfuly claimed the rewards"
                            : "[RacingEventSelectionButton] Player failed to claim the rewards");
    // The button may be gone after the wait. If it's still there, the redraw also lifts the block
    // as long as there is an event to show, so a failed claim can be tried again.
    if (Exists()) UpdateInfo();
}

} // namespace torvane
