#pragma once
#include <string>
#include <string_view>

namespace torvane {

// What a language calls a country, by its code of two letters; the code itself where there is none.
std::string CountryName(std::string_view languageCode, std::string_view countryCode);

} // namespace torvane
