#pragma once
#include <string>
#include <string_view>

namespace torvane {

// Of names and codes: only the letters A to Z change. Texts for the player follow the rules of his language.
std::string ToUpperCase(std::string_view text);
std::string ToLowerCase(std::string_view text);
bool EqualsIgnoringCase(std::string_view one, std::string_view other);

} // namespace torvane
