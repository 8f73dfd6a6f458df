/*
 * Picks the season's picture path by category once at the start and puts the loaded picture into
 * the Image on the same object.
 */
#include "ui/common/widgets/SeasonImageWidget.h"

#include "core/content/Season.h"
#include "engine/scene/ComponentClass.h"
#include "player/time/ActivitiesService.h"

namespace torvane {

COMPONENT(SeasonImageWidget, "Image")

namespace {

// By category. The large badge has none.
constexpr std::array<std::string SeasonPictures::*, 8> kPictures{
    &SeasonPictures::logoPicture,           &SeasonPictures::headerPicture,
    &SeasonPictures::neckBadgePicture,      nullptr,
    &SeasonPictures::loadingPicture,        &SeasonPictures::winnerPicture,
    &SeasonPictures::racePassButtonPicture, &SeasonPictures::shopRacePassPicture};

} // namespace

void SeasonImageWidget::OnStarted() {
    auto& image = *Object().Get<Image>();
    // The table follows the order of SeasonImageCategory, so a new category needs its entry at the
    // same index. BigBadge is 3 and finds nullptr there.
    const auto kind = kPictures.at(static_cast<size_t>(category));
    const std::string path = kind ? System<Season>().*kind : "";
    // A category without a member and a season without a path both end here as no picture.
    image.picture = path.empty() ? nullptr : System<Resources>().Find<Picture>(path);
    image.color = image.picture ? Color{1, 1, 1, 1} : Color{0, 0, 0, 0};
    if (seasonName) seasonName->SetText(System<ActivitiesService>().CurrentSeasonData.LocalizedName());
}

} // namespace torvane
