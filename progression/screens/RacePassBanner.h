#pragma once
#include "player/record/UserService.h"
#include "ui/common/home/Banner.h"

namespace torvane {

// The season's race pass, for those who don't have it.
class RacePassBanner : public Banner {
public:
    bool IsAvailable() const override { return !System<UserService>().User.IsRacePassActive(); }
    DERIVED_MEMBERS(Banner)

protected:
    void InitDisplayAndListeners() override;
};

} // namespace torvane
