#pragma once
#include "engine/ui/Image.h"

namespace torvane {

// Shows a team's face: its own picture once that has come, by the id that it has of it, and until then the one that the
// player has just seen of it, or else that of its kind.
void ShowTeamPicture(Image& avatar, bool isVip, const std::string& pictureId,
                     std::shared_ptr<const Picture> seen = nullptr);

} // namespace torvane
