/*
 * Shows an event's welcome gift and claims it at the button. Both steps take the rewards from
 * Gift, so the player gets what he saw.
 */
#include "events/screens/racing/SpecialEventGiftWelcomePopup.h"

#include "engine/scene/ComponentClass.h"
#include "events/rules/EventWelcome.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(SpecialEventGiftWelcomePopup)

Rewards SpecialEventGiftWelcomePopup::Gift() const {
    return {Reward::Money(Currency::Cash(totalCashReward)), Reward::Money(Currency::Credits(totalCreditReward)),
            Reward::Booster(boosterId)};
}

void SpecialEventGiftWelcomePopup::Show(const SpecialEventGift& order) {
    const Rewards gift = Gift();
    // The popup needs a place in gifts for each of the three rewards.
    for (size_t i = 0; i < gift.size(); ++i) gifts.at(i)->Show(gift[i]);
    confirmButton->isInteractable = true;
    confirmButton->SetListener(*this, [this, id = order.eventId] { Forget(ClaimRewards(id)); });
}

// After a failure the gift comes with the next visit.
Task<> SpecialEventGiftWelcomePopup::ClaimRewards(std::string eventId) {
    confirmButton->isInteractable = false;
    co_await RacingEvents::ClaimWelcomeGift(std::move(eventId), Gift());
    // During the wait the popup may have closed already, and ClosePopup could then hit another
    // one.
    if (Exists() && IsActive()) System<PopupController>().ClosePopup();
}

} // namespace torvane
