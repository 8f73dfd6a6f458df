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
    // The one that is lent for it.
    Ref<Image> car;
    MEMBERS(title, eventTimer, car)

private:
    const DailyRaces& m_races = System<DailyRaces>();
};

} // namespace torvane
