#pragma once
#include "hq/rules/DepartmentSlots.h"
#include "hq/rules/LaboratoryJobs.h"

namespace torvane {

// Turns spare copies of cards into cash. They are gone when it starts, and the cash is there when it is over.
class Recycling : public Tracked {
public:
    static constexpr size_t kPlaces = 4;
    static constexpr std::chrono::hours kTime{6};
    // By place.
    using Amounts = std::array<int32_t, kPlaces>;

    Recycling();

    // The first copy of a card stays.
    static int32_t SpareCopies(const Item& card);
    // How many copies the job has taken from that place.
    static int32_t CopiesIn(const TimedEvent& job, size_t place);

    std::optional<TimedEvent> Job() const { return LaboratoryJobs::Find(TimedEvent::kRecycling); }
    // In cash: what the job brings, or what lies in the recycler would.
    Amounts ComputeCash() const;

    // False, and nothing, when nothing lies there that is worth something, or while there is a job.
    bool Start();
    // False, and nothing, before it is over.
    bool Collect();

private:
    void LimitWait();
    DepartmentSlots::Slots Places() const { return System<DepartmentSlots>().SlotsOf(BuildingType::RECYCLING); }

    UserService& m_player = System<UserService>();
    TimedJobs& m_jobs = System<TimedJobs>();
};

} // namespace torvane
