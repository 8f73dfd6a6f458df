#pragma once
#include "cards/screens/GiftTile.h"
#include "engine/scene/Task.h"
#include "events/rules/EventPopups.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// A special event greets its guests with a gift, each of them once.
class SpecialEventGiftWelcomePopup : public PopupFor<SpecialEventGift> {
public:
    void Show(const SpecialEventGift& order) override;

    int32_t totalCashReward = 0;
    int32_t totalCreditReward = 0;
    std::string boosterId;
    // In this order.
    std::vector<Ref<GiftTile>> gifts;
    DERIVED_MEMBERS(PopupInfo, totalCashReward, totalCreditReward, boosterId, gifts)

private:
    Rewards Gift() const;
    Task<> ClaimRewards(std::string eventId);
};

} // namespace torvane
