#pragma once
#include "core/kinds/BuildingType.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace torvane {

// The gauge of one building. A tap on it tells how to go on.
class FacilitiesProgressionUiElement : public Component {
public:
    void UpdateProgress();

    void OnCreated() override;

    BuildingType building = BuildingType::EMPTY;
    Ref<Image> gauge;
    Ref<Label> percentText;
    // Shown before there is a building.
    Ref<SceneObject> disabled;
    MEMBERS(building, gauge, percentText, disabled)

private:
    void OpenPopup() const;

    float m_progress = 0;
};

} // namespace torvane
