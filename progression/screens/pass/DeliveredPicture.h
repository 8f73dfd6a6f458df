#pragma once
#include "engine/ui/Image.h"

namespace torvane {

// Shows a picture of the content delivery by its file name, "RacePassRewards.png", once it is there. Until then, and
// where there is none, the image keeps what it shows.
void ShowDelivered(Image& image, std::string name);

} // namespace torvane
