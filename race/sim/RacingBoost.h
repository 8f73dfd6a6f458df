#pragma once
#include "core/content/PushToPassModel.h"

namespace torvane {

// A car's push-to-pass charges, and the boost that runs.
struct RacingBoost {
    bool IsBoosting = false;
    // Seconds of one charge.
    float BoostTime = 1;
    // Divides the air's resistance while a boost runs.
    float BoostPerformance = 1;
    // How many charges can follow each other in one boost.
    int m_boostComboMax = 3;
    float m_timeElapsed = 0;
    int m_currentBoostCount = 0;
    int BoostCount = 0;
    int PlayerMaxBoostCount = 0;
    // Two for each charge spent.
    int TotalBoostCount = 0;
    int TotalBoostRefillCount = 0;

    RacingBoost() = default;
    explicit RacingBoost(const PushToPassModel& pushToPass);

    // Starts a boost or makes the running one longer; nothing without a charge or at the longest boost.
    void Push();
    // True in the step that ends the boost.
    bool Run(float delta);
    // False when the car had all that it can hold.
    bool GiveBoost(int amount);
    float GetRatio() const { return m_timeElapsed / BoostTime; }
};

} // namespace torvane
