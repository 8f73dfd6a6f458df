#pragma once
#include "core/kinds/LeagueType.h"
#include "engine/scene/Picture.h"

#include <memory>
#include <string>
#include <string_view>

namespace torvane {

// The pictures that go by a code or an id, each with a plain one for what has none.

// By the country's code, "gb".
std::shared_ptr<const Picture> FlagPicture(std::string_view country);
// As it stands on the card.
std::shared_ptr<const Picture> CardPicture(int id);
// A driver or a member of the staff, without background.
std::shared_ptr<const Picture> PersonPicture(int id);
// The same; none for who has no such picture.
std::shared_ptr<const Picture> CutOutPicture(int id);
// Of the packs that hold cards: "GOLD", "BLUEPRINT_GR_400".
std::shared_ptr<const Picture> BoosterPicture(std::string_view booster);
// What such a pack is called.
std::string BoosterName(std::string_view booster);
// A league's emblem, and the same as a small badge.
std::shared_ptr<const Picture> LeaguePicture(LeagueType league);
std::shared_ptr<const Picture> LeagueLogo(LeagueType league);
// A category of cars has the badge of the league that it belongs to.
std::shared_ptr<const Picture> CategoryBadge(int category);
// 0 for none.
std::shared_ptr<const Picture> DivisionPicture(int division);

} // namespace torvane
