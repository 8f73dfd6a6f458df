#pragma once
#include "cards/rules/RewardClaims.h"
#include "engine/base/Random.h"
#include "hq/rules/DepartmentSlots.h"
#include "hq/rules/LaboratoryJobs.h"

namespace torvane {

// The laboratory: researchers look for car parts of their own fields. They leave their places when the finds are
// collected.
class Research : public Tracked {
public:
    static constexpr size_t kPlaces = 4;
    // What each researcher takes, unless one of them makes it shorter for all.
    static constexpr std::chrono::hours kTimeEach{6};
    // What the researchers in their places would do.
    struct Plan {
        // By place; DEFAULT where nobody is.
        std::array<Subcategory, kPlaces> fields{};
        std::chrono::milliseconds duration{};
        // As its job keeps it; empty without researchers.
        std::vector<int32_t> rarity;
    };
    // How many percent of the finds are common, rare and epic. What is more than a whole is taken from the common ones
    // first.
    using Shares = std::array<int32_t, 3>;
    static Shares SharesOf(const std::vector<int32_t>& rarity);

    Research();

    // Who could work in the laboratory; nobody before it stands.
    static ItemList Researchers();
    static Plan MakePlan(const std::array<std::shared_ptr<Item>, kPlaces>& team);
    Plan GetPlan() const;

    std::optional<TimedEvent> Job() const { return LaboratoryJobs::Find(TimedEvent::kResearch); }
    // Who works where, also when somebody has been taken out or a place was bought meanwhile.
    std::array<Subcategory, kPlaces> FieldsOf(const TimedEvent& job) const;

    // False, and nothing, without researchers or while there is a job.
    bool Start();
    // Gives what they have found. False, and nothing, before they are ready.
    Task<bool> Collect();

    // A draw for each researcher: six copies of a common part, three of a rare or one of an epic one.
    static Rewards Draw(const TimedEvent& job, Random& random);

private:
    void LimitWait();
    std::array<std::shared_ptr<Item>, kPlaces> Team() const;
    bool Settle(const Rewards& finds);

    UserService& m_player = System<UserService>();
    TimedJobs& m_jobs = System<TimedJobs>();
};

} // namespace torvane
