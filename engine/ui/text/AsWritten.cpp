/*
 * Swaps each opening angle bracket for a tag that stands for it; all other bytes pass unchanged.
 */
#include "engine/ui/text/AsWritten.h"

namespace torvane {

std::string AsWritten(std::string_view name) {
    std::string text;
    for (const char c : name) c == '<' ? text += "<lt>" : text += c;
    return text;
}

} // namespace torvane
