/*
 * Chooses the pictures of a season: a record from the table Data/Seasons supplies them, then two
 * of the paths are looked up among the files and put over it.
 */
#include "core/content/SeasonPictures.h"

#include "engine/scene/Picture.h"
#include "engine/scene/Resources.h"

#include <algorithm>

namespace torvane {
namespace {

// For seasons without pictures of their own.
constexpr int32_t kAnySeason = -1;

struct SeasonRecord {
    // For those who write them.
    std::string name;
    int32_t season = kAnySeason;
    SeasonPictures pictures;
    MEMBERS(name, season, pictures)
};

struct SeasonTable {
    std::vector<SeasonRecord> seasons;
    MEMBERS(seasons)
};

std::string FindFor(int32_t season, const std::string& kind) {
    // A season without a file of its own takes that of the season before; with neither, the path
    // is empty.
    for (const int32_t each : {season, season - 1}) {
        std::string path = "Pictures/Seasons/" + kind + std::to_string(each);
        if (System<Resources>().ReadFile<Picture>(path)) return path;
    }
    return {};
}

} // namespace

SeasonPictures SeasonPictures::Of(int32_t season) {
    const std::vector<SeasonRecord>& records = System<Resources>().Load<SeasonTable>("Data/Seasons")->seasons;
    const auto isOfMonth = [season](const SeasonRecord& other) {
        // Season 14 matches a record for 2, as -12 % 12 is 0. Without the first condition season
        // 11 would match kAnySeason, since -1 - 11 is -12.
        return other.season != kAnySeason && (other.season - season) % 12 == 0;
    };
    auto record = std::ranges::find(records, season, &SeasonRecord::season);
    if (record == records.end()) record = std::ranges::find_if(records, isOfMonth);
    if (record == records.end()) record = std::ranges::find(records, kAnySeason, &SeasonRecord::season);
    SeasonPictures pictures = record == records.end() ? SeasonPictures() : record->pictures;
    // Replaces what the record holds in these two fields, even when the path found is empty.
    pictures.shopHeaderPicture = FindFor(season, "ShopHeaders/Season_");
    pictures.backgroundPicture = FindFor(season, "SeasonBackground_");
    return pictures;
}

} // namespace torvane
