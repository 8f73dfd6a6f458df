#pragma once
#include "hq/screens/building/GenericPanelController.h"

namespace torvane {

// The racing crew, headed by whoever works in its first slot.
class RacingCrewPanelController : public GenericPanelController {
public:
    void GenerateInformation() override;
    void Welcome() override;
    void OnDisabled() override;
    // Leads to all who could do that work.
    void ChangeManager();

    // Shown while there is somebody.
    Ref<SceneObject> managerView;
    // While there is nobody.
    Ref<SceneObject> emptyView;
    Ref<Image> managerPhoto;
    Ref<Label> managerName;
    Ref<Label> managerRole;
    std::vector<Ref<Label>> managerStatNames;
    std::vector<Ref<Label>> managerStats;
    DERIVED_MEMBERS(GenericPanelController, managerView, emptyView, managerPhoto, managerName, managerRole,
                    managerStatNames, managerStats)
    DERIVED_OPERATIONS(GenericPanelController, ChangeManager)

private:
    void ShowManager(const Item& manager);
    void IntroduceWeatherExpert();

    // His slot stands out of the dark.
    bool m_isIntroducing = false;
};

} // namespace torvane
