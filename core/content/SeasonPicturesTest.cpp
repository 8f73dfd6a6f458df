/*
 * Checks that a season takes its pictures from the first entry with its number, or else from the
 * entry for season -1, and that its shop header may be the one of the season before. The files
 * come from a map in memory.
 */
#include "core/content/SeasonPictures.h"
#include "engine/scene/Resources.h"
#include "engine/scene/World.h"

#include <gtest/gtest.h>

namespace torvane {
namespace {

TEST(SeasonPictures, AreThoseOfTheSeasonOrOfAllOthers) {
    World world;
    const std::map<std::string, std::string> files{
        {"Data/Seasons", R"({"seasons": [{"season": 4, "pictures": {"logoPicture": "Four"}},
                                         {"season": 4, "pictures": {"logoPicture": "Again"}},
                                         {"season": -1, "pictures": {"logoPicture": "Any"}}]})"},
        {"Pictures/Seasons/ShopHeaders/Season_4", "x"}};
    System<Resources>().SetSource({.read = [&](const std::string& path, auto) -> std::optional<std::string> {
        const auto file = files.find(path);
        return file == files.end() ? std::nullopt : std::optional(file->second);
    }});
    const std::string fourth = "Pictures/Seasons/ShopHeaders/Season_4";
    // Season 5 has neither an entry nor a header, so it gets "Any" and the header of 4. For 6 that
    // header is two seasons old, and the path stays empty.
    for (const auto& [season, logo, shopHeader] :
         {std::tuple(4, "Four", fourth), {5, "Any", fourth}, {6, "Any", std::string()}}) {
        const SeasonPictures pictures = SeasonPictures::Of(season);
        EXPECT_EQ(pictures.logoPicture, logo) << season;
        EXPECT_EQ(pictures.shopHeaderPicture, shopHeader) << season;
    }
}

} // namespace
} // namespace torvane
