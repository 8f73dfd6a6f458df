/*
 * Runs the popup that shortens or ends a timed job. Show picks the job, starts the countdown and
 * refreshes the price and the adverts left again and again. An advert, a purchase or the countdown
 * can bring the job to its end; all three go through End, which tells the caller and closes the
 * popup.
 */
#include "hq/screens/FastTrackingPanelController.h"

#include "core/services/PlayerStatus.h"
#include "engine/scene/ComponentClass.h"
#include "shop/rules/AdvertisementService.h"
#include "ui/common/PriceText.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/popups/RequireFunds.h"

namespace torvane {

COMPONENT(FastTrackingPanelController)

namespace {

// A job that ends at this very moment counts as over.
bool IsOver(const TimedEvent& job) { return job.EndTime <= Now(); }

} // namespace

void FastTrackingPanelController::OnCreated() {
    adButton->SetListener(*this, [this] { Forget(ShowAdvert()); });
    creditsButton->SetListener(*this, [this] { BuyFastTracking(); });
}

void FastTrackingPanelController::Show(const FastTracking& order) {
    m_order = order;
    const std::vector<TimedEvent> running = System<TimedJobs>().GetTimedEvents("");
    // An order without a job gets the first of the running ones.
    if (!m_order.job && !running.empty()) m_order.job = running.front();
    const std::optional<TimedEvent> job = m_order.job ? m_fastTrack.Find(*m_order.job) : std::nullopt;
    // The job is looked up again because the order may hold an old copy. Leaving here does not
    // call finished, as nothing was ended by this popup.
    if (!job || IsOver(*job)) return Leave();

    if (!order.title.empty()) title->SetText(order.title);
    if (mainText) mainText->SetText(order.text);
    if (order.picture) mainImage->picture = order.picture;
    Countdown().Callback = [this] { End(); };
    Countdown().SetEndDate(job->EndTime);
    adButton->Object().SetActive(System<PlayerStatus>().IsMainTutorialDone());
    // The price falls with the time that is left.
    CancelAllCalls();
    // Earlier calls are cancelled first, so showing the popup again does not leave two refreshers
    // running.
    CallRepeatedly("Refresh", 0, 1, [this] { Refresh(); });
    Refresh();
}

void FastTrackingPanelController::Refresh() {
    const int32_t left = m_fastTrack.AdvertsLeft();
    adButton->isInteractable = left > 0;
    advertsLeft->SetKey("Popup.AdvertsLeft", left, FastTrack::kMostAdverts);
    SetPrice(*creditsAmountText, m_fastTrack.PriceOf(*m_order.job));
}

// Whoever has seen it has his half hour, also when he has closed the popup meanwhile.
Task<> FastTrackingPanelController::ShowAdvert() {
    // Copied because the popup may show another job by the time the advert is over.
    const TimedEvent watchedFor = *m_order.job;
    adButton->isInteractable = false;
    const bool isSeen = co_await System<AdvertisementService>().Show(AdvertisementService::Placement::FastTrack);
    // Comes before the checks on the popup and uses none of its members, so the advert counts even
    // when the popup has gone.
    if (isSeen) System<FastTrack>().ShortenByAdvert(watchedFor);
    if (!Exists() || !IsActive() || !m_order.job || !m_order.job->IsSame(watchedFor)) co_return;
    const std::optional<TimedEvent> job = m_fastTrack.Find(*m_order.job);
    // With 70 minutes left, adverts bring it to 40 and then 10; the third ends the job.
    if (!job || IsOver(*job)) co_return End();
    Countdown().SetEndDate(job->EndTime);
    Refresh();
}

void FastTrackingPanelController::BuyFastTracking() {
    // Too little money or a job that can't be finished leaves the popup as it is, and finished is
    // not called.
    if (!RequireFunds(m_fastTrack.PriceOf(*m_order.job), "Fast track") || !m_fastTrack.Finish(*m_order.job)) return;
    End();
}

void FastTrackingPanelController::End() {
    // Emptied before it is called, so a second End, as from a double click, can't report the job
    // again.
    if (const auto finished = std::exchange(m_order.finished, nullptr)) finished();
    Leave();
}

void FastTrackingPanelController::Leave() {
    CancelAllCalls();
    System<PopupController>().ExitPopup();
}

} // namespace torvane
