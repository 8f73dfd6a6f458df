#pragma once
#include "engine/scene/Task.h"
#include "events/rules/RacingEvent.h"
#include "player/PlayerEvents.h"

#include <map>
#include <set>

namespace torvane {

// The running event has changed, or the player's part in it: whoever shows one reads it anew.
struct OnRacingEventsChanged {};

// The racing event that runs, the next one's date, and what the player has reached. Each answer of the backend builds
// all events anew, so whoever shows one keeps it.
class RacingEventService : public Tracked {
public:
    using RacingEvent = RacingEvents::RacingEvent;
    using EventRace = RacingEvents::EventRace;
    using Step = UpgradableReward::Step;

    RacingEventService();

    // Asks the backend for its events. Without an answer there are none.
    Task<> Load();
    // The player comes to see them: asks again when the last answer has failed.
    void Retry();
    // They come with a level, once the player has claimed it.
    static int32_t UnlockLevel();
    static bool AreOpen();
    // None when no event runs.
    std::shared_ptr<const RacingEvent> GetMainEvent() const;
    // The last one in which the player has points, from its end until he has seen his place and collected all.
    std::shared_ptr<const RacingEvent> GetFinishedEvent() const;
    // Of the beginning, by the last answer that had one. In the past when nobody knows it.
    DateTime NextEventDate;

    // For a race that the player has entered in time, whatever has become of its event.
    void SetScoreInEvent(const EventRace& race, int32_t score, std::chrono::milliseconds time);
    // What he may collect: the highest step that he has reached and not been paid for, of each reward.
    std::vector<Step> GetDueSteps(const RacingEvent& event) const;
    bool HasPrize(const RacingEvent& event) const { return !GetDueSteps(event).empty(); }
    // Pays that, and the race points since the last time. After the event's end it is his last visit there. False when
    // nothing has happened.
    Task<bool> ClaimRewardsInEvent(std::shared_ptr<const RacingEvent> event);

private:
    struct Answer {
        bool isKnown = false;
        std::vector<std::shared_ptr<RacingEvent>> running;
        std::shared_ptr<RacingEvent> finished;
        std::optional<DateTime> next;
    };

    void HearArrival(const OnPlayerArrived&) { Forget(Load()); }
    Task<Answer> Ask();
    Task<std::shared_ptr<RacingEvent>> Read(const RacingEventView& view,
                                            const std::vector<RacingEventsContent>& contents);
    // When an event begins or ends, unless somebody asks before.
    Task<> LoadAtNextChange(int load);
    Task<> SendScore(std::string eventId);
    void SendUnheardScores();

    // The latest call of Load.
    int m_load = 0;
    bool m_hasFailed = false;
    // The first one is the main event.
    std::vector<std::shared_ptr<RacingEvent>> m_running;
    std::shared_ptr<RacingEvent> m_finished;
    // One try for each, whatever the backend thinks of it.
    std::set<std::string> m_sentAgain;
    // By event, the points that the backend has taken last. Its board may stay behind them.
    std::map<std::string, int32_t> m_taken;
};

} // namespace torvane
