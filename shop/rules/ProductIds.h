#pragma once
#include <string>
#include <string_view>

namespace torvane {

// The products of the store that the game knows by name. A discounted one has "discount" and the percentage behind it.
namespace ProductIds {

inline constexpr std::string_view kPrefix = "com.vxm.torvane";
inline constexpr const char* kStarterPack = "com.vxm.torvane.starterpack";
inline constexpr const char* kRacePass = "com.vxm.torvane.racepass2";
inline constexpr const char* kRacePassSubscription = "com.vxm.torvane.racepasssubs1";
inline constexpr const char* kVipWeekly = "com.vxm.torvane.vipsubscriptionweekly";
inline constexpr const char* kVipMonthly = "com.vxm.torvane.vipsubscriptionmonthly2";
// The blueprints that a car still lacks. For few of them their number stands behind it.
inline constexpr const char* kMissingBlueprints = "com.vxm.torvane.missingblueprints";
inline constexpr const char* kPremiumWheelSpin = "com.vxm.torvane.premiumwheelspin";
inline constexpr const char* kTradeTokens = "com.vxm.torvane.tradingbptokenpack1";

std::string WithoutDiscount(std::string_view id);
// "l2pack", of the whole league.
bool IsLeaguePack(std::string_view id);
// "l2d3pack", of one of its divisions.
bool IsDivisionPack(std::string_view id);

} // namespace ProductIds

} // namespace torvane
