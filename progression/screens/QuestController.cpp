/*
 * Shows one quest and animates the step from its former state to the new one. SetQuest compares
 * the two and either draws at once through Show or starts a motion that ends in Show. While
 * m_isMoving is set, new data is only stored in m_quest, and the end of the motion draws it. Show
 * sets everything from m_quest alone, so it can be called at any time after SetQuest.
 */
#include "progression/screens/QuestController.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/base/Format.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"
#include "progression/screens/ChangeQuestPopup.h"
#include "progression/screens/QuestText.h"
#include "ui/common/GiftLook.h"
#include "ui/common/Pictures.h"
#include "ui/common/SpritePackerService.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/popups/PriceText.h"

namespace torvane {

COMPONENT(QuestController, "Rectangle")

using LocalizationHelpers::GetNumberFormated;

namespace {

const char* MoneyPicture(Currency::Type type) {
    switch (type) {
        case Currency::Type::Cash: return "Cash_small";
        case Currency::Type::Credits: return "Credit_small";
        // Any currency other than cash and credits gets the token's picture.
        default: return "Tradetoken_single";
    }
}

} // namespace

void QuestController::OnCreated() {
    // Both listeners read m_quest when tapped, so they needn't be set again for another quest.
    collectButton->SetListener(*this, [this] { Forget(System<QuestsService>().ClaimQuestReward(m_quest.ID)); });
    rerollButton->SetListener(*this, [this] { System<PopupController>().Open(ChangeQuest{m_quest.ID}); });
}

void QuestController::OnDisabled() {
    // With m_isShown cleared the next quest appears without a motion. If m_isMoving stayed set
    // after the tweens are killed, SetQuest would keep returning early.
    m_isShown = m_isMoving = false;
    KillTweens(Object());
    KillTweens(*progressGauge);
    KillTweens(*flare);
    // A turn may have been stopped at zero height and the flare halfway through its fade.
    Object().SetLocalScale({1, 1, 1});
    flare->alpha = 1;
}

void QuestController::SetQuest(const Quest& quest) {
    // Stored before the check for a motion, so that its final Show draws the newest quest.
    const Quest old = std::exchange(m_quest, quest);
    if (m_isMoving) return;
    if (!std::exchange(m_isShown, true)) return Show();
    // A different quest is told by its ID first, as comparing the progress of two different quests
    // would mean nothing.
    if (old.ID != quest.ID) return TurnOver();
    if (!old.IsDone() && quest.IsDone()) return RunFull();
    if (!old.IsRewardClaimed && quest.IsRewardClaimed) SendPoints();
    Show();
}

// The quest is swapped while the row is flat. The second Show catches data that came during the
// unfolding.
void QuestController::TurnOver() {
    constexpr float kHalf = 0.15f;
    m_isMoving = true;
    ScaleTo(Object(), {1, 0, 1}, kHalf).SetEase(Ease::InSine).OnComplete([this] {
        Show();
        ScaleTo(Object(), {1, 1, 1}, kHalf).SetEase(Ease::OutSine).OnComplete([this] {
            m_isMoving = false;
            Show();
        });
    });
}

// The gauge fills first, with the old texts still in place; only then does Show bring the collect
// button, and the flare fades in from 0.
void QuestController::RunFull() {
    constexpr float kFill = 0.3f;
    constexpr float kLightUp = 0.2f;
    m_isMoving = true;
    FillTo(*progressGauge, 1, kFill).OnComplete([this] {
        m_isMoving = false;
        Show();
        flare->alpha = 0;
        FadeTo(*flare, 1, kLightUp);
    });
}

void QuestController::SendPoints() {
    SceneObject& points = Copy(*flyingPoints, &pointsEnd->Object());
    auto& place = *points.Get<Rectangle>();
    points.Get<Label>()->SetText(pointsText->text);
    // The copy is a child of pointsEnd, so the label's screen centre is turned into that space,
    // and moving to zero ends at pointsEnd.
    place.position = pointsEnd->ToLocal(pointsText->Object().Get<Rectangle>()->ScreenRect().Center());
    MoveTo(place, {}, kFlight).SetEase(Ease::InOutCubic).OnComplete([&points] { Destroy(points); });
}

void QuestController::Show() {
    constexpr float kFaint = 0.5f;
    const Quest& quest = m_quest;
    const bool canClaim = quest.CanClaim();
    // Progress beyond the objective is cut off: 7 of 5 reads 5/5 and fills the gauge exactly.
    const int32_t progress = std::min(quest.Progress, quest.ObjectiveCount);
    titleText->SetKey(quest.Name);
    descriptionText->SetText(DescribeQuest(quest));
    // Its button takes the room of a second line.
    descriptionText->Object().Get<Rectangle>()->size = canClaim ? Vector2{720, 46} : Vector2{560, 80};
    descriptionText->style.wrap = !canClaim;
    descriptionText->style.overflow = canClaim ? TextStyle::Overflow::Shrink : TextStyle::Overflow::Show;
    pointsText->SetText(Format("+{0} <sprite name=QUESTPOINTS>", quest.Points));
    progressText->SetText(
        Format("{0}/{1}", GetNumberFormated(int64_t{progress}), GetNumberFormated(int64_t{quest.ObjectiveCount})));
    // The 1 keeps an objective of 0 from dividing by zero; the gauge is then empty.
    progressGauge->fillAmount = static_cast<float>(progress) / static_cast<float>(std::max(1, quest.ObjectiveCount));
    progressText->Object().SetActive(!canClaim);
    way->SetActive(!canClaim);
    flare->Object().SetActive(canClaim);
    collectButton->Object().SetActive(canClaim);
    collectButton->isInteractable = !System<RewardClaims>().IsClaiming();
    rerollGroup->SetActive(quest.CanReroll() && !canClaim);
    lockQuest->SetActive(quest.IsRewardClaimed);
    look->alpha = quest.IsRewardClaimed ? kFaint : 1;
    ShowReward();
}

void QuestController::ShowReward() {
    const std::optional<Reward> found = QuestsService::RewardOf(m_quest);
    const Reward reward = found.value_or(Reward());
    // Asks found as well, so that the empty Reward standing in for none can't count as money.
    const bool isMoney = found && reward.kind == Reward::Kind::Money;
    const bool isBooster = reward.kind == Reward::Kind::Booster;
    const auto card = reward.kind == Reward::Kind::Card ? System<DatabaseService>().GetItemFromDB(reward.id) : nullptr;
    rewardImage->Object().SetActive(isMoney);
    boosterImage->Object().SetActive(isBooster);
    boosterShadow->Object().SetActive(isBooster);
    itemController->Object().SetActive(card != nullptr);
    if (isMoney) rewardImage->picture = SpritePackerService::GetSprite(MoneyPicture(reward.currency));
    if (isBooster) boosterImage->picture = boosterShadow->picture = BoosterPicture(reward.name);
    if (card) itemController->SetItem(card);
    // Money shows its amount even if it is 1; a single card or booster has no number.
    rewardCountText->Object().SetActive(isMoney || reward.count > 1);
    rewardCountText->SetText(CountText(reward));
}

} // namespace torvane
