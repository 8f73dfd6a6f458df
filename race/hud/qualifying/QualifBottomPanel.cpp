/*
 * Shows the clocks of the player's and the opponent's cars for the rest of their qualifying lap.
 * HearBegin gives the first half of the timers to the player's team and the second to the
 * opponent's, and hides those left without a car. From then on OnLateFrame lets the clocks run,
 * while HearSector stops a car's clock at its gap when another shown car was there before it.
 * Timers and entries share their index.
 */
#include "race/hud/qualifying/QualifBottomPanel.h"

#include "engine/base/FindIn.h"
#include "engine/scene/ComponentClass.h"
#include "race/model/RaceTicket.h"
#include "race/model/TimeTexts.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(QualifTimer, "Rectangle")
COMPONENT(QualifBottomPanel)

void QualifBottomPanel::OnCreated() {
    EventService& events = System<EventService>();
    events.AddListener(*this, &QualifBottomPanel::HearBegin);
    events.AddListener(*this, &QualifBottomPanel::HearSector);
    events.AddListener(*this, &QualifBottomPanel::HearFinished);
}

void QualifBottomPanel::HearBegin(const OnQualifStartDisplay&) {
    // The tutorial's races are introduced in another way.
    if (m_model.Moment().tutorial < TutorialState::WELCOME_PACK || System<PlayerModel>().IsPracticing()) return;
    const PlayerModel& player = System<PlayerModel>();
    const bool hasRival = System<RaceTicket>().IsRanked();
    m_currentSector = 0;
    // Clears the cars of an earlier race, so a team that isn't found leaves its timers hidden.
    m_entries.assign(timers.size(), {});
    ShowTeam(player.Id, 0, playerColor);
    ShowTeam(player.OpponentId, timers.size() / 2, hasRival ? opponentColor : opponentColorDaily);
    for (size_t i = 0; i < timers.size(); ++i) {
        const int car = m_entries[i].car;
        // Both teams must have been entered by now, as a timer without a car is known by its -1.
        timers[i]->Object().SetActive(car != -1);
        // Half of the lap is driven by now.
        if (car != -1) m_currentSector = std::max(m_currentSector, m_model.race.progress[car].currentGapSector);
    }
    flag->picture = FlagPicture(m_model.Circuit().Detail.Location);
    panel->SetActive(true);
}

void QualifBottomPanel::ShowTeam(const std::string& team, size_t firstTimer, Color color) {
    const auto* found = FindIn(m_model.Participants, team, &RacePlayer::Id);
    if (!found) return;
    // Neither team may write into the other's half: of four timers the player has 0 and 1, the
    // opponent 2 and 3.
    for (size_t i = 0; i < std::min(found->Positions.size(), timers.size() / 2); ++i) {
        const int car = found->Positions[i];
        const DriverVO& driver = m_model.race.drivers[car];
        QualifTimer& timer = *timers[firstTimer + i];
        m_entries[firstTimer + i].car = car;
        timer.nameBackground->color = color;
        timer.shortName->SetText(driver.ShortName);
        timer.face->picture = PersonPicture(driver.Id);
        timer.timerBackground->color = defaultTimeColor;
    }
}

void QualifBottomPanel::HearSector(const OnReachedCarGapSector& event) {
    const auto found = std::ranges::find(m_entries, event.indexCar, &Entry::car);
    if (!panel->IsSelfActive() || found == m_entries.end()) return;
    const QualifTimer& timer = *timers[static_cast<size_t>(found - m_entries.begin())];
    // With the current sector at 3, the first shown car to reach 4 raises it to 4. The next one at
    // 4 no longer matches 5 and gets its gap. Cars without a timer have been left out above, so
    // they never count as first.
    const bool isFirst = event.indexSector == m_currentSector + 1;
    if (isFirst) m_currentSector = event.indexSector;
    // A stopped clock keeps its gap until its car is the first at a later sector.
    found->isStopped = !isFirst;
    timer.timerBackground->color = isFirst ? bestTimeColor : defaultTimeColor;
    timer.timer->SetText(isFirst ? ClockText(m_model.ShownTime(event.carGapTimer))
                                 : "+" + ClockText(m_model.ShownTime(event.carGap)));
}

void QualifBottomPanel::OnLateFrame() {
    if (!panel->IsActive()) return;
    for (size_t i = 0; i < m_entries.size(); ++i) {
        const Entry& entry = m_entries[i];
        // Without this the running time would replace the gap in the same or the next frame.
        if (entry.car == -1 || entry.isStopped) continue;
        timers[i]->timer->SetText(ClockText(m_model.ShownTime(m_model.race.progress[entry.car].carLapTimer)));
    }
}

} // namespace torvane
