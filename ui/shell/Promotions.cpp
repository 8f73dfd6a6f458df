/*
 * Chooses which offers the player sees at home and queues them with the boot popups; it opens none
 * itself. After a race, a counter decides whether it is time for an offer, and then the first one
 * that is due wins. Discounts take their own way: they wait for the shop and the calendar, and are
 * queued at most on one arrival a day.
 */
#include "ui/shell/Promotions.h"

#include "backend/client/BackendContentService.h"
#include "backend/client/content/DiscountCalendarContent.h"
#include "cards/rules/SignInRewards.h"
#include "core/time/GameClock.h"
#include "engine/base/FindIn.h"
#include "engine/base/Format.h"
#include "engine/platform/Settings.h"
#include "garage/rules/LiverySale.h"
#include "player/account/AccountPopups.h"
#include "player/account/BackendAuthenticationService.h"
#include "player/progress/RacePass.h"
#include "shop/purchases/OfferSales.h"
#include "shop/rules/AdStreak.h"
#include "shop/rules/ShopCatalogue.h"
#include "shop/rules/SpecialPacks.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

using enum PopupPriority;

void Promotions::OfferAfterRace(bool isNewSeason) {
    if (m_scheduler.areOffersSilent) return;
    // Were Step 3 and the counter 0, the first call would offer, the next two only count, and the
    // fourth offer again. Silent calls don't count.
    if (m_scheduler.cooldown % PopupScheduler::Step == 0) {
        m_scheduler.cooldown = 0;
        OfferOne(isNewSeason);
    }
    ++m_scheduler.cooldown;
}

void Promotions::OfferOne(bool isNewSeason) {
    // Tells whether the popup was queued, so that the caller can stop. An offer without a layout,
    // or shown today already, lets the next one have its turn.
    const auto offer = [this](bool isOnOffer, const char* layout) {
        const bool isDue = isOnOffer && PopupController::HasLayout(layout) && !m_scheduler.WasShownToday(layout);
        if (isDue) m_boot.AddPopupToBoot(layout, P2);
        return isDue;
    };
    if (offer(FindStarterPack().has_value(), "StarterPackPopup")) return;
    if (offer(System<RacePass>().IsOnOffer(), "RacePassPopup")) return;
    if (offer(FindSpecialPack(SpecialPack::Kind::League).has_value(), "LeaguePackPopup")) return;
    // A new season ends the search: the offers below are not looked at. The reward for signing in
    // is only for players known by their device alone.
    if (isNewSeason) {
        const auto signIn = System<BackendAuthenticationService>().GetFavoriteAuthentication();
        const bool hasReward = System<SignInRewards>().IsPromised();
        if (signIn == AuthenticationState::Device && hasReward) m_boot.AddPopupToBoot(SignIn::kLayout, P2);
        return m_boot.AddPopupToBoot("BatterySavingPopup", P3);
    }
    // Taking the flag uses it up, and the turn is spent even if today has no discount.
    if (std::exchange(m_scheduler.discountDisplay, false)) return Forget(OfferDiscounts());
    if (offer(System<AdStreak>().IsStreakAvailable(), "AdStreakPopup")) return;
    const std::vector<ShopItemData>& offers = System<ShopCatalogue>().Stock().timedOffers;
    const bool hasCar = std::ranges::any_of(
        offers, [](const ShopItemData& each) { return each.Offer == OfferType::CAROFFER && OfferSales::CanBuy(each); });
    // The last in the order, so its answer isn't needed.
    offer(hasCar, "CarPurchasePopup");
}

Task<> Promotions::OfferDiscounts() {
    constexpr const char* kLastDay = "DiscountShown";
    // Without the shop's offers of today, a popup about what costs less there would close unseen.
    co_await Until([] { return System<ShopCatalogue>().HasTodaysOffers(); });
    const auto calendar = co_await System<BackendContentService>().GetContents<DiscountCalendarContent>(
        DiscountCalendarContent::kContentType);
    const auto* day = FindIn(calendar, std::optional(Today()), &DiscountCalendarContent::Day);
    Settings& settings = System<Settings>();
    const std::optional<DateTime> last = ParseDate(settings.GetString(kLastDay));
    if (!day || (last && DateOf(*last) == Today())) co_return;
    // Those of liveries come with each load of the player, so a game that is open over midnight has none yet.
    const int32_t liveries = day->Liveries.empty() || !GetFeaturedLivery() ? 0 : day->Liveries.front().DiscountValue;
    // Must keep the order of kDiscounts, as both are read with the same index.
    const std::array<int32_t, kDiscounts.size()> percents{day->DiscountCreditValue, day->DiscountCashValues, liveries};
    for (size_t i = 0; i < percents.size(); ++i) {
        if (percents[i] == 0 || !PopupController::HasLayout(kDiscounts[i])) continue;
        m_boot.AddPopupToBoot(kDiscounts[i], P1);
        // Written only once a popup is queued, so a day on which none fitted can be tried again.
        settings.SetString(kLastDay, ToText(DateTime(Today())));
    }
}

} // namespace torvane
