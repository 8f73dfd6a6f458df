#pragma once
#include "ui/common/TimerRefresher.h"

namespace torvane {

// Writes how long something still goes on, {0} in its words, and how long it takes in all, {1}.
class DetailedTimerRefresher : public TimerRefresher {
public:
    void SetDetails(DateTime endDate, std::chrono::minutes duration);
    DERIVED_MEMBERS(TimerRefresher)

protected:
    std::string Write(std::chrono::milliseconds left) const override;

private:
    std::chrono::minutes m_duration{0};
};

} // namespace torvane
