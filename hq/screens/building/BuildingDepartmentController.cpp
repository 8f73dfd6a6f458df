/*
 * Shows one department of a building as slots, a job panel, a running construction or a lock.
 * GenerateInformation asks the rules afresh, switches the parents on or off, and keeps the
 * construction event that HurryUp hands to the fast track. FindSlot depends on that state, and
 * finds nothing while the slots are hidden.
 */
#include "hq/screens/building/BuildingDepartmentController.h"

#include "engine/base/FindIn.h"
#include "engine/scene/ComponentClass.h"
#include "hq/rules/BuildingUnlockStatus.h"
#include "hq/rules/LaboratoryJobs.h"
#include "hq/screens/BuildingLook.h"
#include "hq/screens/building/BuildingUIController.h"
#include "hq/screens/place/ConstructionFastTrack.h"
#include "player/progress/LevelMilestones.h"

namespace torvane {

COMPONENT(BuildingDepartmentController, "Rectangle")

void BuildingDepartmentController::OnCreated() {
    title->SetText(BuildingLook::Name(department));
    fastTrackButton->SetListener(*this, [this] { HurryUp(); });
}

// The construction follows its event alone, so it can show beside the slots; the lock needs both
// to be absent. Slots behind a job are still filled. The department must have a slot for each
// entry of `slots`, as the loop asks for them by index.
void BuildingDepartmentController::GenerateInformation(const BuildingBadges& badges) {
    const DepartmentSlots::Slots all = System<DepartmentSlots>().SlotsOf(department);
    m_constructionEvent = System<CreationService>().FindConstruction(department);
    const bool hasSlots = GetUnlockStatus(department) >= BuildingUnlockStatus::WAITING_UPGRADE;
    const bool hasJob = hasSlots && LaboratoryJobs::IsClosed(department);
    slotsParent->SetActive(hasSlots && !hasJob);
    if (jobParent) jobParent->SetActive(hasJob);
    if (itemSlotToLock) itemSlotToLock->isInteractable = System<UserService>().User.IsMainTutorialDone();
    underConstructionParent->SetActive(m_constructionEvent.has_value());
    lockedParent->SetActive(!hasSlots && !m_constructionEvent);
    if (m_constructionEvent) underConstructionTimer->SetEndDate(m_constructionEvent->EndTime);
    if (lockedParent->IsSelfActive()) ShowLock();
    if (!hasSlots) {
        for (const auto& picture : pictures) picture->picture = BuildingLook::Model(department);
        return;
    }
    for (size_t i = 0; i < slots.size(); ++i) {
        slots[i]->SetSlot(*all.at(i));
        slots[i]->InitialiseSlot(badges);
    }
}

void BuildingDepartmentController::ShowLock() {
    // Put in the text when the department has no unlock level.
    constexpr int32_t kNever = 100;
    const auto& levels = System<LevelMilestones>();
    lockedText->SetKey("Building.UnlockDepartment", levels.UnlockLevelOf(department).value_or(kNever));
}

SlotController* BuildingDepartmentController::FindSlot(const DepartmentSlot& slot) const {
    // Null also while a job or a lock hides the slots, so callers must test it.
    if (slot.department != department || !slotsParent->IsSelfActive()) return nullptr;
    const auto* found = FindWhere(slots, [&](const auto& shown) { return shown->Shows(slot); });
    return found ? found->Get() : nullptr;
}

void BuildingDepartmentController::HurryUp() const {
    if (!m_constructionEvent) return;
    // Keeps a Ref and tests it when the fast track calls back, not when it opens.
    OpenFastTrack(*m_constructionEvent, [screen = Ref(Object().GetAbove<BuildingUIController>())] {
        if (screen) screen->HideInfoPanel();
    });
}

} // namespace torvane
