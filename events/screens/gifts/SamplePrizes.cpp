/*
 * Builds a wheel configuration from the content file, or from plain money when the file isn't
 * found.
 */
#include "events/screens/gifts/SamplePrizes.h"

#include "core/content/BuiltInData.h"
#include "core/content/Currency.h"
#include "engine/base/Log.h"
#include "events/rules/WheelRewardManager.h"

namespace torvane {

WheelConfigData SamplePrizes() {
    const auto file = System<Resources>().Find<std::vector<CalendarReward>>("Data/WheelPrizes");
    WheelConfigData config{.ID = file ? "DefaultConfig" : "TestConfig"};
    if (!file) Log::Warning("No config found, using test config.");
    for (size_t slot = 0; slot < WheelRewardManager::kSlots; ++slot) {
        // The currencies take turns: with three of them, slots 0 and 3 would get the same one.
        const Currency money(100, Currency::kTypes[slot % Currency::kTypes.size()]);
        CalendarReward reward{.CurrencyId = std::string(money.CurrencyId()), .Amount = money.Value};
        // A list shorter than kSlots throws here; entries beyond kSlots are left out.
        if (file) reward = file->at(slot);
        const auto index = static_cast<int32_t>(slot);
        config.Entries.push_back({.ID = index, .Reward = std::move(reward), .SlotIndex = index});
    }
    return config;
}

} // namespace torvane
