#pragma once
#include "core/content/Currency.h"

#include <vector>

namespace torvane {

enum class RewardType { Currency = 0, Booster = 1, Item = 2 };

// A reward that grows with the points of an event.
class UpgradableReward {
public:
    struct Step {
        RewardType Type = RewardType::Currency;
        // A currency's code, a booster's name or a card's number.
        std::string Data;
        int32_t Value = 0;
        int32_t MinPointsToUnlock = 0;

        bool operator==(const Step&) const = default;
    };

    // By points, the lowest first.
    const std::vector<Step>& Steps() const { return m_steps; }
    // The highest one that they reach.
    std::optional<Step> GetStepByPoints(int32_t points) const;
    // Of the currency of its last step. None when that is none.
    std::optional<Currency> GetTotalCurrencyReward() const;

    // The document has a list for each member of the steps.
    void ReadFromJson(const JsonValue& json);
    JsonValue WriteJson() const;

private:
    std::string m_id;
    std::vector<Step> m_steps;
};

} // namespace torvane
