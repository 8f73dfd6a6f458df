#pragma once
#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>

namespace torvane {

// The character that begins at `at`, which moves behind it. Broken text gives some character, never an error.
uint32_t DecodeUtf8(std::string_view text, size_t& at);
// Of the character that begins at `at`, in bytes; 0 where the text is broken.
size_t ValidUtf8Length(std::string_view text, size_t at);
// Stands in the place of what is broken.
inline constexpr uint32_t kReplacement = 0xFFFD;
void AppendUtf8(std::string& text, uint32_t character);
// How many characters it has.
size_t CountUtf8(std::string_view text);
// Where the character before `at` begins.
size_t PreviousUtf8(std::string_view text, size_t at);

} // namespace torvane
