#pragma once
#include "core/events/EventService.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "race/model/RaceFlowEvents.h"
#include "race/model/RaceModel.h"

namespace torvane {

// A car's clock on its practice lap.
class QualifTimer : public Component {
public:
    Ref<Image> nameBackground;
    Ref<Label> shortName;
    Ref<Image> face;
    Ref<Image> timerBackground;
    Ref<Label> timer;
    MEMBERS(nameBackground, shortName, face, timerBackground, timer)
};

// The practice laps of the player's cars and his rival's. Who comes first to a sector keeps his clock, the others stop
// at what they have lost to him.
class QualifBottomPanel : public Component {
public:
    void OnCreated() override;
    void OnLateFrame() override;

    Ref<SceneObject> panel;
    // Of the circuit's country.
    Ref<Image> flag;
    // The player's first, then his rival's.
    std::vector<Ref<QualifTimer>> timers;
    Color playerColor;
    Color opponentColor;
    // Of a rival who isn't one in this kind of race.
    Color opponentColorDaily;
    Color defaultTimeColor;
    Color bestTimeColor;
    MEMBERS(panel, flag, timers, playerColor, opponentColor, opponentColorDaily, defaultTimeColor, bestTimeColor)

private:
    void HearBegin(const OnQualifStartDisplay&);
    void HearSector(const OnReachedCarGapSector& event);
    void HearFinished(const OnFreePracticeFinished&) { panel->SetActive(false); }
    void ShowTeam(const std::string& team, size_t firstTimer, Color color);

    const RaceModel& m_model = System<RaceModel>();
    struct Entry {
        int car = -1;
        // On a gap, until he is the first somewhere again.
        bool isStopped = false;
    };
    std::vector<Entry> m_entries;
    int m_currentSector = 0;
};

} // namespace torvane
