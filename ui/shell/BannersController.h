#pragma once
#include "engine/scene/Routine.h"
#include "ui/common/home/Banner.h"

namespace torvane {

// A strip in which the banners below its object take turns: one shows at a time, and after a while the next one that
// has something to tell slides into its place.
class BannersController : public Component {
public:
    static constexpr double BannerShowDuration = 7;

    void OnCreated() override;
    void OnEnabled() override;

    Ref<Rectangle> showPosition;
    Ref<Rectangle> hidePosition;
    MEMBERS(showPosition, hidePosition)

private:
    Routine TakeTurns();
    // The first one after the last one that has something to tell now; that last one itself comes at the end.
    Banner* GetNextBanner();

    std::vector<Ref<Banner>> m_banners;
    size_t m_last = 0;
};

} // namespace torvane
