/*
 * Shows a card won from a pack and counts its copies up. The calls build on each other: SetItem
 * fills the tile, SetCount takes it back to the state before the win, and CountUp runs from there
 * to the present state. FinishCount sets the end state both when the count has run through and
 * when the tile is disabled in the middle of it. ShowProgressBarForItem then swaps the stats for
 * the bar.
 */
#include "cards/screens/ItemRewardController.h"

#include "cards/items/FakeCardLevel.h"
#include "cards/screens/CardLook.h"
#include "core/audio/SoundManager.h"
#include "engine/base/EnumNames.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"

namespace torvane {

COMPONENT(ItemRewardController, "Rectangle")

void ItemRewardController::SetItem(std::shared_ptr<Item> shown) {
    m_item = std::move(shown);
    const bool isCar = m_item->ItemType() == InventoryItem::CAR;
    face->Show(*m_item);
    baseParent->SetActive(!isCar && !IsJoker());
    blueprintParent->SetActive(isCar || IsJoker());
    stats->Object().SetActive(!isCar && !IsJoker());
    values->Object().SetActive(false);
    progress->Object().SetActive(false);
    // ShowCount reads this colour again for the icon in the text, so it must be set before the
    // count starts.
    cardCount->color = countParent->borderColor = CardLook::ColorOf(*m_item);
    newLabel->SetActive(false);
    equippedLabel->SetActive(false);
    if (isCar || IsJoker()) {
        carName->SetKey("ItemType." + m_item->Name());
        category->SetKey("CarCategory." + std::to_string(m_item->GTcategory()));
        // Cars and jokers are done here: what follows fills labels of the part that is hidden for
        // them.
        ShowBuilt(m_item->Count());
        return;
    }
    cardType->SetKey("ItemSubCat." + std::string(EnumName(m_item->ItemSubCategory())));
    cardName->SetKey("ItemType." + m_item->Name());
    cardLevel->SetText(std::to_string(GetFakeLevel(*m_item)));
    stats->Show(*m_item);
}

void ItemRewardController::SetCount(int32_t count) {
    m_cardValue = count;
    countParent->Object().SetActive(false);
    // The item's count already includes the new copies. With 10 in all and 3 of them new, the car
    // starts as built from 7 and grows to 10 during the count.
    ShowBuilt(m_item->Count() - count);
}

void ItemRewardController::ShowBuilt(int32_t blueprints) {
    face->ShowBuilt(*m_item, static_cast<float>(blueprints), m_item->CardThreshold);
}

void ItemRewardController::CountUp() { StartRoutine(Count()); }

Routine ItemRewardController::Count() {
    constexpr int32_t kFew = 7;
    constexpr float kFewSeconds = 0.5f;
    constexpr float kVolume = 0.01f;
    // Up to seven copies take half a second; from eight on it is countAnimTime, whatever their
    // number.
    const float seconds = m_cardValue <= kFew ? kFewSeconds : countAnimTime;
    m_isCounting = true;
    ShowCount(0);
    countParent->Object().SetActive(true);
    // Starts at nothing and springs to full size while the numbers already run.
    countParent->Object().SetLocalScale({0, 0, 1});
    ScaleTo(countParent->Object(), {1, 1, 1}, 0.2f).SetEase(Ease::OutBack);
    int32_t shown = 0;
    for (float time = 0; time < seconds; time += static_cast<float>(World::Current().clock.FrameTime())) {
        // Follows the time, not the frames: of 4 copies in half a second, 2 are shown after a
        // quarter. A slow frame may skip numbers.
        const auto count = static_cast<int32_t>(std::nearbyint(time / seconds * static_cast<float>(m_cardValue)));
        // Most frames bring no new number, and the sound should be heard once for each change.
        if (count > shown) {
            ShowCount(shown = count);
            System<SoundManager>().PlaySound("Cash", kVolume);
        }
        co_await NextFrame();
    }
    if (m_cardValue > 1) PunchScale(countParent->Object(), {0.5f, 0.5f, 0}, 0.5f, 2);
    // The loop can end before the last number was shown, so the full count is set here.
    FinishCount();
}

void ItemRewardController::ShowCount(int32_t count) {
    cardCount->SetText("<sprite name=CARDCOUNT color=#" + cardCount->color.ToHex() + ">+" + std::to_string(count));
    ShowBuilt(m_item->Count() - m_cardValue + count);
}

void ItemRewardController::FinishCount() {
    m_isCounting = false;
    ShowCount(m_cardValue);
    countParent->Object().SetActive(true);
    newLabel->SetActive(IsNewlyUnlocked);
    // A new card gets the other label, and a car gets none for being in use.
    equippedLabel->SetActive(!IsNewlyUnlocked && m_item->IsUsed && m_item->ItemType() != InventoryItem::CAR);
}

// Whoever doesn't wait for the count finds it done.
void ItemRewardController::OnDisabled() {
    // A tile whose count never began keeps its number hidden.
    if (m_isCounting) FinishCount();
}

void ItemRewardController::ShowProgressBarForItem() {
    if (IsJoker()) return;
    // Asks whether the stats are on before they are turned off below. They are off for a car, so
    // it gets the bar without values.
    values->Object().SetActive(stats->Object().IsSelfActive());
    if (values->Object().IsSelfActive()) values->Show(*m_item);
    stats->Object().SetActive(false);
    progress->Object().SetActive(true);
    progress->Show(*m_item);
}

} // namespace torvane
