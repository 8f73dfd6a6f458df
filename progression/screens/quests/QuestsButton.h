#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "progression/rules/QuestsService.h"

namespace torvane {

// The way to the quests: the pack of the week with its points, or that something can be collected. It comes with the
// end of the main tutorial.
class QuestsButton : public Component {
public:
    void OnCreated() override;
    void OnLateFrame() override;

    Ref<SceneObject> baseInfo;
    Ref<SceneObject> collectableInfo;
    Ref<SceneObject> gaugeWay;
    Ref<Image> gauge;
    Ref<Label> progressText;
    Ref<Image> booster;
    Ref<SceneObject> checkMarkImage;
    Ref<SceneObject> newLabel;
    MEMBERS(baseInfo, collectableInfo, gaugeWay, gauge, progressText, booster, checkMarkImage, newLabel)

private:
    void CheckIfTutoEnded();
    void OpenQuests();
    void UpdateButtonLayout();

    QuestsService& m_quests = System<QuestsService>();
    bool m_isStale = true;
};

} // namespace torvane
