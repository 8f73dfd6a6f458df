#pragma once
#include "events/rules/EventPopups.h"
#include "ui/common/TimerRefresher.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// An event is for a class in which the player has no car: shows three of them, and the way to the first one.
class NoHypercarPopup : public PopupFor<NoHypercar> {
public:
    void Show(const NoHypercar& order) override;

    // The first one stands in front.
    std::vector<Ref<Image>> cars;
    Ref<TimerRefresher> eventTimer;
    DERIVED_MEMBERS(PopupInfo, cars, eventTimer)
};

} // namespace torvane
