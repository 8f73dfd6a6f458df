#pragma once
#include "engine/ui/Label.h"
#include "ui/common/home/Banner.h"

namespace torvane {

// The day's test drive, until its prize has been collected.
class TestDriveBanner : public Banner {
public:
    bool IsAvailable() const override;

    Ref<Label> title;
    DERIVED_MEMBERS(Banner, title)

protected:
    void InitDisplayAndListeners() override;
};

} // namespace torvane
