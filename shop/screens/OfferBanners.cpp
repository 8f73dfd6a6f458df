/*
 * Decides whether the home's shop banners have something to offer, and fills in their pictures,
 * timers and buttons. IsAvailable asks the shop, account and activity services;
 * InitDisplayAndListeners looks the offer up again rather than keeping the answer. The livery,
 * car, starter and division banners therefore need IsAvailable to hold when they are filled, as
 * they use what they find without another check. A press opens a popup, leads to the shop or opens
 * the workshop.
 */
#include "shop/screens/OfferBanners.h"

#include "cards/items/DatabaseService.h"
#include "cards/items/ItemLevelingService.h"
#include "cards/rules/SignInRewards.h"
#include "core/kinds/LiveryId.h"
#include "engine/device/RemoteConfiguration.h"
#include "engine/scene/ComponentClass.h"
#include "garage/cars/CarResourcesLoader.h"
#include "garage/rules/GarageManager.h"
#include "garage/rules/LiverySale.h"
#include "player/account/AccountPopups.h"
#include "player/account/BackendAuthenticationService.h"
#include "player/cards/GarageMemory.h"
#include "player/time/ActivitiesService.h"
#include "shop/rules/OfferContents.h"
#include "shop/rules/OfferPopups.h"
#include "shop/rules/SeasonCars.h"
#include "shop/rules/ShopCatalogue.h"
#include "shop/rules/SpecialPacks.h"
#include "shop/screens/AdStreakPopup.h"
#include "shop/screens/ShopSpecialOffersSO.h"
#include "ui/common/Pictures.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/home/TopPanelController.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(SignInBanner)
COMPONENT(LiveryOfferBanner)
COMPONENT(CarOfferBanner)
COMPONENT(StarterPackBanner)
COMPONENT(DivisionPackBanner)
COMPONENT(VipSubscriptionBanner)
COMPONENT(DoubleXpBanner)
COMPONENT(AdStreakBanner)

namespace {

using Kind = SpecialPack::Kind;

bool IsVip() { return System<UserService>().User.IsVipSubscriptionActive(); }

void GoToShop(PackOffer pack) {
    // Without a top panel in the scene the press does nothing.
    if (auto* bar = FindSystem<TopPanelController>()) bar->GoToShop(pack);
}

} // namespace

bool SignInBanner::IsAvailable() const {
    return System<BackendAuthenticationService>().GetFavoriteAuthentication() == AuthenticationState::Device;
}

void SignInBanner::InitDisplayAndListeners() {
    offerImage->picture = System<SignInRewards>().IsPromised() ? BoosterPicture(SignInRewards::kBooster) : emblem;
    button->AddListener(*this, [] { System<PopupController>().Open(OnlineSignIn{}); });
}

// The featured livery is asked for last, once the feature is on and the catalogue is loaded.
bool LiveryOfferBanner::IsAvailable() const {
    // The shop's own offer replaces the usual discount: until it is known, neither can be promised.
    return System<RemoteConfiguration>().GetBool("Feature_Shop") && System<ShopCatalogue>().IsLoaded() &&
           GetFeaturedLivery();
}

void LiveryOfferBanner::InitDisplayAndListeners() {
    // Read without a check: with no featured livery there would be no value here.
    const int32_t livery = *GetFeaturedLivery();
    discount->SetKey("Generic.Discount", LiverySale(livery).discount);
    offerImage->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, livery);
    // The listener holds its own copy of the id, so a press leads to the livery in the picture,
    // even if another one is featured by then.
    button->AddListener(*this, [livery] {
        // The choice is stored before the tab is asked to open. Without a bottom panel it is still
        // stored, but no tab opens.
        System<GarageManager>().CarToShow = {CarOfLivery(livery), livery};
        if (auto* tabs = FindSystem<BottomPanelController>()) tabs->OnWorkshopClicked(false);
    });
}

bool CarOfferBanner::IsAvailable() const { return SeasonCars::Find() != nullptr; }

void CarOfferBanner::InitDisplayAndListeners() {
    // Find gives a null pointer when no car is on sale, so this line too relies on IsAvailable.
    const ShopItemData& offer = *SeasonCars::Find();
    timer->ShowEnd(offer.EndDate);
    offerImage->picture =
        CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, FindPayout(PayoutsOf(offer), "CAR"));
    System<ShopSpecialOffersSO>().Tint(*light, offer.IapItemId());
    button->AddListener(*this, [] { GoToShop(PackOffer::SPECIAL_OFFER); });
}

bool StarterPackBanner::IsAvailable() const { return FindStarterPack().has_value(); }

void StarterPackBanner::InitDisplayAndListeners() {
    timer->ShowEnd(FindStarterPack()->offer.EndDate);
    button->AddListener(*this, [] { System<PopupController>().Open("StarterPackPopup"); });
}

bool DivisionPackBanner::IsAvailable() const { return FindSpecialPack(Kind::Division).has_value(); }

void DivisionPackBanner::InitDisplayAndListeners() {
    timer->ShowEnd(FindSpecialPack(Kind::Division)->offer.EndDate);
    button->AddListener(*this, [] { GoToShop(PackOffer::DIVISION_PACK); });
}

bool VipSubscriptionBanner::IsAvailable() const { return !IsVip(); }

void VipSubscriptionBanner::InitDisplayAndListeners() {
    button->AddListener(*this, [] { System<PopupController>().Open(VipSubscription{}); });
}

bool DoubleXpBanner::IsAvailable() const { return System<ActivitiesService>().IsDoubleXpDay; }

void DoubleXpBanner::InitDisplayAndListeners() {
    // Membership is read at the press and not when the banner is filled, so somebody who has
    // subscribed in between gets the popup of the day instead of another offer to subscribe.
    button->AddListener(*this, [] {
        PopupController& popups = System<PopupController>();
        IsVip() ? popups.Open("DoubleXpDayPopup") : popups.Open(VipSubscription{});
    });
}

void AdStreakBanner::InitDisplayAndListeners() {
    const AdStreak& streak = System<AdStreak>();
    // One flag decides the whole look. When the streak is used up, the cover is shown, the picture
    // is hidden and the timer gets the start of the next streak; otherwise the picture is there
    // and the timer gets no end.
    const bool isWaiting = streak.IsAllTaken();
    idle->SetActive(isWaiting);
    offerImage->Object().SetActive(!isWaiting);
    // Lets the timer fill the banner anew, so that it can leave the waiting look. It is set before
    // ShowEnd, to be in place however soon the timer calls it.
    timer->Callback = [this] { Init(); };
    timer->ShowEnd(isWaiting ? std::optional(streak.NextAdStreakDateTime()) : std::nullopt);
    title->SetKey(isWaiting ? "AdStreak.AllRewardClaimed" : "AdStreak.Title");
    button->AddListener(*this,
                        [] { System<PopupController>().Open(AdStreakWanted{.isAskedFor = true, .watchesNow = true}); });
}

} // namespace torvane
