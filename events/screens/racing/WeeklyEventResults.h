#pragma once
#include "engine/scene/SceneSystem.h"
#include "engine/scene/Task.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "events/looks/EventTitle.h"
#include "events/rules/RacingEventService.h"
#include "events/screens/racing/RacingEventResultEntryUIElement.h"

namespace torvane {

// An event is over: the player's place, the first three, the teams around him, and his last prize. It stays until he
// has collected.
class WeeklyEventResults : public SceneSystem {
public:
    using RacingEvent = RacingEvents::RacingEvent;

    void Open(std::shared_ptr<const RacingEvent> event);
    void Close() { Object().SetActive(false); }
    void GiveRewards();
    OPERATIONS(GiveRewards)

    void OnDisabled() override;

    Ref<CanvasGroup> canvasGroup;
    Ref<Image> background;
    Ref<Image> rays;
    Ref<EventTitle> title;
    Ref<Label> dates;
    Ref<Label> finalRank;
    // The winner first.
    std::vector<Ref<RacingEventResultEntryUIElement>> topPlayers;
    Ref<SceneObject> rows;
    std::shared_ptr<const Template> row;
    Ref<Button> button;
    Ref<Label> buttonText;
    MEMBERS(canvasGroup, background, rays, title, dates, finalRank, topPlayers, rows, row, button, buttonText)

private:
    void ShowEvent();
    Task<> QueryLeaderboard();
    void AddEntries(const std::vector<RankEntry>& neighbours, const std::vector<RankEntry>& best);
    void ComeIn();
    Task<> Collect();

    std::shared_ptr<const RacingEvent> m_event;
};

} // namespace torvane
