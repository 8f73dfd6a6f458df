#pragma once
#include "race/sim/Race.h"
#include "race/sim/StintCombinations.h"

#include <optional>

namespace torvane {

// How a player steers his two cars through a race, as a rule that a bench can follow.
struct WayOfPlaying {
    enum class Boosts { Never, Advised, Always };

    std::string name;
    DriverState pace = DriverState::NEUTRAL;
    // Saves the car while its engine, its fuel or its tyres are low.
    bool isCareful = false;
    // How often he stops, with the best plan that does; none for the best plan of all.
    std::optional<int> stops;
    Boosts boosts = Boosts::Advised;
    // Seconds from one look at a car to the next: in between he neither sees nor orders anything. 0 for one who misses
    // nothing.
    float glance = 0;
    // Follows no plan: he stops when he sees that so little is left of the tyres, or that they don't suit the weather.
    std::optional<float> wornTires;

    // Attacks while the car allows it and boosts at every chance.
    static WayOfPlaying Good();
    // As people do, by how much they play: "casual", "average", "keen", and a "beginner" who hasn't learnt to stop.
    static const std::vector<WayOfPlaying>& OfPeople();

    // Before the race starts: tyres and stops. The player's team is the last one that decides.
    void ChoosePlans(Race& race) const;
    // Between two steps.
    void GiveOrders(Race& race) const;

private:
    StintPlan PlanFor(const Race& race) const;
    bool IsLookingAt(const Race& race, int car) const;
    bool MustStop(const Race& race, int car) const;
    DriverState PaceFor(const Race& race, int car) const;
    bool WantsBoost(const Race& race, int car) const;
};

} // namespace torvane
