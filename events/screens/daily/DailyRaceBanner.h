#pragma once
#include "events/rules/DailyRaces.h"
#include "ui/common/home/Banner.h"

namespace torvane {

// One of the day's races among the home's banners, until its prize has been collected.
class DailyRaceBanner : public Banner {
public:
    bool IsAvailable() const override;

    // Its place among the three.
    int race = 0;
    // By DailyRaceData::Kind.
    std::vector<Ref<SceneObject>> layouts;
    Ref<Label> title;
    Ref<Image> car;
    Ref<Image> carBadge;
    Ref<Image> categoryBadge;
    DERIVED_MEMBERS(Banner, race, layouts, title, car, carBadge, categoryBadge)

protected:
    void InitDisplayAndListeners() override;

private:
    DailyRaces& m_races = System<DailyRaces>();
};

} // namespace torvane
