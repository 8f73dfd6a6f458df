/*
 * Asks ICU for the display name of a locale that has a country but no language, so FR in German is
 * Frankreich.
 */
#include "engine/base/CountryName.h"

#include <unicode/locid.h>
#include <unicode/unistr.h>

namespace torvane {

std::string CountryName(std::string_view languageCode, std::string_view countryCode) {
    const icu::Locale language(std::string(languageCode).c_str());
    icu::UnicodeString name;
    icu::Locale("", std::string(countryCode).c_str()).getDisplayCountry(language, name);
    std::string result;
    return name.toUTF8String(result);
}

} // namespace torvane
