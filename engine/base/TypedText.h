#pragma once
#include <string>
#include <string_view>

namespace torvane {

// What somebody has typed, without the blanks around it and without characters there that can't be seen. Empty when
// nothing of it can be seen.
std::string TrimTyped(std::string_view text);

} // namespace torvane
