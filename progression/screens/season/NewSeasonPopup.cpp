/*
 * Fills the greeting with the current season's pictures and dates, but closes at once if SeasonEnd
 * holds no summary. Its confirm button asks for SeasonCarPopup to come first and then leaves this
 * popup.
 */
#include "progression/screens/season/NewSeasonPopup.h"

#include "core/content/Season.h"
#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/scene/ComponentClass.h"
#include "progression/rules/SeasonEnd.h"
#include "progression/rules/SeasonScore.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(NewSeasonPopup)

void NewSeasonPopup::Init() {
    // The clock has been put right: no season is over.
    if (!System<SeasonEnd>().HasSummary()) return System<PopupController>().ClosePopup();
    const Season& season = System<Season>();
    mainImage->picture = System<Resources>().Find<Picture>(season.headerPicture);
    newSeasonRewards->picture = System<Resources>().Find<Picture>(season.newSeasonPicture);
    // Dates that are equal or reversed name no span of days, so the badge is hidden then.
    dateBadge->Object().SetActive(season.endDate > season.startDate);
    // The end counts as the first day after the season, so one day comes off: an end on 1 June is
    // shown as 31 May.
    dateBadge->SetText(Format(System<Texts>().GetCulture(), "<sprite name=CHRONO> {0:M} - {1:M}", season.startDate,
                              season.endDate - std::chrono::days{1}));
    confirmButton->SetListener(*this, [this] { Confirm(); });
}

void NewSeasonPopup::Confirm() {
    // Sent without waiting for the answer, so a slow backend doesn't hold up the popup.
    if (System<UserService>().User.IsMainTutorialDone()) Forget(PostSeasonScore());
    System<PopupController>().AddPopupFirst("SeasonCarPopup");
    System<PopupController>().ExitPopup();
}

} // namespace torvane
