#pragma once
#include <string>
#include <vector>

namespace torvane {

// The bytes of a Japanese text before which a new line may begin: where a phrase is over, and never between a bracket
// or a comma and its word. In order, and valid until the next call.
const std::vector<size_t>& PhraseEnds(const std::string& text);

} // namespace torvane
