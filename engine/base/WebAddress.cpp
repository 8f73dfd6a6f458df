/*
 * Keeps letters, digits and four marks as they are, and writes every other byte as a percent sign
 * with two hexadecimal digits.
 */
#include "engine/base/WebAddress.h"

#include <cstdint>

namespace torvane {

std::string EscapeForAddress(std::string_view text) {
    constexpr std::string_view kPlain = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789-._~";
    constexpr char kDigits[] = "0123456789ABCDEF";
    std::string escaped;
    for (const char c : text) {
        if (kPlain.find(c) != std::string_view::npos) {
            escaped += c;
        } else {
            // A char may be negative, which would break the index. "@" is 0x40 and becomes %40.
            const auto byte = static_cast<uint8_t>(c);
            escaped += {'%', kDigits[byte >> 4], kDigits[byte & 15]};
        }
    }
    return escaped;
}

} // namespace torvane
