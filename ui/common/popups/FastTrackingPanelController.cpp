/*
 * Shows a running job with its countdown and lets the player shorten it by an advert or finish it
 * for credits. Show picks the job and starts the countdown and a refresh each second. An advert
 * goes from ShowAdvert over the loaded and displayed signals to HearAdvert; a purchase goes
 * through BuyFastTracking. Whichever way the wait ends, Leave closes the popup and reports it.
 */
#include "ui/common/popups/FastTrackingPanelController.h"

#include "core/boot/IdleManager.h"
#include "core/services/PlayerStatus.h"
#include "engine/device/Adverts.h"
#include "engine/scene/ComponentClass.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/popups/PriceText.h"
#include "ui/common/popups/RequireFunds.h"

namespace torvane {

COMPONENT(FastTrackingPanelController)

namespace {

constexpr const char* kAdvertUnit = "Fast_track";

// An end at exactly the present moment counts as over.
bool IsOver(const TimedEvent& job) { return job.EndTime <= System<GameClock>().GetTime(); }

} // namespace

void FastTrackingPanelController::OnCreated() {
    adButton->SetListener(*this, [this] { ShowAdvert(); });
    creditsButton->SetListener(*this, [this] { BuyFastTracking(); });
    Adverts& adverts = System<Adverts>();
    adverts.loaded.Add(*this, [this, &adverts](Adverts::Kind kind, const std::string& unit) {
        // Whoever has closed the popup meanwhile doesn't want it any more.
        if (unit == kAdvertUnit && IsActive()) adverts.Show(kind, unit);
    });
    adverts.displayed.Add(*this, [this](Adverts::Kind, const std::string& unit) { HearAdvert(unit); });
}

void FastTrackingPanelController::Show(const FastTracking& order) {
    m_order = order;
    const std::vector<TimedEvent> running = System<TimedJobs>().GetTimedEvents("");
    if (!m_order.job && !running.empty()) m_order.job = running.front();
    // Looks the job up anew, as the order may hold an older state of it or one that has ended.
    const std::optional<TimedEvent> job = m_order.job ? m_fastTrack.Find(*m_order.job) : std::nullopt;
    if (!job || IsOver(*job)) return Leave();

    if (!order.title.empty()) title->SetText(order.title);
    if (order.picture) mainImage->picture = order.picture;
    Countdown().Callback = [this] { Leave(); };
    Countdown().SetEndDate(job->EndTime);
    Countdown().LaunchTimer();
    adButton->Object().SetActive(System<PlayerStatus>().IsMainTutorialDone());
    // The price falls with the time that is left.
    CancelAllCalls();
    CallRepeatedly("Refresh", 0, 1, [this] { Refresh(); });
    Refresh();
}

void FastTrackingPanelController::Refresh() {
    const int32_t left = m_fastTrack.AdvertsLeft();
    adButton->isInteractable = left > 0;
    advertsLeft->SetKey("Popup.AdvertsLeft", left, FastTrack::kMostAdverts);
    SetPrice(*creditsAmountText, m_fastTrack.PriceOf(*m_order.job));
}

void FastTrackingPanelController::ShowAdvert() {
    System<IdleManager>().DisableNextReset();
    adButton->isInteractable = false;
    System<Adverts>().Load(Adverts::Kind::Rewarded, kAdvertUnit);
}

void FastTrackingPanelController::HearAdvert(const std::string& unit) {
    // An advert of another unit, or one after the popup has closed, mustn't shorten the job.
    if (unit != kAdvertUnit || !IsActive() || !m_order.job) return;
    m_fastTrack.ShortenByAdvert(*m_order.job);
    const std::optional<TimedEvent> job = m_fastTrack.Find(*m_order.job);
    if (!job || IsOver(*job)) return Leave();
    Countdown().SetEndDate(job->EndTime);
    Refresh();
}

void FastTrackingPanelController::BuyFastTracking() {
    // Without the funds Finish isn't even tried, and the order's callbacks stay for a later
    // attempt.
    if (!RequireFunds(m_fastTrack.PriceOf(*m_order.job), "Fast track") || !m_fastTrack.Finish(*m_order.job)) return;
    // Emptied before the call, so it can't run twice even if the callback leads back here.
    if (const auto finished = std::exchange(m_order.finished, nullptr)) finished();
    Leave();
}

void FastTrackingPanelController::Leave() {
    CancelAllCalls();
    System<PopupController>().ExitPopup();
    // Called after the popup has closed, so what the callback opens isn't closed along with it.
    if (const auto ended = std::exchange(m_order.ended, nullptr)) ended();
}

} // namespace torvane
