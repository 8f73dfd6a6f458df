#pragma once
#include "cards/screens/GiftTile.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "progression/rules/QuestsService.h"

namespace torvane {

// One quest among those of the day or the week. What happens to it while the player looks is seen: its bar runs full,
// its points fly off when they are collected, and the row turns over for another quest.
class QuestController : public Component {
public:
    // From a tap until the points arrive.
    static constexpr float kFlight = 0.6f;

    void SetQuest(const Quest& quest);

    void OnCreated() override;
    void OnDisabled() override;

    Ref<Label> titleText;
    Ref<Label> descriptionText;
    Ref<Label> pointsText;
    Ref<Label> progressText;
    Ref<SceneObject> way;
    Ref<Image> progressGauge;
    Ref<GiftTile> reward;
    Ref<Button> collectButton;
    Ref<SceneObject> rerollGroup;
    Ref<Button> rerollButton;
    // Lies over one that has been collected, whose look is faint.
    Ref<SceneObject> lockQuest;
    Ref<CanvasGroup> look;
    Ref<CanvasGroup> flare;
    std::shared_ptr<const Template> flyingPoints;
    Ref<Rectangle> pointsEnd;
    MEMBERS(titleText, descriptionText, pointsText, progressText, way, progressGauge, reward, collectButton,
            rerollGroup, rerollButton, lockQuest, look, flare, flyingPoints, pointsEnd)

private:
    void Show();
    void TurnOver();
    void RunFull();
    void SendPoints();

    Quest m_quest;
    bool m_isShown = false;
    // It ends with what the quest is then.
    bool m_isMoving = false;
};

} // namespace torvane
