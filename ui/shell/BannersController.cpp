/*
 * Rotates the banners found among the object's children. OnCreated collects them and picks a
 * random starting point, and each enabling hides them all and starts TakeTurns anew. That routine
 * asks GetNextBanner whose turn it is and slides the old banner out before the new one comes in.
 * The position in the turn is kept in m_last, so it survives switching the strip off and on.
 */
#include "ui/shell/BannersController.h"

#include "core/services/PlayerStatus.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/World.h"
#include "engine/ui/Motion.h"

namespace torvane {

COMPONENT(BannersController)

namespace {

constexpr float kSlideSeconds = 0.7f;
// The strip is empty between two banners.
constexpr double kGap = 0.15;
// How often the shown banner is checked for still being available.
constexpr double kLook = 0.25;

Rectangle& PlaceOf(const Banner& banner) { return *banner.Object().Get<Rectangle>(); }

} // namespace

void BannersController::OnCreated() {
    for (const SceneObject* child : Object().Children()) {
        if (auto* banner = child->Get<Banner>()) m_banners.emplace_back(banner);
    }
    // Whose turn comes first is left to chance.
    if (!m_banners.empty()) m_last = World::Current().random.Range(0, static_cast<int32_t>(m_banners.size()));
}

void BannersController::OnEnabled() {
    for (const Ref<Banner>& banner : m_banners) {
        // A slide may have been cut short when the strip was switched off; its leftover motion
        // would pull against the position that TakeTurns sets.
        KillTweens(PlaceOf(*banner));
        banner->Object().SetActive(false);
    }
    if (!m_banners.empty()) StartRoutine(TakeTurns());
}

Banner* BannersController::GetNextBanner() {
    // Who learns the game can't go there yet.
    if (!System<PlayerStatus>().IsMainTutorialDone()) return nullptr;
    // With three banners and m_last at 2, the order tried is 0, 1, 2. The last step comes back to
    // the current banner, which therefore stays if no other is available.
    for (size_t step = 1; step <= m_banners.size(); ++step) {
        const size_t index = (m_last + step) % m_banners.size();
        if (!m_banners[index]->IsAvailable()) continue;
        m_last = index;
        return m_banners[index].Get();
    }
    return nullptr;
}

Routine BannersController::TakeTurns() {
    // The first banner stands in its place at once, without sliding in.
    Ref<Banner> shown = GetNextBanner();
    if (shown) {
        PlaceOf(*shown).position = showPosition->position;
        shown->Init();
    }
    while (true) {
        // What he has just bought isn't offered any longer.
        const auto isSold = [&shown] { return shown && !shown->IsAvailable(); };
        // Seven seconds pass in 28 looks of a quarter second, so a sold banner goes within one
        // look instead of staying its full time.
        for (double left = BannerShowDuration; left > 0 && !isSold(); left -= kLook) co_await Seconds(kLook);
        if (isSold()) shown->Object().SetActive(false);
        const Ref<Banner> next = GetNextBanner();
        if (shown && next != shown) {
            co_await MoveTo(PlaceOf(*shown), hidePosition->position, kSlideSeconds).SetEase(Ease::InCubic);
            shown->Object().SetActive(false);
            co_await Seconds(kGap);
        }
        // Init runs even if the same banner stays, which brings its contents up to date.
        if (next) next->Init();
        if (next && next != shown) {
            PlaceOf(*next).position = hidePosition->position;
            co_await MoveTo(PlaceOf(*next), showPosition->position, kSlideSeconds).SetEase(Ease::OutCubic);
        }
        shown = next;
    }
}

} // namespace torvane
