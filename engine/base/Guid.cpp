/*
 * Turns 16 bytes of system entropy into a version 4 UUID in lower-case hex.
 */
#include "engine/base/Guid.h"

#include <array>
#include <cstdint>
#include <stdexcept>
#include <unistd.h>

namespace torvane {

std::string NewGuid() {
    std::array<uint8_t, 16> bytes;
    if (getentropy(bytes.data(), bytes.size()) != 0) throw std::runtime_error("The system has no chance to give");
    // The version, 4, and the variant.
    bytes[6] = 0x40 | (bytes[6] & 0x0F);
    // Only the top two bits are fixed, so the 17th digit is 8, 9, a or b.
    bytes[8] = 0x80 | (bytes[8] & 0x3F);
    constexpr char kDigits[] = "0123456789abcdef";
    std::string id;
    for (size_t i = 0; i < bytes.size(); ++i) {
        // Gives groups of 8, 4, 4, 4 and 12 digits.
        if (i == 4 || i == 6 || i == 8 || i == 10) id += '-';
        id += {kDigits[bytes[i] >> 4], kDigits[bytes[i] & 15]};
    }
    return id;
}

} // namespace torvane
