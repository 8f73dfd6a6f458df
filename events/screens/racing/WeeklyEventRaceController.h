#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "events/rules/WeeklyEvent.h"

namespace torvane {

// One round of the weekly event.
class WeeklyEventRaceController : public Component {
public:
    // `isNext`: the one that the player should drive now.
    void SetRace(const WeeklyEvent& event, size_t race, bool isNext);

    Ref<Label> raceTitle;
    Ref<Image> fee;
    Ref<Label> entryFee;
    Ref<SceneObject> done;
    Ref<SceneObject> check;
    Ref<SceneObject> cross;
    Ref<Label> bestScore;
    Ref<SceneObject> locked;
    Ref<Label> lockedText;
    MEMBERS(raceTitle, fee, entryFee, done, check, cross, bestScore, locked, lockedText)

private:
    Button& Tap() const { return *Object().Get<Button>(); }
    void ShowScore(const WeeklyEvent& event, size_t race);
};

} // namespace torvane
