#pragma once
#include "engine/scene/Picture.h"

#include <memory>
#include <string_view>

namespace torvane::SpritePackerService {

// The pictures of cards, packs and money by their names, in whichever folder of "Inventory" they lie: "1014",
// "3000_trans", "Cash_small". None when there is no such picture.
std::shared_ptr<const Picture> GetSprite(std::string_view name);

} // namespace torvane::SpritePackerService
