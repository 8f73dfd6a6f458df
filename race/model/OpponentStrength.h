#pragma once
#include "backend/client/content/ConfigsContent.h"

#include <array>

namespace torvane {

// How strong opponents are, by the player's league, his division and his streak of wins.
class OpponentStrength {
public:
    OpponentStrength() = default;
    explicit OpponentStrength(const ConfigsContent& configs);

    // Percent of their cards' values.
    float GetAIBoostValue(int league, int division, int winStreak) const {
        return WithStreak(m_aiBoost, league, division, winStreak);
    }
    float GetRivalBoostValue(int league, int division, int winStreak) const {
        return WithStreak(m_rivalBoost, league, division, winStreak);
    }
    // Whether it counts in free practice too.
    bool GetAIQualifBoostStatus(int league, int division) const;
    // From a rating of 0 to 100 to a level of skill.
    int ConvertAiLevel(int stat, int league) const;

private:
    // By league, 5 first; one value for each division, the highest last.
    template <class T>
    using ByLeague = std::array<std::vector<T>, 5>;

    float WithStreak(const ByLeague<float>& boosts, int league, int division, int winStreak) const;

    ByLeague<float> m_aiBoost;
    ByLeague<float> m_rivalBoost;
    ByLeague<float> m_winStreakBoost;
    ByLeague<bool> m_qualifBoost;
    // One level for each fifth of the rating.
    ByLeague<int32_t> m_difficulty;
};

} // namespace torvane
