#pragma once
#include "cards/items/Item.h"

namespace torvane {

// Raised by other screens, to open the workshop at one of its views.
struct OnWorkshopWanted {
    enum class View { Cars, Drivers, Trades };
    View view = View::Cars;
};

// A car came with something else, or was completed in the store. Its arrival is shown once the player is at home.
struct OnCarArrived {
    std::shared_ptr<Item> car;
};

} // namespace torvane
