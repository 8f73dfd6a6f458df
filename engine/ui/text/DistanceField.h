#pragma once
#include "engine/ui/text/FontFace.h"

namespace torvane {

// For each pixel how far it lies from the shape's outline: 128 on it, more inside, 0 and 255 at `spread` pixels from
// it. The picture grows by the spread on every side. FreeType has such a renderer too, but takes milliseconds for a
// letter.
FontFace::Bitmap ToDistanceField(const FontFace::Bitmap& shape, int spread);

} // namespace torvane
