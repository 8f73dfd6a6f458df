/*
 * Announces the season after the current one, with its description, its pictures and the days left
 * until it starts. The description decides: if it is empty, the popup logs a warning and closes
 * before it has filled anything.
 */
#include "progression/screens/season/SeasonComingSoonPopup.h"

#include "core/content/Season.h"
#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "engine/scene/ComponentClass.h"
#include "progression/rules/SeasonNews.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(SeasonComingSoonPopup)

void SeasonComingSoonPopup::Init() {
    const SeasonNews& news = System<SeasonNews>();
    const std::string description = news.NextDescription();
    if (description.empty()) {
        Log::Warning("Nothing has been written about the next season");
        return System<PopupController>().ClosePopup();
    }
    const Season& season = System<Season>();
    // The next season is taken to be the one with the following number: during season 12 these are
    // the pictures of 13.
    const SeasonPictures next = SeasonPictures::Of(season.id + 1);
    const Texts& texts = System<Texts>();
    // The month comes from the end of the current season, so an end on 1 June announces June.
    title->SetText(texts.Get("Season.ComingSoon", Format(texts.GetCulture(), "{0:MMMM}", season.endDate)));
    mainText->SetText(description);
    mainImage->picture = System<Resources>().Find<Picture>(next.headerPicture);
    rewardsImage->picture = System<Resources>().Find<Picture>(next.newSeasonPicture);
    dateBadge->SetText("<sprite name=CHRONO> " + texts.Get("Season.StartInDays", news.DaysLeft()));
}

} // namespace torvane
