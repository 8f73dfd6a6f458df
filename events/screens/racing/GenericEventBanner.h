#pragma once
#include "events/looks/EventTitle.h"
#include "ui/common/home/Banner.h"

namespace torvane {

// The racing event that runs, for whoever may take part, with the time left.
class GenericEventBanner : public Banner {
public:
    bool IsAvailable() const override;

    Ref<EventTitle> title;
    DERIVED_MEMBERS(Banner, title)

protected:
    void InitDisplayAndListeners() override;
};

} // namespace torvane
