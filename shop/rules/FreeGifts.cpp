/*
 * Tells whether a free gift can be had and keeps the pause between gifts for adverts. NoteSale
 * writes the end of the pause to ShopMemory, VideoLock reads it, and AnnounceVideo times the event
 * by it.
 */
#include "shop/rules/FreeGifts.h"

#include "core/events/EventService.h"
#include "core/time/GameClock.h"
#include "shop/rules/ShopEvents.h"

namespace torvane {
namespace {

constexpr std::chrono::hours kVideoPause{6};

bool IsLeft(const char* gift) { return ShopItemData(gift).IsPurchasable(); }

} // namespace

bool FreeGifts::IsWaiting() const {
    return IsLeft(ShopItemData::kDailyGift) || !VideoLock() ||
           (m_player.User.IsVipSubscriptionActive() && IsLeft(ShopItemData::kVipGift));
}

std::optional<DateTime> FreeGifts::VideoLock() const {
    const DateTime end = m_memory.DailyVideoOfferDate;
    // A clock that was ahead has noted a time that is too far away.
    const bool isLocked = Now() < end && end - Now() <= kVideoPause;
    return isLocked ? std::optional(end) : std::nullopt;
}

void FreeGifts::AnnounceVideo() const {
    if (auto* events = FindSystem<EventService>()) {
        events->TriggerEvent(OnVideoGiftAvailable{}, VideoLock().value_or(Now()));
    }
}

void FreeGifts::NoteSale(const ShopItemData& offer) {
    const bool isVideo = offer.ItemId == ShopItemData::kVideoGift;
    if (!isVideo && offer.ItemId != ShopItemData::kDailyGift) return;
    // The gift of the day sets the end to now, which lifts a running pause.
    m_memory.DailyVideoOfferDate = isVideo ? Now() + kVideoPause : Now();
    AnnounceVideo();
}

} // namespace torvane
