/*
 * Shows one quest and animates what happens to it while it is on view. SetQuest compares the new
 * quest with the last one and picks a turn, a fill, flying points or a plain redraw. While a turn
 * or a fill runs, m_isMoving holds further redraws back; the quest is stored all the same, and the
 * end of the motion draws what is stored by then.
 */
#include "progression/screens/quests/QuestController.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/base/Format.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"
#include "progression/rules/QuestRewards.h"
#include "progression/screens/quests/ChangeQuestPopup.h"
#include "progression/screens/quests/QuestText.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(QuestController, "Rectangle")

using LocalizationHelpers::GetNumberFormated;

void QuestController::OnCreated() {
    // Both listeners read m_quest at the tap, so they stay right when the row gets another quest.
    collectButton->SetListener(*this, [this] { Forget(System<QuestsService>().ClaimQuestReward(m_quest.ID)); });
    rerollButton->SetListener(*this, [this] { System<PopupController>().Open(ChangeQuest{m_quest.ID}); });
}

void QuestController::OnDisabled() {
    // Cleared by hand, since a motion cut off here may never reach the end that clears m_isMoving,
    // and SetQuest would then keep returning early. The next quest appears without motion.
    m_isShown = m_isMoving = false;
    KillTweens(Object());
    KillTweens(*progressGauge);
    KillTweens(*flare);
    // A turn cut short can leave the row flat, and a fill the flare half lit.
    Object().SetLocalScale({1, 1, 1});
    flare->alpha = 1;
}

void QuestController::SetQuest(const Quest& quest) {
    const Quest old = std::exchange(m_quest, quest);
    if (m_isMoving) return;
    if (!std::exchange(m_isShown, true)) return Show();
    // The order matters: another id turns the row even if the new quest is already done, so only
    // the same quest can fill up or send points.
    if (old.ID != quest.ID) return TurnOver();
    if (!old.IsDone() && quest.IsDone()) return RunFull();
    if (!old.IsRewardClaimed && quest.IsRewardClaimed) SendPoints();
    Show();
}

void QuestController::TurnOver() {
    constexpr float kHalf = 0.15f;
    m_isMoving = true;
    ScaleTo(Object(), {1, 0, 1}, kHalf).SetEase(Ease::InSine).OnComplete([this] {
        // The quest is swapped while the row is flat, so the change is not seen. The Show at the
        // end picks up what SetQuest stored during the second half.
        Show();
        ScaleTo(Object(), {1, 1, 1}, kHalf).SetEase(Ease::OutSine).OnComplete([this] {
            m_isMoving = false;
            Show();
        });
    });
}

void QuestController::RunFull() {
    constexpr float kFill = 0.3f;
    constexpr float kLightUp = 0.2f;
    m_isMoving = true;
    FillTo(*progressGauge, 1, kFill).OnComplete([this] {
        m_isMoving = false;
        Show();
        // Show has just switched the flare on for a claimable quest, so it has to go dark after
        // that call to fade in.
        flare->alpha = 0;
        FadeTo(*flare, 1, kLightUp);
    });
}

void QuestController::SendPoints() {
    SceneObject& points = Copy(*flyingPoints, &pointsEnd->Object());
    auto& place = *points.Get<Rectangle>();
    points.Get<Label>()->SetText(pointsText->text);
    // The copy hangs under pointsEnd, so its flight ends at zero there and starts from the label's
    // screen centre, turned into the coordinates of pointsEnd.
    place.position = pointsEnd->ToLocal(pointsText->Object().Get<Rectangle>()->ScreenRect().Center());
    MoveTo(place, {}, kFlight).SetEase(Ease::InOutCubic).OnComplete([&points] { Destroy(points); });
}

void QuestController::Show() {
    constexpr float kFaint = 0.5f;
    const Quest& quest = m_quest;
    const bool canClaim = quest.CanClaim();
    // Progress beyond the target is capped: 7 of 5 reads 5/5 with a full bar.
    const int32_t progress = std::min(quest.Progress, quest.ObjectiveCount);
    titleText->SetKey(quest.Name);
    descriptionText->SetText(DescribeQuest(quest));
    // One button takes the room of a second line, the other one what is left at the right.
    Rectangle& description = *descriptionText->Object().Get<Rectangle>();
    description.size.y = canClaim ? 46 : 80;
    description.margins.right = canClaim ? 34 : 164;
    descriptionText->style.wrap = !canClaim;
    descriptionText->style.overflow = canClaim ? TextStyle::Overflow::Shrink : TextStyle::Overflow::Show;
    pointsText->SetText(Format("+{0} <sprite name=QUESTPOINTS>", quest.Points));
    progressText->SetText(
        Format("{0}/{1}", GetNumberFormated(int64_t{progress}), GetNumberFormated(int64_t{quest.ObjectiveCount})));
    progressGauge->fillAmount = static_cast<float>(progress) / static_cast<float>(std::max(1, quest.ObjectiveCount));
    progressText->Object().SetActive(!canClaim);
    way->SetActive(!canClaim);
    flare->Object().SetActive(canClaim);
    collectButton->Object().SetActive(canClaim);
    collectButton->isInteractable = !System<RewardClaims>().IsClaiming();
    rerollGroup->SetActive(quest.CanReroll() && !canClaim);
    lockQuest->SetActive(quest.IsRewardClaimed);
    look->alpha = quest.IsRewardClaimed ? kFaint : 1;
    const std::optional<Reward> brings = RewardOf(quest);
    reward->Object().SetActive(brings.has_value());
    if (brings) reward->Show(*brings);
}

} // namespace torvane
