/*
 * Describes a league by its milestone: badge, name and points, what it unlocks, and pictures of
 * cars from its category. Nothing is kept between calls but what the labels and images show.
 */
#include "progression/screens/tracks/ClosedLeague.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/scene/ComponentClass.h"
#include "garage/cars/CarResourcesLoader.h"
#include "progression/screens/tracks/LeagueCards.h"
#include "progression/screens/tracks/MilestoneLook.h"

namespace torvane {

COMPONENT(ClosedLeague)

void ClosedLeague::Show(const NewLeagueMilestonesContent& entry) {
    const GiftLook league = LookOfLeague(entry.leagueType);
    badge->picture = league.picture;
    title->SetKey("LeagueName.All", league.name);
    points->SetText("<sprite name=CUPS> " + LocalizationHelpers::GetNumberFormated(int64_t{entry.pointsValue}));
    // A league may unlock several categories, but only the first is named and pictured; without
    // any, 0 is used.
    const int32_t category = entry.unlocks.carCategories.empty() ? 0 : entry.unlocks.carCategories.front();
    const size_t cardCount = CardsOf(entry).size();
    const std::string categoryName = LocalizationHelpers::GetGRCategoryText(category);
    // Without tracks another text is chosen, one that takes no number of tracks, so that it
    // needn't speak of 0.
    if (entry.unlocks.tracks.empty()) {
        brings->SetKey("Progression.LeagueBringsCars", categoryName, cardCount);
    } else {
        brings->SetKey("Progression.LeagueBrings", categoryName, entry.unlocks.tracks.size(), cardCount);
    }
    // Moves on only when a car fits, so the pictures fill without gaps in the order of the
    // database. With three pictures and five cars that fit, the first three are shown and the
    // search ends.
    size_t shown = 0;
    for (const auto& car : System<DatabaseService>().GetAllActiveItemsByType(InventoryItem::CAR)) {
        if (shown == cars.size()) break;
        if (car->GTcategory() != category) continue;
        cars[shown++]->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, car->Id());
    }
}

} // namespace torvane
