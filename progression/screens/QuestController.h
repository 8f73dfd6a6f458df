#pragma once
#include "cards/screens/ProgressionItemController.h"
#include "engine/ui/Button.h"
#include "progression/rules/QuestsService.h"

namespace torvane {

// One quest among those of the day or the week.
class QuestController : public Component {
public:
    void SetQuest(const Quest& quest);

    void OnCreated() override;

    Ref<Label> titleText;
    Ref<Label> descriptionText;
    Ref<Label> pointsText;
    Ref<Label> progressText;
    Ref<SceneObject> way;
    Ref<Image> progressGauge;
    Ref<Image> rewardImage;
    Ref<Image> boosterImage;
    Ref<Image> boosterShadow;
    Ref<ProgressionItemController> itemController;
    Ref<Label> rewardCountText;
    Ref<Button> collectButton;
    Ref<SceneObject> rerollGroup;
    Ref<Button> rerollButton;
    // Lies over one that has been collected, whose look is faint.
    Ref<SceneObject> lockQuest;
    Ref<CanvasGroup> look;
    Ref<SceneObject> flare;
    MEMBERS(titleText, descriptionText, pointsText, progressText, way, progressGauge, rewardImage, boosterImage,
            boosterShadow, itemController, rewardCountText, collectButton, rerollGroup, rerollButton, lockQuest, look,
            flare)

private:
    void ShowReward(const Quest& quest);

    std::string m_id;
};

} // namespace torvane
