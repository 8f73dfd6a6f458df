#pragma once
#include "player/progress/LeagueMilestones.h"

namespace torvane {

// What the car shop has to show.
class CarShopCars {
public:
    // Every car that can be had or that the player has something of, his own copies where there are some. By category,
    // and within one those first that are the nearest to being his.
    ItemList GetCars() const;
    // The place of the car to begin with: the wanted one if it's there; a car that only waits to be unlocked; the one
    // with the fewest missing blueprints, where several have as few, of those that the shop has today or else of those
    // that he has begun to collect. Otherwise the first.
    size_t ChooseCarToDisplay(const ItemList& cars, std::optional<int32_t> carToShow) const;

private:
    const UserService& m_player = System<UserService>();
    const LeagueMilestones& m_leagues = System<LeagueMilestones>();
};

} // namespace torvane
