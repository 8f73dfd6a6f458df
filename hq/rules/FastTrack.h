#pragma once
#include "hq/rules/HeadquartersMemory.h"
#include "player/money/EconomyService.h"
#include "player/time/TimedJobs.h"

namespace torvane {

// Lets a running job end sooner: at once for credits, or by half an hour for an advert. Screens hold copies of jobs, so
// the job is looked up again each time.
class FastTrack {
public:
    // In a whole career.
    static constexpr int32_t kMostAdverts = 6;
    static constexpr std::chrono::minutes kAdvertGain{30};

    // As it runs now; none once it has ended.
    std::optional<TimedEvent> Find(const TimedEvent& job) const;
    Currency PriceOf(const TimedEvent& job) const;
    // False when the credits aren't there; nothing has happened then. A job that has ended meanwhile costs nothing.
    bool Finish(const TimedEvent& job);

    int32_t AdvertsLeft() const {
        return std::max(0, kMostAdverts - m_player.Part<HeadquartersMemory>().FastTrackCount);
    }
    // An advert was shown. It counts even when the job ended meanwhile.
    void ShortenByAdvert(const TimedEvent& job);

private:
    UserService& m_player = System<UserService>();
    EconomyService& m_economy = System<EconomyService>();
    TimedJobs& m_jobs = System<TimedJobs>();
};

} // namespace torvane
