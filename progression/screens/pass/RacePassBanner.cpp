/*
 * Fills the home banner that sells the season's race pass and leads to the sale on a click.
 */
#include "progression/screens/pass/RacePassBanner.h"

#include "core/content/Season.h"
#include "engine/scene/ComponentClass.h"
#include "progression/screens/pass/DeliveredPicture.h"
#include "progression/screens/pass/PassOffers.h"

namespace torvane {

COMPONENT(RacePassBanner, "Rectangle")

bool RacePassBanner::IsAvailable() const { return System<RacePass>().IsOnOffer(); }

void RacePassBanner::InitDisplayAndListeners() {
    const Season& season = System<Season>();
    offerImage->picture = System<Resources>().Find<Picture>(season.racePassRewardPicture);
    // Comes after the season's own picture is set, so that one stands until the delivered one
    // arrives, or stays if none does.
    ShowDelivered(*offerImage, "RacePassBanner.png");
    timer->SetEndDate(season.endDate);
    button->SetListener(*this, [] { OfferRacePass(); });
}

} // namespace torvane
