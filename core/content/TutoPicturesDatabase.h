#pragma once
#include "engine/base/Members.h"

#include <string>
#include <vector>

namespace torvane {

// The faces of the opponents whom the tutorial sends into its races, in that order.
struct TutoPicturesDatabase {
    struct TutoPicture {
        std::string playerId;
        // The resource path of a picture.
        std::string playerImage;
        MEMBERS(playerId, playerImage)
    };
    std::vector<TutoPicture> tutoPictures;
    MEMBERS(tutoPictures)
};

} // namespace torvane
