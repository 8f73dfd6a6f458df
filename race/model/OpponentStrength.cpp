/*
 * Looks up how strong opponents are in tables copied from the configuration, with a row for each
 * league and a value for each division or band of ratings. The constructor puts league 5 first,
 * and the lookups count on that order. Boosts add a share of a second table, set by the streak.
 */
#include "race/model/OpponentStrength.h"

#include <algorithm>

namespace torvane {

namespace {

// So many wins or losses in a row count in full.
constexpr float kStreakLimit = 3;
constexpr int kRatingsOfALevel = 20;

// League 4 reads row 1 and league 1 row 4; league 5 and anything out of range read row 0.
size_t Row(int league) { return league >= 1 && league <= 4 ? 5 - league : 0; }

template <class Lists>
auto OfDivision(const Lists& lists, int league, int division) {
    const auto& values = lists[Row(league)];
    // Of three values, division 1 reads index 2, and division 3 or a higher number index 0.
    return values.at(values.size() - std::clamp<size_t>(division, 1, values.size()));
}

} // namespace

OpponentStrength::OpponentStrength(const ConfigsContent& configs)
    : m_aiBoost{configs.AIBoost.AIBoostL5, configs.AIBoost.AIBoostL4, configs.AIBoost.AIBoostL3,
                configs.AIBoost.AIBoostL2, configs.AIBoost.AIBoostL1},
      m_rivalBoost{configs.RivalBoost.RivalBoostL5, configs.RivalBoost.RivalBoostL4, configs.RivalBoost.RivalBoostL3,
                   configs.RivalBoost.RivalBoostL2, configs.RivalBoost.RivalBoostL1},
      m_winStreakBoost{configs.AIBoostWinStreak.AIBoostWinstreakL5, configs.AIBoostWinStreak.AIBoostWinstreakL4,
                       configs.AIBoostWinStreak.AIBoostWinstreakL3, configs.AIBoostWinStreak.AIBoostWinstreakL2,
                       configs.AIBoostWinStreak.AIBoostWinstreakL1},
      m_qualifBoost{configs.AIQualifBoost.AIQualifBoostL5, configs.AIQualifBoost.AIQualifBoostL4,
                    configs.AIQualifBoost.AIQualifBoostL3, configs.AIQualifBoost.AIQualifBoostL2,
                    configs.AIQualifBoost.AIQualifBoostL1},
      m_difficulty{configs.AI.LeagueDifficultyL5, configs.AI.LeagueDifficultyL4, configs.AI.LeagueDifficultyL3,
                   configs.AI.LeagueDifficultyL2, configs.AI.LeagueDifficultyL1} {}

float OpponentStrength::WithStreak(const ByLeague<float>& boosts, int league, int division, int winStreak) const {
    // One win counts for a third; six losses give -1 and take the whole streak value away.
    const float streak = std::clamp(static_cast<float>(winStreak) / kStreakLimit, -1.0f, 1.0f);
    return OfDivision(boosts, league, division) + OfDivision(m_winStreakBoost, league, division) * streak;
}

bool OpponentStrength::GetAIQualifBoostStatus(int league, int division) const {
    return OfDivision(m_qualifBoost, league, division);
}

int OpponentStrength::ConvertAiLevel(int stat, int league) const {
    // A rating of 100 divides to 5, so the clamp keeps it on index 4 with 80 to 99.
    return m_difficulty[5 - std::clamp(league, 1, 5)].at(std::clamp(stat / kRatingsOfALevel, 0, 4));
}

} // namespace torvane
