#pragma once
#include "core/content/Currency.h"
#include "engine/scene/Signal.h"
#include "engine/scene/System.h"
#include "engine/scene/Task.h"
#include "engine/scene/WorldSystem.h"
#include "player/buildings/BuildingLevels.h"
#include "player/time/TimedEvent.h"

namespace torvane {

// What takes time in the headquarters: running jobs, the one that ends next first, and those that are done but not
// collected. Every change is saved at once.
class TimedJobs : public WorldSystem {
public:
    // Nothing happens while one of its kind has the same subject.
    void AddTimedEvent(TimedEvent job);
    // Those whose kind contains the text.
    std::vector<TimedEvent> GetTimedEvents(std::string_view id) const { return Select(m_runningJobs, id); }
    std::vector<TimedEvent> GetDoneEvents(std::string_view id) const { return Select(m_doneJobs, id); }
    // Its result has been collected.
    void ClearEvent(const TimedEvent& job);
    // Ends it now. Nothing happens when it has ended already.
    void SetEventDone(const TimedEvent& job);
    // Brings its end nearer.
    void Shorten(const TimedEvent& job, std::chrono::milliseconds time);
    // Lets it end then, and not before.
    void Postpone(const TimedEvent& job, DateTime end);
    // It never has longer to go than it takes in all, also if the clock was ahead when it began.
    void LimitWait(const TimedEvent& job, std::chrono::milliseconds whole);

    // Fails when the stored jobs can't be had. Buildings that stand need no construction any more.
    Task<> SetTimedEvents(std::string playerId, const BuildingLevels& buildings);
    // Takes the first run's jobs along to the account that the player has just got.
    void MoveTo(std::string playerId) { m_playerId = std::move(playerId); }
    TimedEvents ToDocument() const;

    // Credits to end a wait, and credits for a new window of sponsorship.
    Currency GetFastTrackPrice(DateTime endDate) const;
    static Currency GetResetCapacityPrice(std::chrono::milliseconds left, int32_t highestCapacity);
    int32_t PriceOneHourFastTrack = 0;

    // A job has come, ended or gone, or will end at another time. Who shows jobs asks for them then, not in every
    // frame.
    Signal<> changed;

    void EndFrame() override;

private:
    friend class PlayerSaver;

    static std::vector<TimedEvent> Select(const std::vector<TimedEvent>& jobs, std::string_view id);
    static void Remove(std::vector<TimedEvent>& jobs, const TimedEvent& job);
    void Sort();
    void End(TimedEvent job);
    void Change();

    std::vector<TimedEvent> m_runningJobs;
    std::vector<TimedEvent> m_doneJobs;
    std::string m_playerId;
    double m_nextCheck = 0;
    bool m_requestSave = false;
};

} // namespace torvane
