#pragma once
#include "ui/common/TimerRefresher.h"

namespace torvane {

// Until a daily race is over: "05h 07m", and "04m 07s" in the last hour.
class DailyRaceTimer : public TimerRefresher {
public:
    DERIVED_MEMBERS(TimerRefresher)

protected:
    std::string Write(std::chrono::milliseconds left) const override;
};

} // namespace torvane
