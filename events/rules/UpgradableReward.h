#pragma once
#include "backend/client/content/RacingEventsContent.h"
#include "core/content/Currency.h"

#include <optional>

namespace torvane {
struct Reward;
}

namespace torvane::RacingEvents {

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
        // What the player gets for it now: a car that he has complete comes as jokers of its category. None for what
        // doesn't exist.
        std::optional<Reward> ToReward() const;
    };

    UpgradableReward() = default;
    explicit UpgradableReward(const torvane::UpgradableReward& content);

    // By points, the lowest first.
    const std::vector<Step>& Steps() const { return m_steps; }
    // The highest one that they reach.
    std::optional<Step> GetStepByPoints(int32_t points) const;
    // Of the currency of its last step. None when that is none.
    std::optional<Currency> GetTotalCurrencyReward() const;

private:
    std::vector<Step> m_steps;
};

} // namespace torvane::RacingEvents
