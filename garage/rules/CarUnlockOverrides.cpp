/*
 * Stores promised cars as text in the settings: one list of car ids, one of livery ids, and for
 * each car a list of the players it is for. A promise holds when the car is listed and its owners
 * include this player, include anybody, or are empty. Adding only changes the settings, while
 * removing also saves them.
 */
#include "garage/rules/CarUnlockOverrides.h"

#include "core/kinds/LiveryId.h"
#include "engine/base/Contains.h"
#include "engine/base/FindIn.h"

#include <algorithm>
#include <charconv>
#include <ranges>

namespace torvane {
namespace {

constexpr const char* kAnybody = "*";
constexpr const char* kCars = "CarUnlockOverrideCarIDs";
constexpr const char* kLiveries = "CarUnlockOverrideLiveryIDs";
// The car's id is appended, so car 1014 has its owners under CarUnlockOverrideOwners.1014.
constexpr const char* kOwners = "CarUnlockOverrideOwners.";
constexpr char kSeparator = '#';

} // namespace

void CarUnlockOverrides::AddCarUnlockOverride(int32_t carId, const std::vector<int32_t>& liveryIds) {
    Owners owners = OwnersOf(carId);
    // A listed car without owners is open to anybody. That has to be written down before this
    // player is added, or the promise would shrink to him alone.
    if (owners.empty() && Contains(Read(kCars), carId)) owners.emplace_back(kAnybody);
    if (!Contains(owners, m_player.User.PlayerId)) owners.push_back(m_player.User.PlayerId);
    SetOwners(carId, owners);
    const auto add = [this](const char* key, const Ids& added) {
        Ids ids = Read(key);
        for (const int32_t id : added) {
            if (!Contains(ids, id)) ids.push_back(id);
        }
        Write(key, ids);
    };
    add(kCars, {carId});
    add(kLiveries, liveryIds);
}

void CarUnlockOverrides::RemoveCarUnlockOverride(int32_t carId) {
    if (!HasCarUnlockOverride(carId)) return;
    Owners owners = OwnersOf(carId);
    std::erase(owners, m_player.User.PlayerId);
    // Whoever takes up a promise made to anybody uses it up for all who aren't named.
    std::erase(owners, kAnybody);
    SetOwners(carId, owners);
    // Others are still waiting for the car, so it stays listed along with its liveries.
    if (!owners.empty()) return m_settings.Save();
    // With no owners left the car must leave the list as well, since an empty list of owners would
    // mean anybody.
    Ids cars = Read(kCars);
    Ids liveries = Read(kLiveries);
    std::erase(cars, carId);
    std::erase_if(liveries, [carId](int32_t livery) { return CarOfLivery(livery) == carId; });
    Write(kCars, cars);
    Write(kLiveries, liveries);
    m_settings.Save();
}

bool CarUnlockOverrides::HasCarUnlockOverride(int32_t carId) const {
    const Owners owners = OwnersOf(carId);
    const bool isHis = owners.empty() || Contains(owners, m_player.User.PlayerId) || Contains(owners, kAnybody);
    return isHis && Contains(Read(kCars), carId);
}

std::optional<int32_t> CarUnlockOverrides::TryGetDefaultLiveryForCarUnlockOverride(int32_t carId) const {
    if (!HasCarUnlockOverride(carId)) return std::nullopt;
    const Ids liveries = Read(kLiveries);
    const auto* found = FindIn(liveries, carId, CarOfLivery);
    // found points into the local list, so the id is copied out before that goes away.
    return found ? std::optional(*found) : std::nullopt;
}

CarUnlockOverrides::Owners CarUnlockOverrides::OwnersOf(int32_t carId) const {
    Owners owners;
    const std::string text = m_settings.GetString(kOwners + std::to_string(carId));
    // Splitting an empty text gives no parts, and so no owners.
    for (const auto part : std::views::split(text, kSeparator)) owners.emplace_back(part.begin(), part.end());
    return owners;
}

void CarUnlockOverrides::SetOwners(int32_t carId, const Owners& owners) {
    std::string text;
    for (const std::string& owner : owners) text += (text.empty() ? "" : std::string(1, kSeparator)) + owner;
    m_settings.SetString(kOwners + std::to_string(carId), std::move(text));
}

// What isn't a number is passed over.
CarUnlockOverrides::Ids CarUnlockOverrides::Read(const char* key) const {
    Ids ids;
    const std::string text = m_settings.GetString(key);
    for (const auto part : std::views::split(text, kSeparator)) {
        int32_t id = 0;
        // Reading stops at the first character that isn't a digit, so 12x counts as 12. Empty
        // parts and numbers too large for 32 bits report an error and are skipped.
        if (std::from_chars(part.data(), part.data() + part.size(), id).ec == std::errc{}) ids.push_back(id);
    }
    return ids;
}

void CarUnlockOverrides::Write(const char* key, const Ids& ids) {
    std::string text;
    for (const int32_t id : ids) {
        // The separator goes only between ids, so 7 and 9 become 7#9, which Read takes apart
        // again.
        if (!text.empty()) text += kSeparator;
        text += std::to_string(id);
    }
    m_settings.SetString(key, std::move(text));
}

} // namespace torvane
