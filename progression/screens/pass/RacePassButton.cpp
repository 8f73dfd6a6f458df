/*
 * Keeps the home button of the race pass up to date and raises OnRacePassWanted when it is
 * clicked. Changes of the pass just mark the button stale, and the next late frame redraws it
 * once, however many came in.
 */
#include "progression/screens/pass/RacePassButton.h"

#include "cards/screens/GiftLook.h"
#include "core/content/Season.h"
#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"
#include "player/time/ActivitiesService.h"
#include "player/time/SeasonMemory.h"
#include "progression/rules/PassClaims.h"
#include "progression/rules/ProgressionRequests.h"
#include "progression/screens/pass/DeliveredPicture.h"

namespace torvane {

COMPONENT(RacePassButton, "Rectangle")

void RacePassButton::OnCreated() {
    Object().Get<Button>()->AddListener(*this, [] { EventService::Raise(OnRacePassWanted{}); });
    System<EventService>().AddListener(*this, &RacePassButton::HearChange);
    System<UserService>().tutorialStepEntered.Add(*this, [this] { CheckIfTutoEnded(); });
    // The event tells of later steps, so the present state is read once here as well.
    CheckIfTutoEnded();
    neckBadge->picture = System<Resources>().Find<Picture>(System<Season>().neckBadgePicture);
    ShowDelivered(*neckBadge, "RacePassNeckBadge.png");
}

void RacePassButton::CheckIfTutoEnded() { Object().SetActive(System<UserService>().User.IsMainTutorialDone()); }

void RacePassButton::OnLateFrame() {
    // The flag starts out true, so the first late frame fills the button without any change.
    if (std::exchange(m_isStale, false)) UpdateButtonLayout();
}

void RacePassButton::UpdateButtonLayout() {
    const PassLadder& ladder = m_pass.Ladder();
    const int32_t points = System<UserService>().Part<SeasonMemory>().TotalRacePoints;
    seasonName->SetText(System<ActivitiesService>().CurrentSeasonData.LocalizedName());
    // Points since the current step: with 100 to a step, 350 points and step 3 it is 350 - 300 =
    // 50, a gauge half full.
    const auto beyondStep = static_cast<float>(points - m_pass.CurrentStep() * ladder.pointsToStep);
    pointsGauge->fillAmount = ladder.IsBankFullAt(points) ? 1 : beyondStep / static_cast<float>(ladder.pointsToStep);
    nextReward->picture = PictureOfNextReward();
    collect->SetActive(m_pass.IsCollectable());
}

std::shared_ptr<const Picture> RacePassButton::PictureOfNextReward() const {
    const bool isFree = !System<UserService>().User.IsRacePassActive();
    // Without the pass the free lane is searched, with it the paid one. No step found there means
    // the bank's picture.
    const RacePassStep* next = m_pass.Find(m_pass.CurrentStep() + 1, isFree);
    return next ? LookOf(RewardOf(*next)).picture : bankSprite;
}

} // namespace torvane
