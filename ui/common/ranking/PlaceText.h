#pragma once
#include "engine/ui/Label.h"

namespace torvane {

// "1st" to "20th" in the player's language, the number alone above that, and "-" for no place.
void ShowPlace(Label& label, int32_t rank);
// "1ST PLACE" to "20TH PLACE", then "PLACE 21", once a ranking has ended. Nothing for no place.
void ShowFinalPlace(Label& label, int32_t rank);

} // namespace torvane
