#pragma once
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// The points of the week have led to its pack.
struct WeekPackReached {
    static constexpr const char* kLayout = "ChallengesRewardPopup";
};

class WeekPackPopup : public PopupFor<WeekPackReached> {
public:
    void Show(const WeekPackReached&) override;
    DERIVED_MEMBERS(PopupInfo)
};

} // namespace torvane
