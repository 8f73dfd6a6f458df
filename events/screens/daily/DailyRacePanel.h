#pragma once
#include "engine/scene/SceneSystem.h"
#include "engine/ui/Image.h"
#include "events/rules/DailyRaces.h"
#include "ui/common/TimerRefresher.h"

namespace torvane {

// Reminds of one of the day's races, and leads to all of them.
class DailyRacePanel : public SceneSystem {
public:
    void Open();
    void Close() { Object().SetActive(false); }
    void GoToRaces();
    OPERATIONS(Close, GoToRaces)

    Ref<Label> title;
    Ref<TimerRefresher> eventTimer;
    // The car that is lent for it, or the class that it is for.
    Ref<Image> subject;
    MEMBERS(title, eventTimer, subject)

private:
    const DailyRaces& m_races = System<DailyRaces>();
};

} // namespace torvane
