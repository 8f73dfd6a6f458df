#pragma once
#include "engine/scene/Picture.h"

#include <memory>
#include <string_view>

namespace torvane {

// The pictures that go by a code or an id, each with a plain one for what has none.

// By the country's code, "gb".
std::shared_ptr<const Picture> FlagPicture(std::string_view country);
// As it stands on the card.
std::shared_ptr<const Picture> CardPicture(int id);
// A driver or a member of the staff, without background.
std::shared_ptr<const Picture> PersonPicture(int id);

} // namespace torvane
