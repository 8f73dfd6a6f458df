#pragma once
#include "core/events/EventService.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "race/hud/standings/RaceRankingEntry.h"
#include "race/model/RaceFlowEvents.h"
#include "ui/common/lists/BaseList.h"

namespace torvane {

// A car's line in the standings.
class RaceRankingEntryUIListElement : public BaseListElement<RaceRankingEntry> {
public:
    void UpdateElement() override;

    Ref<Label> place;
    Ref<Label> driver;
    Ref<Label> tire;
    // Behind the player's own cars.
    Ref<SceneObject> own;
    Color textColor;
    Color placeColor;
    Color ownTextColor;
    Color rivalColor;
    MEMBERS(place, driver, tire, own, textColor, placeColor, ownTextColor, rivalColor)
};

// The order of the race, from its leader down.
class RaceRankingPanel : public BaseList<RaceRankingEntry> {
public:
    void OnCreated() override;

private:
    void HearStarted(const OnRaceStarted&) { Show(); }
    void HearOrder(const OnRacingPositionDifferent&) { Show(); }
    void HearPitLane(const OnPitStopRoadEnter&) { Show(); }
    void HearPitLaneExit(const OnPitStopRoadExit&) { Show(); }
    void HearPitStop(const OnPitStop&) { Show(); }
    void Show();
};

} // namespace torvane
