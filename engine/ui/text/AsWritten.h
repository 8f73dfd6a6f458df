#pragma once
#include <string>
#include <string_view>

namespace torvane {

// For a name that somebody has chosen and that goes into a sentence: what looks like mark-up in it is shown as it was
// written. A label that shows the name alone has isRichText="false" instead.
std::string AsWritten(std::string_view name);

} // namespace torvane
