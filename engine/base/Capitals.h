#pragma once
#include <string>
#include <string_view>

namespace torvane {

// A text without mark-up in capital letters, as that language writes them.
std::string ToCapitals(std::string_view languageCode, std::string_view text);

} // namespace torvane
