#pragma once
#include "ui/common/home/Banner.h"

namespace torvane {

// The season's race pass, for those who don't have it, until the season is over.
class RacePassBanner : public Banner {
public:
    bool IsAvailable() const override;
    DERIVED_MEMBERS(Banner)

protected:
    void InitDisplayAndListeners() override;
};

} // namespace torvane
