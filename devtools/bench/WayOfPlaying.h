#pragma once
#include "race/sim/Race.h"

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

    // Attacks while the car allows it and boosts at every chance.
    static WayOfPlaying Good();

    // Before the race starts: tyres and stops. The player's team is the last one that decides.
    void ChoosePlans(Race& race) const;
    // Between two steps.
    void GiveOrders(Race& race) const;

private:
    DriverState PaceFor(const Race& race, int car) const;
    bool WantsBoost(const Race& race, int car) const;
};

} // namespace torvane
