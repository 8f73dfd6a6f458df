#pragma once
#include "engine/base/Random.h"
#include "race/sim/RaceRules.h"
#include "race/sim/RaceWeather.h"
#include "race/sim/RacingTrackService.h"
#include "race/sim/StintCombinations.h"

namespace torvane {

// How long the race takes with each plan of tyres, reckoned in coarse steps for one car that stands for all.
class ComputeTireStrategy {
public:
    struct TireStrategyContainer {
        // With its stops, in seconds.
        float time = 0;
        StintPlan strat;

        // The first tyres aren't a stop.
        int nbPitstop() const { return static_cast<int>(strat.size() - std::ranges::count(strat, -1)) - 1; }
    };

    ComputeTireStrategy(const RaceRules& rules, const RacingTrackService& track, const RaceWeather& weather, int nbLap);

    // The best first.
    const std::vector<TireStrategyContainer>& ViableStrategies() const { return m_viableStrategies; }
    // One of the plans that cost at most so many seconds more than the best. Asked for a team's first car and then for
    // its second, which gets another plan if that costs it no more than waiting for the box.
    const StintPlan& GetViableStrat(int carOfTeam, float toleranceTime, Random& random);
    // How good a plan is, from 1 for the best one down; 0.5 for one that nobody would think of.
    float CompareViableStrat(const StintPlan& myStrat) const;

private:
    float Simulate(const RaceRules& rules, const RaceWeather& weather, const StintPlan& plan, int nbLap) const;

    float m_lapLength;
    float m_timePitstop;
    std::vector<TireStrategyContainer> m_viableStrategies;
    // What the first car of a team took; -1 for nothing.
    int m_previousIndexStrat = -1;
};

} // namespace torvane
