#pragma once
#include "engine/base/DateTime.h"
#include "engine/scene/System.h"

#include <map>
#include <string>

namespace torvane {

// When each promotion was last shown, kept on the device, so that none comes twice a day.
class PopupScheduler {
public:
    // After every second race promotions are tried.
    static constexpr int Step = 2;

    PopupScheduler();

    // The earliest of all dates for one that was never shown.
    DateTime GetPopupDate(const std::string& key) const;
    // It is shown now.
    void SetPopupDate(const std::string& key);
    bool WasShownToday(const std::string& key) const;

    // Arrivals from races since promotions were last tried. It starts with the program.
    int cooldown = 0;
    // Nothing is offered after races: for pictures and tests that aren't about it.
    bool areOffersSilent = false;
    // Whether the discounts after a race are still to be looked for.
    bool discountDisplay = true;

private:
    std::map<std::string, DateTime> m_dates;
};

} // namespace torvane
