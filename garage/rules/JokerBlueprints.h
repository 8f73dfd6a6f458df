#pragma once
#include "player/record/UserService.h"

namespace torvane {

// Blueprints that stand in for those of any car of their category. The player gives them to cars as soon as he has
// them.
class JokerBlueprints {
public:
    int32_t Count(int32_t category) const;
    // The first category whose jokers wait for a car. For those that no car takes any more he gets blueprints to
    // trade.
    std::optional<int32_t> FindCategory();
    // The cars to choose from, his own copies where he has some: those with the fewest missing blueprints first.
    ItemList GetCars(int32_t category) const;
    // Whether the player can give the car all of its category at once: several, and it lacks as many.
    bool CanTakeAll(const Item& car) const;
    // The car gets so many jokers of its category. None when there are fewer, or for a car that takes none.
    std::shared_ptr<Item> ConsumeJokers(int32_t carId, int32_t count = 1);

private:
    void ExchangeAll(int32_t category);

    UserService& m_player = System<UserService>();
};

} // namespace torvane
