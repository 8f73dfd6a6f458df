/*
 * Turns the JSON of an upgradable reward, which keeps its steps as parallel lists, into a vector
 * of steps and back, and answers questions about those steps. GetStepByPoints relies on the order
 * in which ReadFromJson found them.
 */
#include "backend/client/content/UpgradableReward.h"

#include "engine/base/EnumNames.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"

#include <algorithm>

namespace torvane {
namespace {

struct Lists {
    std::string Id;
    std::vector<RewardType> Types;
    std::vector<std::string> Data;
    std::vector<int32_t> Value;
    std::vector<int32_t> MinPointsToUnlock;
    MEMBERS(Id, Types, Data, Value, MinPointsToUnlock)
};

} // namespace

void UpgradableReward::ReadFromJson(const JsonValue& json) {
    const auto lists = FromJson<Lists>(json);
    m_id = lists.Id;
    m_steps.clear();
    // The shortest list decides, so lists of 3, 3, 2 and 3 entries give two steps and no index
    // runs past an end.
    const size_t count =
        std::min({lists.Types.size(), lists.Data.size(), lists.Value.size(), lists.MinPointsToUnlock.size()});
    for (size_t i = 0; i < count; ++i) {
        // A number without an enumerator has no name. Such a step is logged and left out, so
        // WriteJson won't bring it back.
        if (EnumName(lists.Types[i]).empty()) {
            Log::Error(Format("Nobody knows the kind {0} of the reward {1}", static_cast<int>(lists.Types[i]), m_id));
        } else {
            m_steps.push_back({lists.Types[i], lists.Data[i], lists.Value[i], lists.MinPointsToUnlock[i]});
        }
    }
}

JsonValue UpgradableReward::WriteJson() const {
    Lists lists{.Id = m_id};
    for (const Step& step : m_steps) {
        lists.Types.push_back(step.Type);
        lists.Data.push_back(step.Data);
        lists.Value.push_back(step.Value);
        lists.MinPointsToUnlock.push_back(step.MinPointsToUnlock);
    }
    return ToJson(lists);
}

std::optional<UpgradableReward::Step> UpgradableReward::GetStepByPoints(int32_t points) const {
    // Binary search, so the thresholds must ascend. With 10, 20 and 30, 20 points find 30 as the
    // first greater one and yield the step before it, 20. With 5 points, or no steps, there is
    // none before it.
    const auto next = std::ranges::upper_bound(m_steps, points, {}, &Step::MinPointsToUnlock);
    return next == m_steps.begin() ? std::nullopt : std::optional(*std::prev(next));
}

std::optional<Currency> UpgradableReward::GetTotalCurrencyReward() const {
    // The last step must be a currency, as its Data names the total's. Steps of 100, a booster and
    // 50 give 150.
    if (m_steps.empty() || m_steps.back().Type != RewardType::Currency) return std::nullopt;
    Currency total(0, m_steps.back().Data);
    for (const Step& step : m_steps) {
        if (step.Type == RewardType::Currency) total.Value += step.Value;
    }
    return total;
}

} // namespace torvane
