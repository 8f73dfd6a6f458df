/*
 * Fills popups that are opened without an offer and find their own: one sells a special pack, the
 * other announces a discount. Each Init closes the popup if there is nothing to show, otherwise it
 * sets the timer and the button and notes the date under the name of the popup's object. Packs
 * note it under a shared name too, which FindPack reads to keep division packs at a distance.
 */
#include "ui/popups/offers/ShopPackPopup.h"

#include "analytics/AnalyticsService.h"
#include "core/locale/LeagueName.h"
#include "engine/scene/ComponentClass.h"
#include "player/progress/LeagueUpService.h"
#include "player/time/TimeService.h"
#include "shop/rules/OfferContents.h"
#include "shop/rules/ShopCatalogue.h"
#include "ui/common/Pictures.h"
#include "ui/common/home/TopPanelController.h"
#include "ui/common/popups/CloseAtEnd.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/popups/PopupScheduler.h"
#include "ui/popups/offers/OfferConfirm.h"

namespace torvane {

COMPONENT(ShopPackPopup)
COMPONENT(DiscountPopup)

namespace {

// Also under the name of all packs: these don't follow each other at once.
constexpr const char* kAnyPack = "ShopPackPopup";
constexpr std::chrono::hours kPause{1};

// The key is the object's name and not the class, so popups of one class keep separate dates when
// their objects have different names.
void NoteShown(const PopupInfo& popup) { System<PopupScheduler>().SetPopupDate(popup.Object().Name()); }

} // namespace

std::optional<SpecialPack> ShopPackPopup::FindPack() const {
    const DateTime now = Now();
    const DateTime last = System<PopupScheduler>().GetPopupDate(kAnyPack);
    // Only division packs wait. If a pack was shown at 10:20, none is found at 11:19, but at 11:20
    // the pause is over. A noted date later than now holds nothing back.
    if (pack == SpecialPack::Kind::Division && last <= now && now < last + kPause) return std::nullopt;
    return pack == SpecialPack::Kind::Starter ? FindStarterPack() : FindSpecialPack(pack);
}

void ShopPackPopup::Init() {
    const std::optional<SpecialPack> found = FindPack();
    if (!found) return System<PopupController>().ClosePopup();
    const ShopItemData& offer = found->offer;
    const LeagueType league = System<LeagueUpService>().PlayerLeague();
    // A league pack is named after the player's league, the others after the id of their offer.
    title->SetText(pack == SpecialPack::Kind::League ? LeagueName(league) : PackTitle(offer.ItemId));
    if (leagueImage) leagueImage->picture = LeagueLogo(league);
    CloseAtEnd(*timer, offer.EndDate);
    // The contents are shown by a PackContents component, which has to sit on the same object as
    // this popup.
    Object().Get<PackContents>()->Show(PayoutsOf(offer));
    BindPurchase(*this, offer);
    // Written only after FindPack has read it, or a division pack would be held back by its own
    // showing.
    System<PopupScheduler>().SetPopupDate(kAnyPack);
    NoteShown(*this);
    if (pack == SpecialPack::Kind::Starter) {
        System<AnalyticsService>().RecordFirstTime("FirstTime_StarterPack", "tuto_starterpack_popup");
    }
}

void DiscountPopup::Init() {
    const ShopCatalogue& catalogue = System<ShopCatalogue>();
    const bool isForBoosters = offers == OfferType::BOOSTER;
    // Boosters have a discount value of their own; other types are looked up by type.
    const int32_t percent = isForBoosters ? catalogue.GetBlueprintBoosterDiscountValue() : catalogue.DiscountOf(offers);
    // A discount of 0 percent or less is not worth a popup.
    if (percent < 1) return System<PopupController>().ClosePopup();
    discount->SetKey("Generic.Discount", percent);
    if (subtitle) subtitle->SetKey("Generic.DiscountTitle", percent);
    CloseAtEnd(*timer, System<TimeService>().NextDailyReset);
    // Money is never further away than its sign at the top.
    confirmButton->SetListener(*this, [isForBoosters] {
        System<PopupController>().ClosePopup();
        // Only boosters lead on to the shop; for other discounts the button just closes the popup.
        if (isForBoosters) System<TopPanelController>().GoToShop(PackOffer::BLUEPRINT_BOOSTER);
    });
    NoteShown(*this);
}

} // namespace torvane
