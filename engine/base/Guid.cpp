#include "engine/base/Guid.h"

#include <cstdint>
#include <random>

namespace torvane {

std::string NewGuid() {
    // Not the processor's own source: programs that run beside each other wait for it.
    static std::random_device device("/dev/urandom");
    constexpr char kDigits[] = "0123456789abcdef";
    std::string id;
    for (int i = 0; i < 16; ++i) {
        uint32_t byte = device() & 0xFF;
        // The version, 4, and the variant.
        if (i == 6) byte = 0x40 | (byte & 0x0F);
        if (i == 8) byte = 0x80 | (byte & 0x3F);
        if (i == 4 || i == 6 || i == 8 || i == 10) id += '-';
        id += {kDigits[byte >> 4], kDigits[byte & 15]};
    }
    return id;
}

} // namespace torvane
