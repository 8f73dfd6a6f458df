#pragma once
#include <string>

namespace torvane::Realm {

// The projects of the backend, each with accounts and content of its own.
inline constexpr const char* kProduction = "torvane";
// Where the staff tries out what is to come.
inline constexpr const char* kStaging = "torvane-staging";
inline constexpr const char* kDevelopment = "torvane-development";

// Stands behind the version, so that pictures of a fault tell where it happened. None says as much as production.
std::string Mark(const std::string& project);

} // namespace torvane::Realm
