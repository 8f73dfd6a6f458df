/*
 * Fills the popup about a building's progress and decides where its button leads. The first free
 * slot that BuildingBadges reports settles both the text and the way: with a slot, the button
 * starts a visit that is to fill it; without one, it opens the shop at the building's booster.
 */
#include "hq/screens/place/BuildingProgressionPopup.h"

#include "core/config/Configuration.h"
#include "engine/base/EnumNames.h"
#include "engine/base/FindIn.h"
#include "engine/scene/ComponentClass.h"
#include "hq/rules/BuildingBadges.h"
#include "hq/screens/BuildingLook.h"
#include "hq/screens/place/BuildingVisit.h"
#include "shop/rules/ShopCatalogue.h"
#include "ui/common/home/TopPanelController.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(BuildingProgressionPopup)

namespace {

// The shop's cards for that building. Those of buildings that the player lacks aren't sold.
void GoToBoosterOf(BuildingType building) {
    auto* bar = FindSystem<TopPanelController>();
    if (!bar) return;
    const std::vector<ShopItemData>& offers = System<ShopCatalogue>().Stock().shopItems;
    // For FACTORY it looks for the BoosterId "THEMATIC_FACTORY". Without such an offer the shop
    // still opens, with an empty item id.
    const auto* offer = FindIn(offers, "THEMATIC_" + std::string(EnumName(building)), &ShopItemData::BoosterId);
    bar->GoToShop(PackOffer::THEMATIC_BOOSTER, offer ? offer->ItemId : "");
}

} // namespace

void BuildingProgressionPopup::Show(const BuildingProgression& news) {
    const DepartmentSlots::Slots toFill = BuildingBadges::Of(news.building).slotsToFill;
    const DepartmentSlot* slot = toFill.empty() ? nullptr : toFill.front();
    title->SetText(BuildingLook::Name(news.building));
    mainText->SetKey(slot ? "BuildingProgressionPopup.CardFits" : "BuildingProgressionPopup.Description",
                     BuildingLook::Name(news.building));
    mainImage->picture = BuildingLook::Header(news.building);
    building->picture = BuildingLook::Model(news.building);
    gauge->fillAmount = news.progress;
    gauge->color = gaugeText->color = Configuration::GetBuildingColors(news.building).front();
    // The cast cuts off: 0.999 reads 99, so that 100 doesn't appear before the gauge is full.
    gaugeText->SetKey("Generic.Percent", static_cast<int>(news.progress * 100));
    confirmButtonText->SetKey(slot ? "BuildingProgressionPopup.ToSlot" : "DiscountPopup.ToShop");
    // The building is copied because the news needn't live until the tap. The slot stays a
    // pointer, so what it points to must outlast the popup.
    confirmButton->SetListener(*this, [building = news.building, slot] {
        System<PopupController>().ExitPopup();
        if (!slot) return GoToBoosterOf(building);
        if (auto* visit = FindSystem<BuildingVisit>()) visit->EnterToFill(*slot);
    });
}

} // namespace torvane
