#include "ui/shell/Promotions.h"

#include "backend/client/BackendContentService.h"
#include "backend/client/content/DiscountCalendarContent.h"
#include "core/time/GameClock.h"
#include "engine/base/Format.h"
#include "engine/platform/Settings.h"
#include "player/account/BackendAuthenticationService.h"
#include "player/progress/LeagueMilestones.h"
#include "player/progress/LevelMilestones.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

using enum PopupPriority;

void Promotions::OfferAfterRace(bool isNewSeason) {
    if (m_scheduler.cooldown % PopupScheduler::Step == 0) {
        m_scheduler.cooldown = 0;
        OfferOne(isNewSeason);
    }
    ++m_scheduler.cooldown;
}

void Promotions::OfferOne(bool isNewSeason) {
    if (!m_user.HasPurchasedStarterPack && IsDue("StarterPackPopup") && IsStarterPackOnOffer()) {
        return m_boot.AddPopupToBoot("StarterPackPopup", P2);
    }
    if (!m_user.IsRacePassActive() && IsDue("RacePassPopup")) return m_boot.AddPopupToBoot("RacePassPopup", P2);
    if (!m_user.HasPurchasedLeaguePack && IsDue("LeaguePackPopup")) {
        const bool isOnOffer = System<LeagueMilestones>().GetLastMilestoneWithLeaguePackOffer();
        if (isOnOffer) m_boot.AddPopupToBoot("LeaguePackPopup", P2);
        return;
    }
    if (isNewSeason) {
        const auto signIn = System<BackendAuthenticationService>().GetFavoriteAuthentication();
        if (signIn == AuthenticationState::Device) m_boot.AddPopupToBoot("SignInPopup", P2);
        return m_boot.AddPopupToBoot("BatterySavingPopup", P3);
    }
    if (std::exchange(m_scheduler.discountDisplay, false)) Forget(OfferDiscounts());
}

bool Promotions::IsDue(const char* layout) const {
    return PopupController::HasLayout(layout) && !m_scheduler.WasShownToday(layout);
}

bool Promotions::IsStarterPackOnOffer() const {
    for (const NewLevelMilestonesContent& level : System<LevelMilestones>().GetMilestones()) {
        if (level.specialOfferID != "com.vxm.torvane.starterpack") continue;
        const DateTime end = m_user.StartCareerDate + std::chrono::hours{level.offerDurationHours};
        return end > System<GameClock>().GetTime();
    }
    return false;
}

Task<> Promotions::OfferDiscounts() {
    constexpr const char* kLastDay = "DiscountShown";
    const auto calendar = co_await System<BackendContentService>().GetContents<DiscountCalendarContent>(
        DiscountCalendarContent::kContentType);
    const auto today = std::chrono::floor<std::chrono::days>(System<GameClock>().GetTime());
    Settings& settings = System<Settings>();
    const auto isToday = [&](const std::string& text) {
        const std::optional<DateTime> date = ParseDate(text);
        return date && std::chrono::floor<std::chrono::days>(*date) == today;
    };
    const auto day = std::ranges::find_if(calendar, isToday, &DiscountCalendarContent::Date);
    if (day == calendar.end() || isToday(settings.GetString(kLastDay))) co_return;
    const int32_t liveries = day->Liveries.empty() ? 0 : day->Liveries.front().DiscountValue;
    for (const auto& [layout, discount] :
         {std::pair("CreditsDiscountPopup", day->DiscountCreditValue),
          std::pair("CashDiscountPopup", day->DiscountCashValues), std::pair("CarLiveryDiscountPopup", liveries)}) {
        if (discount == 0 || !PopupController::HasLayout(layout)) continue;
        m_boot.AddPopupToBoot(layout, P1);
        settings.SetString(kLastDay, ToText(DateTime(today)));
    }
}

} // namespace torvane
