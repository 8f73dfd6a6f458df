#pragma once
#include "hq/rules/CreationService.h"
#include "hq/screens/building/SlotController.h"
#include "ui/common/TimerRefresher.h"

namespace torvane {

// One department on a building's screen: its slots, or what still keeps the player from them.
class BuildingDepartmentController : public Component {
public:
    void GenerateInformation(const BuildingBadges& badges);
    // None for one that isn't shown here.
    SlotController* FindSlot(const DepartmentSlot& slot) const;

    void OnCreated() override;

    BuildingType department = BuildingType::EMPTY;
    Ref<Label> title;
    std::vector<Ref<SlotController>> slots;
    // Only for those who have done the main tutorial.
    Ref<Button> itemSlotToLock;
    Ref<SceneObject> slotsParent;
    // Takes their place while the department has a job.
    Ref<SceneObject> jobParent;
    Ref<SceneObject> lockedParent;
    Ref<Label> lockedText;
    Ref<SceneObject> underConstructionParent;
    Ref<TimerRefresher> underConstructionTimer;
    Ref<Button> fastTrackButton;
    // Show it while it has no slots.
    std::vector<Ref<Image>> pictures;
    MEMBERS(department, title, slots, itemSlotToLock, slotsParent, jobParent, lockedParent, lockedText,
            underConstructionParent, underConstructionTimer, fastTrackButton, pictures)

private:
    void ShowLock();
    void HurryUp() const;

    std::optional<TimedEvent> m_constructionEvent;
};

} // namespace torvane
