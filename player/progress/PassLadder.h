#pragma once
#include "core/content/Currency.h"

#include <algorithm>
#include <cmath>

namespace torvane {

enum class Medal { Bronze, Silver, Gold };

// A season's race pass in numbers: race points lead up its steps and from the last one on into its bank.
struct PassLadder {
    static constexpr int32_t kBankSteps = 25;
    static constexpr int32_t kCashOfBankStep = 20000;

    int32_t length = 30;
    int32_t pointsToStep = 150;

    // From 0: the first one is reached without a point.
    int32_t StepAt(int32_t racePoints) const { return pointsToStep > 0 ? racePoints / pointsToStep : 0; }
    // How many lie in the bank.
    int32_t BankStepsAt(int32_t racePoints) const { return std::clamp(StepAt(racePoints) - length + 1, 0, kBankSteps); }
    bool IsBankFullAt(int32_t racePoints) const { return BankStepsAt(racePoints) == kBankSteps; }
    Currency BankAt(int32_t racePoints) const { return Currency::Cash(BankStepsAt(racePoints) * kCashOfBankStep); }
    // A third of the ladder for each.
    Medal MedalOf(int32_t step) const {
        if (step > ThirdsOfLength(2)) return Medal::Gold;
        return step > ThirdsOfLength(1) ? Medal::Silver : Medal::Bronze;
    }

private:
    int32_t ThirdsOfLength(int32_t thirds) const { return (length * thirds + 2) / 3; }
};

} // namespace torvane
