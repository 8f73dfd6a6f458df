#include "progression/screens/QuestController.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/base/Format.h"
#include "engine/scene/ComponentClass.h"
#include "progression/screens/ChangeQuestPopup.h"
#include "progression/screens/QuestText.h"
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
        default: return "Tradetoken_single";
    }
}

} // namespace

void QuestController::OnCreated() {
    collectButton->SetListener(*this, [this] { Forget(System<QuestsService>().ClaimQuestReward(m_id)); });
    rerollButton->SetListener(*this, [this] { System<PopupController>().Open(ChangeQuest{m_id}); });
}

void QuestController::SetQuest(const Quest& quest) {
    constexpr float kFaint = 0.5f;
    m_id = quest.ID;
    const bool canClaim = quest.CanClaim();
    const int32_t progress = std::min(quest.Progress, quest.ObjectiveCount);
    titleText->SetText(quest.Name);
    descriptionText->SetText(DescribeQuest(quest));
    // Its button takes the room of a second line.
    descriptionText->Object().Get<Rectangle>()->size = canClaim ? Vector2{720, 46} : Vector2{560, 80};
    descriptionText->style.wrap = !canClaim;
    descriptionText->style.overflow = canClaim ? TextStyle::Overflow::Shrink : TextStyle::Overflow::Show;
    pointsText->SetText(Format("+{0} <sprite name=QUESTPOINTS>", quest.Points));
    progressText->SetText(
        Format("{0}/{1}", GetNumberFormated(int64_t{progress}), GetNumberFormated(int64_t{quest.ObjectiveCount})));
    progressGauge->fillAmount = static_cast<float>(progress) / static_cast<float>(std::max(1, quest.ObjectiveCount));
    progressText->Object().SetActive(!canClaim);
    way->SetActive(!canClaim);
    flare->SetActive(canClaim);
    collectButton->Object().SetActive(canClaim);
    collectButton->isInteractable = !System<RewardClaims>().IsClaiming();
    rerollGroup->SetActive(quest.CanReroll() && !canClaim);
    lockQuest->SetActive(quest.IsRewardClaimed);
    look->alpha = quest.IsRewardClaimed ? kFaint : 1;
    ShowReward(quest);
}

void QuestController::ShowReward(const Quest& quest) {
    const Rewards rewards = QuestsService::RewardsOf(quest);
    const Reward reward = rewards.empty() ? Reward() : rewards.front();
    const bool isMoney = !rewards.empty() && reward.kind == Reward::Kind::Money;
    const bool isBooster = reward.kind == Reward::Kind::Booster;
    const auto card = reward.kind == Reward::Kind::Card ? System<DatabaseService>().GetItemFromDB(reward.id) : nullptr;
    rewardImage->Object().SetActive(isMoney);
    boosterImage->Object().SetActive(isBooster);
    boosterShadow->Object().SetActive(isBooster);
    itemController->Object().SetActive(card != nullptr);
    if (isMoney) rewardImage->picture = SpritePackerService::GetSprite(MoneyPicture(reward.currency));
    if (isBooster) boosterImage->picture = boosterShadow->picture = BoosterPicture(reward.booster);
    if (card) itemController->SetItem(card);
    rewardCountText->Object().SetActive(isMoney || reward.count > 1);
    rewardCountText->SetText(isMoney ? AmountText(reward.Amount()) : Format("×{0}", reward.count));
}

} // namespace torvane
