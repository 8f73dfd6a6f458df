#pragma once

namespace torvane {

// Raised by other screens, to open the workshop at one of its views.
struct OnWorkshopWanted {
    enum class View { Cars, Drivers, Trades };
    View view = View::Cars;
};

} // namespace torvane
