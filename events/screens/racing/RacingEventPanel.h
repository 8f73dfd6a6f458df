#pragma once
#include "engine/scene/SceneSystem.h"
#include "engine/scene/Template.h"
#include "engine/scene/motion/Tween.h"
#include "events/looks/EventTitle.h"
#include "events/rules/RacingEventService.h"
#include "events/screens/racing/EventMilestones.h"
#include "events/screens/racing/RacingEventLeaderboardTab.h"
#include "events/screens/racing/RacingEventRaceButton.h"
#include "ui/common/TimerRefresher.h"

namespace torvane {

// One racing event: its look, what the player's points bring him, and its races. It is open while it is active, at most
// until the event ends.
class RacingEventPanel : public SceneSystem {
public:
    using RacingEvent = RacingEvents::RacingEvent;

    void Open(std::shared_ptr<const RacingEvent> event);
    void Close();
    // From the ranking to the races, and from there home.
    void Back();
    void OpenLeaderboard();
    void OpenInfo();
    OPERATIONS(Back, OpenLeaderboard, OpenInfo)

    void OnCreated() override;
    void OnEnabled() override { ShowTab(false); }
    void OnDisabled() override;

    // Has the room that prizes and races leave.
    Ref<Rectangle> look;
    Ref<Image> background;
    Ref<Image> car;
    Ref<SceneObject> carShade;
    Ref<EventTitle> title;
    Ref<SceneObject> season;
    Ref<TimerRefresher> endDateTimer;
    Ref<Label> pointsText;
    Ref<EventMilestones> milestones;
    std::vector<Ref<RacingEventRaceButton>> raceButtons;
    // For events with more races.
    std::shared_ptr<const Template> raceButton;
    Ref<SceneObject> mainTab;
    Ref<RacingEventLeaderboardTab> leaderboardTab;
    MEMBERS(look, background, car, carShade, title, season, endDateTimer, pointsText, milestones, raceButtons,
            raceButton, mainTab, leaderboardTab)

private:
    void HearEvents(const OnRacingEventsChanged&);
    void ShowEvent();
    // Those of his last race run up before his eyes.
    void CountPoints();
    void ShowPoints(int32_t points);
    void ShowRaces();
    void GiveRoomToLook(size_t raceCount);
    void ShowTab(bool isLeaderboard);
    void Welcome();

    std::shared_ptr<const RacingEvent> m_event;
    std::optional<Tween> m_counting;
};

} // namespace torvane
