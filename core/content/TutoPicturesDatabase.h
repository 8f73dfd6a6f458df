#pragma once
#include "engine/base/Json.h"

#include <memory>
#include <string>
#include <vector>

namespace torvane {

// The faces of the opponents whom the tutorial sends into its races, in that order.
struct TutoPicturesDatabase {
    static constexpr const char* kEndings[] = {".json"};
    static std::shared_ptr<const TutoPicturesDatabase> Read(const std::string&, const std::string& bytes) {
        return std::make_shared<const TutoPicturesDatabase>(ParseJson<TutoPicturesDatabase>(bytes));
    }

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
