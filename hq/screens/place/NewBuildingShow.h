#pragma once
#include "core/kinds/BuildingType.h"
#include "engine/scene/effects/ParticleEmitter.h"
#include "engine/scene/view/DollyCamera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "hq/screens/place/RaisedCamera.h"
#include "ui/common/HomeStage.h"

#include <optional>

namespace torvane {

// Celebrates a new building: the camera travels around it, fireworks rise, and the manager has something to say. It
// lasts until the player taps, which leads inside. It has the stage to itself; another tab ends it.
class NewBuildingShow : public Component {
public:
    // Of a department: around its building.
    void Play(BuildingType building);
    bool IsPlaying() const { return m_building != BuildingType::EMPTY; }

    void OnCreated() override;
    void OnDisabled() override { End(); }

    // Holds the cameras: "Show_FACTORY" and so on.
    Ref<SceneObject> cameras;
    Ref<CanvasGroup> managerCanvas;
    Ref<Rectangle> manager;
    Ref<Rectangle> bubble;
    Ref<Label> managerText;
    Ref<SceneObject> fireworks;
    MEMBERS(cameras, managerCanvas, manager, bubble, managerText, fireworks)

private:
    Routine Perform();
    Routine Travel(Ref<DollyCamera> camera);
    Routine Congratulate();
    void HideCongratulations();
    void End();

    BuildingType m_building = BuildingType::EMPTY;
    Vector2 m_managerPlace;
    StageHold m_stage;
    std::optional<RaisedCamera> m_camera;
};

} // namespace torvane
