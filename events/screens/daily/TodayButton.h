#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "events/rules/DailyRaces.h"
#include "events/rules/EventRequests.h"

namespace torvane {

// Leads from the choice of races to those of today. A mark tells that there are new ones, until the player has seen
// them.
class TodayButton : public Component {
public:
    void OpenToday();
    OPERATIONS(OpenToday)

    void OnCreated() override;
    void OnEnabled() override;

    Ref<Button> button;
    Ref<SceneObject> todaysRacesNewLabel;
    Ref<SceneObject> lockedParent;
    Ref<Label> lockedText;
    MEMBERS(button, todaysRacesNewLabel, lockedParent, lockedText)

private:
    void RefreshNewLabel();
    // Wherever he has come from.
    void HideNewLabel(const OnTodayWanted&);

    const DailyRaces& m_races = System<DailyRaces>();
};

} // namespace torvane
