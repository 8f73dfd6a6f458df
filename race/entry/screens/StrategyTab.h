#pragma once
#include "engine/scene/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "race/entry/rules/RaceStrategy.h"

namespace torvane {

// A bar of segments.
class GradientImage : public Component {
public:
    // Tyres by lap, with the number of laps where they were changed.
    void InitTiresUsage(const std::vector<Stint>& stints, int lapNb);

    std::shared_ptr<const Template> stint;
    std::shared_ptr<const Template> lap;
    // Between two laps.
    std::shared_ptr<const Template> lapSeparator;
    MEMBERS(stint, lap, lapSeparator)

private:
    Rectangle& AddPart(const std::shared_ptr<const Template>& layout, float begin, float end);
};

// How one car of the duel was driven.
class DriverStrategy : public Component {
public:
    void Show(const RaceOutcome& race, const RaceResultEntry& car);

    Ref<Image> side;
    Ref<Label> place;
    Ref<Label> driver;
    Ref<Image> face;
    Ref<Label> bestLap;
    Ref<Label> pitTime;
    Ref<Label> boosts;
    Ref<GradientImage> tyres;
    // Slow, neutral, fast.
    std::vector<Ref<Image>> pace;
    Color rivalColor;
    Color fastestColor;
    MEMBERS(side, place, driver, face, bestLap, pitTime, boosts, tyres, pace, rivalColor, fastestColor)

private:
    void ShowBestLap(const RaceOutcome& race, int car);
    void ShowPace(const RaceResultEntry& car);
};

// How the four cars of the duel were driven.
class StrategyTab : public Component {
public:
    void InitRaceStrategy(const RaceOutcome& race);

    std::vector<Ref<DriverStrategy>> drivers;
    MEMBERS(drivers)
};

} // namespace torvane
