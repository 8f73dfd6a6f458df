#include "engine/base/Capitals.h"

#include <unicode/locid.h>
#include <unicode/unistr.h>

namespace torvane {

std::string ToCapitals(std::string_view languageCode, std::string_view text) {
    const icu::StringPiece bytes(text.data(), static_cast<int32_t>(text.size()));
    std::string capitals;
    icu::UnicodeString::fromUTF8(bytes).toUpper(icu::Locale(std::string(languageCode).c_str())).toUTF8String(capitals);
    return capitals;
}

} // namespace torvane
