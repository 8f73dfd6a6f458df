#include "garage/rules/CarUnlockOverrides.h"

#include "cards/items/LiveryPrices.h"

#include <algorithm>
#include <charconv>
#include <ranges>

namespace torvane {
namespace {

constexpr const char* kCars = "CarUnlockOverrideCarIDs";
constexpr const char* kLiveries = "CarUnlockOverrideLiveryIDs";
constexpr char kSeparator = '#';

bool Contains(const std::vector<int32_t>& ids, int32_t id) { return std::ranges::find(ids, id) != ids.end(); }

} // namespace

void CarUnlockOverrides::AddCarUnlockOverride(int32_t carId, const std::vector<int32_t>& liveryIds) {
    const auto add = [this](const char* key, const Ids& added) {
        Ids ids = Read(key);
        for (const int32_t id : added) {
            if (!Contains(ids, id)) ids.push_back(id);
        }
        Write(key, ids);
    };
    add(kCars, {carId});
    add(kLiveries, liveryIds);
    m_settings.Save();
}

void CarUnlockOverrides::RemoveCarUnlockOverride(int32_t carId) {
    if (!HasCarUnlockOverride(carId)) return;
    Ids cars = Read(kCars);
    Ids liveries = Read(kLiveries);
    std::erase(cars, carId);
    std::erase_if(liveries, [carId](int32_t livery) { return LiveryPrices::CarOf(livery) == carId; });
    Write(kCars, cars);
    Write(kLiveries, liveries);
    m_settings.Save();
}

bool CarUnlockOverrides::HasCarUnlockOverride(int32_t carId) const { return Contains(Read(kCars), carId); }

std::optional<int32_t> CarUnlockOverrides::TryGetDefaultLiveryForCarUnlockOverride(int32_t carId) const {
    if (!HasCarUnlockOverride(carId)) return std::nullopt;
    const Ids liveries = Read(kLiveries);
    const auto found = std::ranges::find(liveries, carId, LiveryPrices::CarOf);
    return found == liveries.end() ? std::nullopt : std::optional(*found);
}

// What isn't a number is passed over.
CarUnlockOverrides::Ids CarUnlockOverrides::Read(const char* key) const {
    Ids ids;
    const std::string text = m_settings.GetString(key);
    for (const auto part : std::views::split(text, kSeparator)) {
        int32_t id = 0;
        if (std::from_chars(part.data(), part.data() + part.size(), id).ec == std::errc{}) ids.push_back(id);
    }
    return ids;
}

void CarUnlockOverrides::Write(const char* key, const Ids& ids) {
    std::string text;
    for (const int32_t id : ids) {
        if (!text.empty()) text += kSeparator;
        text += std::to_string(id);
    }
    m_settings.SetString(key, std::move(text));
}

} // namespace torvane
