/*
 * Draws one reward tile of the race pass and runs its claim. SetReward keeps only the step's id
 * and Refresh looks the step up again, so SetReward has to come first; with an unknown id Refresh
 * changes nothing. A claim runs as a task that redraws the tile once it has succeeded.
 */
#include "progression/screens/pass/RacePassRewardUi.h"

#include "core/audio/SoundManager.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"
#include "progression/screens/pass/PassOffers.h"
#include "ui/common/home/ShownResources.h"

namespace torvane {

COMPONENT(RacePassRewardUi, "Rectangle")

void RacePassRewardUi::OnCreated() {
    claimButton->AddListener(*this, [this] { Forget(ClaimReward()); });
    openRacePassButton->AddListener(*this, [] { OfferRacePass(); });
}

void RacePassRewardUi::SetReward(const RacePassStep& step) {
    m_step = step.id;
    const Reward brings = RewardOf(step);
    reward->Show(brings);
    const bool isCar = brings.kind == Reward::Kind::Livery;
    prize->SetActive(isCar);
    if (isCar) reward->count->SetKey("InventoryItem.CAR");
}

void RacePassRewardUi::Refresh(bool isReached) {
    constexpr float kRoomForCount = 80;
    constexpr float kRoomForButton = 126;
    const RacePassStep* step = m_pass.Find(m_step);
    if (!step) return;
    // Jokers turn into something else once he has all of their cars.
    reward->Show(RewardOf(*step));
    const bool isWaiting = isReached && m_pass.IsWaiting(*step);
    // A free step is never locked, whether or not the pass is active.
    const bool isLocked = !step->isFree && !System<UserService>().User.IsRacePassActive();
    coming->SetActive(!isWaiting);
    waiting->SetActive(isWaiting);
    reward->Object().Get<Rectangle>()->margins.bottom = isWaiting ? kRoomForButton : kRoomForCount;
    reward->count->Object().SetActive(!isWaiting);
    look->alpha = step->isClaimed ? 0.5f : 1.0f;
    checkMark->SetActive(step->isClaimed);
    if (isLocked) {
        // The exchange lets only the first refresh that finds the lock still showing start the
        // fall. Later ones, while it drops, see true and leave it alone.
        lock->Object().SetActive(true);
    } else if (lock->Object().IsSelfActive() && !std::exchange(m_isLockFalling, true)) {
        DropLock();
    }
    openRacePassButton->Object().SetActive(isLocked);
    claimButton->Object().SetActive(isWaiting);
    claimButton->isInteractable = m_claims.CanClaim(*step);
}

void RacePassRewardUi::DropLock() {
    // The offer closes meanwhile.
    constexpr float kLook = 0.3f;
    constexpr float kFromBottomToTop = 0.35f;
    constexpr float kFall = 0.45f;
    constexpr Vector2 kFallen{40, -280};
    const float height = Object().Get<Rectangle>()->ScreenRect().y / World::Current().screen.Size().y;
    // A height of 0 waits 0.3 s and the full screen height 0.65 s; half way up it is 0.3 + 0.35 *
    // 0.5 = 0.475 s. The clamp keeps tiles beyond the edges of the screen within that range.
    const float delay = kLook + kFromBottomToTop * std::clamp(height, 0.0f, 1.0f);
    const Vector2 place = lock->position;
    RotateBy(lock->Object(), {0, 0, -60}, kFall).SetDelay(delay);
    MoveTo(*lock, place + kFallen, kFall).SetDelay(delay).SetEase(Ease::InCubic).OnComplete([this, place] {
        // Place and angle are put back as the lock is hidden, so that it can be shown again as it
        // was.
        lock->position = place;
        lock->Object().SetLocalRotation({});
        lock->Object().SetActive(false);
        m_isLockFalling = false;
    });
}

Vector3 RacePassRewardUi::Place() const {
    const SceneObject& picture = reward->Object();
    const Vector2 middle = picture.Get<Rectangle>()->LocalRect().Center();
    return picture.WorldPose().ToOuter({middle.x, middle.y, 0});
}

Task<> RacePassRewardUi::ClaimReward() {
    // Copied, since SetReward may change m_step while the claim is awaited.
    const std::string id = m_step;
    if (!co_await m_claims.Claim(id)) co_return;
    if (const RacePassStep* step = m_pass.Find(id)) RemindOfRacePass(*step);
    // The reminder comes before this check, so it is not lost when the tile was hidden meanwhile.
    // What follows needs a tile that is still on view.
    if (!Exists() || !IsActive()) co_return;
    if (const RacePassStep* step = m_pass.Find(id); step && RewardOf(*step).kind == Reward::Kind::Money) {
        System<ShownResources>().nextGainFrom = Place();
    }
    // Refresh shows the claim button only on a reached step, so the step counts as reached here
    // too.
    Refresh(true);
    Object().Get<Timeline>()->Play();
    System<SoundManager>().PlaySound("PrizeReached", 0.3f);
}

} // namespace torvane
