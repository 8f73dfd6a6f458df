#pragma once
#include "engine/ui/text/RichText.h"

namespace torvane {

// Each font also comes without small letters: what is written in "TitleCapitals" looks like "Title" and stands in
// capitals, whatever the text has.
namespace CapitalFont {

bool Is(std::string_view font);
// The name of the font that has its letters.
std::string_view Base(std::string_view font);
// As that language writes capitals.
void Apply(RichText& text, std::string_view languageCode);

} // namespace CapitalFont

} // namespace torvane
