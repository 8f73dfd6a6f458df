#pragma once
#include "engine/scene/Task.h"
#include "ui/common/popups/BootPopupManager.h"
#include "ui/common/popups/PopupScheduler.h"

namespace torvane {

// What a player who comes home from a race is offered. Only popups that have a layout count, so that one that is still
// to come doesn't stand before the others.
class Promotions {
public:
    Promotions() { m_boot.offers = kDiscounts; }

    // After every second race one offer is made to wait for this arrival. A new season asks for other things.
    void OfferAfterRace(bool isNewSeason);
    // On the days of the discount calendar, once a day.
    Task<> OfferDiscounts();

private:
    // They wait among the day's news and gifts.
    static constexpr std::array kDiscounts{"CreditsDiscountPopup", "CashDiscountPopup", "CarLiveryDiscountPopup"};

    void OfferOne(bool isNewSeason);

    BootPopupManager& m_boot = System<BootPopupManager>();
    PopupScheduler& m_scheduler = System<PopupScheduler>();
};

} // namespace torvane
