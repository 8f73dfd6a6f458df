#pragma once
#include "cards/screens/CardEvents.h"
#include "core/kinds/BuildingType.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/SceneSystem.h"
#include "engine/ui/Canvas.h"
#include "hq/rules/SlotTable.h"
#include "hq/screens/place/RaisedCamera.h"
#include "ui/common/home/HomeEvents.h"

#include <optional>

namespace torvane {

// Leads the player into a building and out again: the camera comes near, it gets dark, the building's screen takes the
// picture, and back. A tab ends the visit wherever it is: the dark goes, the camera is free, and the screen hears that
// it is over.
class BuildingVisit : public SceneSystem {
public:
    // Of a department: into its building, under the department's name. Nothing happens while he is inside already,
    // while a show has the stage, or from another tab.
    void EnterBuilding(BuildingType type);
    // The same, to choose a card for that slot.
    void EnterToFill(const DepartmentSlot& slot);
    // On the way in he turns back.
    void LeaveBuilding();

    // False from the tap on the building until he is out again.
    bool IsClosed() const { return m_state == State::Closed; }
    // EMPTY outside.
    BuildingType Building() const { return m_building; }

    void OnCreated() override;
    void OnDisabled() override { BreakOff(); }

    // Holds the cameras: "Zoom_FACTORY" and so on.
    Ref<SceneObject> cameras;
    // What lies above the buildings; inside it is hidden like the bars.
    Ref<CanvasGroup> facilitiesPanel;
    MEMBERS(cameras, facilitiesPanel)
    OPERATIONS(EnterBuilding, LeaveBuilding)

private:
    enum class State { Closed, GoingIn, Open, GoingOut };

    Routine GoIn();
    Routine GoOut();
    void ShowBars(bool areShown);
    void End();
    void HearCloseWanted(const OnBuildingCloseWanted&) { LeaveBuilding(); }
    void HearTab(const OnBottomTabChanged&) { BreakOff(); }
    void BreakOff();

    State m_state = State::Closed;
    bool m_isScreenShown = false;
    BuildingType m_building = BuildingType::EMPTY;
    const DepartmentSlot* m_slotToFill = nullptr;
    std::optional<RaisedCamera> m_camera;
};

} // namespace torvane
