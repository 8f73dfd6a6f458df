/*
 * Fills a row of icons from a car's list of liveries. A sale is worked out for each id, ids whose
 * sale isn't to be shown drop out, and the rest reach the icons as their data. An icon then takes
 * its picture, marks and size from that data alone.
 */
#include "garage/screens/liveries/LiveryList.h"

#include "core/content/RacingContent.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(LiveryIcon)
COMPONENT(LiveryList)

void LiveryIcon::UpdateElement() {
    const auto& [id, sale, isShown] = Data();
    const bool isLower = sale.discount > 0;
    iconImage->picture = CarResourcesLoader::GetSpriteById(view, id);
    highlight->SetActive(isShown && !isLower);
    discountHighlight->SetActive(isShown && isLower);
    checkMark->SetActive(sale.canBeWorn);
    vipIcon->SetActive(!sale.canBeWorn && sale.IsForCredits());
    limitedIcon->SetActive(sale.way == LiverySale::Way::Store);
    discountParent->SetActive(isLower);
    if (isLower) discountAmountText->SetKey("Generic.Discount", sale.discount);
    // The livery already on the car can't be chosen again.
    Interactable = !isShown;
    Resize();
}

void LiveryIcon::Resize() {
    // Growth is added to the present size, so it may happen only when the state flips. With a
    // growth of 20, the first update as shown adds 20, a second one returns here, and losing the
    // choice takes the 20 off again.
    if (std::exchange(m_isLarge, Data().isShown) == Data().isShown) return;
    const float sign = m_isLarge ? 1.0f : -1.0f;
    auto& icon = *iconImage->Object().Get<Rectangle>();
    Object().Get<Rectangle>()->size += selectedGrowth * sign;
    icon.size += selectedGrowth * sign;
    icon.position.y += selectedRise * sign;
}

void LiveryList::ShowLiveries(const Item& car, int32_t shownLivery) {
    std::vector<LiveryChoice> choices;
    for (const int32_t id : System<RacingContent>().cars.Get(car.Id()).Liveries) {
        const LiverySale sale(id);
        if (sale.IsShown()) choices.push_back({id, sale, id == shownLivery});
    }
    SetItems(std::move(choices));
}

} // namespace torvane
