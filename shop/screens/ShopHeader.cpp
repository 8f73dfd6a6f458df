/*
 * Switches a shop section's heading between its ordinary look, a discount and a VIP discount; the
 * ordinary words and colours are kept at creation, before anything overwrites them, so that a
 * percent of 0 can bring them back.
 */
#include "shop/screens/ShopHeader.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(ShopHeader)

void ShopHeader::OnCreated() {
    m_key = title->key;
    m_color = title->color;
    m_ground = ground->color;
}

void ShopHeader::ShowDiscount(int32_t percent, bool isForVip) {
    const bool isVipDay = percent > 0 && isForVip;
    title->SetKey(isVipDay ? vipKey : percent > 0 ? discountKey : m_key);
    title->color = isVipDay ? vipColor : m_color;
    ground->Object().SetActive(percent > 0);
    ground->color = isVipDay ? vipGround : m_ground;
    discountFlag->SetActive(percent > 0);
    discountValue->SetKey("Generic.Discount", percent);
    vipFlag->SetActive(isVipDay);
}

void ShopHeader::ShowEnd(const std::optional<DateTime>& end) { timer->ShowEnd(end); }

} // namespace torvane
