#pragma once
#include "core/events/EventService.h"
#include "engine/scene/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "race/hud/standings/RaceRankingEntry.h"
#include "race/model/RaceFlowEvents.h"
#include "ui/common/lists/BaseList.h"

namespace torvane {

class RaceRankingPanel;

// A car's line in the standings.
class RaceRankingEntryUIListElement : public BaseListElement<RaceRankingEntry> {
public:
    void UpdateElement() override;
    // Where the eye sees it, along the list.
    float Height() const;
    // Slides to its place from there.
    void ComeFrom(float height);
    // The player's own place has changed.
    void LightUp();

    // What moves.
    Ref<Image> body;
    Ref<Label> place;
    Ref<Label> driver;
    // Its tyre, or the points of its place.
    Ref<Label> tire;
    // What is left of the tyre, for a moment.
    Ref<SceneObject> extended;
    Ref<Image> wear;
    // Behind the cars of the player and his rival.
    Ref<Image> team;
    Color baseColor;
    // Of places that win a daily race, and of the player's own car on one.
    Color objectiveColor;
    Color reachedColor;
    Color ownColor;
    Color rivalColor;
    Color textColor;
    Color placeColor;
    Color teamTextColor;
    MEMBERS(body, place, driver, tire, extended, wear, team, baseColor, objectiveColor, reachedColor, ownColor,
            rivalColor, textColor, placeColor, teamTextColor)

private:
    const RaceRankingPanel& List() const;

    std::optional<Tween> m_move;
};

// The order of the race, from its leader down, with each car's tyre or the points that its place is worth. A tap tells
// the tyres' wear for a moment, and one meanwhile the points.
class RaceRankingPanel : public BaseList<RaceRankingEntry> {
public:
    void OnCreated() override;

    void ShowTires();
    void ShowRacepoints();
    void ToggleTireAndRacepointsDisplay();
    // While the list is away nobody fills it.
    void SetAway(bool value);

    bool ShowsPoints() const { return m_showsPoints; }
    // The rows tell how worn the tyres are.
    bool IsExtended() const { return m_isExtended; }

private:
    void HearStarted(const OnRaceStarted&) { Show(); }
    void HearOrder(const OnShownOrderChanged&) { Show(); }
    void HearPitLane(const OnPitStopRoadEnter&) { Show(); }
    void HearPitLaneExit(const OnPitStopRoadExit&) { Show(); }
    void HearTurnOffGridCam(const OnTurnOffGridCam&) { ShowTires(); }
    void HearGarageExit(const OnPitStopGarageExit& event);
    void HearPitStop(const OnPitStop&) { Show(); }
    void HearRetired(const OnCarRetired&) { Show(); }
    void Show();
    RaceRankingEntryUIListElement& Row(int row) const {
        return static_cast<RaceRankingEntryUIListElement&>(*Widget(row));
    }
    void ShowDetails(bool showsPoints, bool isExtended);

    bool m_showsPoints = false;
    bool m_isExtended = false;
    bool m_isAway = false;
};

} // namespace torvane
