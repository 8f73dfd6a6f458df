#pragma once
#include <string>
#include <string_view>

namespace torvane {

// The text as a web address may hold it.
std::string EscapeForAddress(std::string_view text);

} // namespace torvane
