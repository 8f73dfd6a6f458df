#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "events/looks/EventTitle.h"
#include "events/rules/RacingEventService.h"
#include "ui/common/TimerRefresher.h"

namespace torvane {

// Leads to the racing event: what runs, how far the player is, and what he may collect; or when the next one comes.
class RacingEventSelectionButton : public Component {
public:
    using RacingEvent = RacingEvents::RacingEvent;

    void UpdateInfo();

    void OnCreated() override;
    void OnEnabled() override;

    Ref<Image> background;
    Ref<SceneObject> shade;
    Ref<EventTitle> title;
    // How the player does.
    Ref<SceneObject> running;
    Ref<Label> rounds;
    Ref<Label> points;
    Ref<SceneObject> prizePlate;
    Ref<Label> prize;
    Ref<SceneObject> noEvent;
    Ref<Label> nextEvent;
    Ref<TimerRefresher> nextEventTimer;
    Ref<SceneObject> collect;
    Ref<SceneObject> collectGlow;
    Ref<Label> collectReward;
    MEMBERS(background, shade, title, running, rounds, points, prizePlate, prize, noEvent, nextEvent, nextEventTimer,
            collect, collectGlow, collectReward)

private:
    Button& Tap() const { return *Object().Get<Button>(); }
    void HearEvents(const OnRacingEventsChanged&);
    void ShowLevel();
    void ShowFinished(const std::shared_ptr<const RacingEvent>& event);
    void ShowRunning(const std::shared_ptr<const RacingEvent>& event);
    void ShowNextEvent();
    void ShowNoEvent(bool hasCountdown);
    void ShowEvent(const RacingEvent& event);
    void ShowProgress(const RacingEvent& event);
    void ShowPoints(const RacingEvent& event);
    void ShowPrize(const RacingEvent& event);
    // What is over shows itself once, whenever the player comes here.
    void OpenResults();
    static void CheckConditions(const std::shared_ptr<const RacingEvent>& event);
    Task<> CollectEventReward(std::shared_ptr<const RacingEvent> event);

    bool m_hasShownResults = false;
};

} // namespace torvane
