/*
 * Shows one driver on a card and plays his upgrade. Setup takes the driver and redraws picture and
 * name only for a different one; UpdateState then swaps in the player's own item, if there is one,
 * and refreshes level, stats, bar and look. Setup has to come first, as the other methods use
 * m_driver unchecked.
 */
#include "garage/screens/departments/DriverCardUI.h"

#include "cards/items/FakeCardLevel.h"
#include "cards/screens/CardLook.h"
#include "core/audio/SoundManager.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/motion/Tween.h"
#include "engine/ui/Button.h"
#include "garage/rules/GarageManager.h"
#include "garage/screens/UnlockLeague.h"

namespace torvane {

COMPONENT(DriverCardUI, "Rectangle")

namespace {

// Who races looks like all others that the player has: his seat shows him.
const char* LookOf(DriverUnlockStatus status) {
    // The answers name states of the card's animator and have to match them. A status that isn't
    // listed here looks owned.
    switch (status) {
        case DriverUnlockStatus::LOCKED:
        case DriverUnlockStatus::WAITING_CATEGORY_UNLOCK: return "Locked";
        case DriverUnlockStatus::IN_PROGRESS: return "InProgress";
        default: return "Owned";
    }
}

} // namespace

void DriverCardUI::OnCreated() {
    Object().Get<Button>()->AddListener(*this, [this] {
        if (m_driver) OnButtonInvoke(m_driver);
    });
}

void DriverCardUI::Setup(std::shared_ptr<Item> driver) {
    // Compared by id, since UpdateState may have put the player's own item in place of the one
    // given earlier. It has to happen before the move below.
    const bool isAnother = !m_driver || m_driver->Id() != driver->Id();
    m_driver = std::move(driver);
    if (isAnother) {
        if (m_hasPicture) face->Show(*m_driver);
        driverName->SetText(m_driver->FullDisplayName());
    }
    UpdateState();
}

void DriverCardUI::ShowPicture(bool show) {
    // Called at every scroll, so it does nothing unless the state changes.
    if (std::exchange(m_hasPicture, show) == show) return;
    show ? face->Show(*m_driver) : face->picture->picture.reset();
}

void DriverCardUI::UpdateState() {
    if (const auto owned = System<UserService>().Inventory.GetItemById(m_driver->Id())) m_driver = owned;
    ShowValues();
    if (groupLocked) groupLocked->SetKey("WorkshopUI.UnlockInCategory", UnlockLeagueOf(m_driver->FakeGTcategory()));
    animatorCardState->Play(LookOf(System<GarageManager>().GetDriverUnlockStatus(*m_driver)));
}

void DriverCardUI::ShowValues() {
    driverLevel->SetText(std::to_string(GetFakeLevel(*m_driver)));
    driverLevel->color = CardLook::ColorOf(*m_driver);
    for (size_t i = 0; i < statsText.size(); ++i) {
        const bool isThere = i < m_driver->ItemStats.size();
        statsText[i]->Object().SetActive(isThere);
        if (!isThere) continue;
        statsText[i]->SetText(ToText(m_driver->ItemStats[i].value));
        statsText[i]->color = CardLook::ColorOf(*m_driver);
    }
    if (!progression) return;
    progression->Show(*m_driver);
    // For a driver the player lacks, the bar reads 0 of what is needed, whatever the item itself
    // counts.
    if (!System<UserService>().Inventory.HasItem(m_driver->Id())) progression->ShowCount(0, m_driver->CardThreshold);
}

Routine DriverCardUI::ShowUpgrade(int32_t oldCount, int32_t oldThreshold) {
    constexpr const char* kClip = "Upgrade";
    const float seconds = animatorCardState->ClipLength(kClip);
    animatorCardState->Play(kClip);
    Tween(*this, seconds, [=, this](float way) {
        // The old numbers are passed in because the item has already been raised. From 12 cards
        // with 10 needed, the count runs over 7 at half way to 2, while the fill goes from full to
        // empty.
        const float count = static_cast<float>(oldCount) - static_cast<float>(oldThreshold) * way;
        progression->ShowCount(static_cast<int32_t>(count), oldThreshold);
        progression->fill->fillAmount = 1 - way;
    }).SetEase(Ease::Linear);
    co_await Seconds(seconds / 2);
    System<SoundManager>().PlaySound("UpgradeCard", 0.5f);
    driverLevel->SetText(std::to_string(GetFakeLevel(*m_driver)));
    // Sent at half of the clip, so that listeners change their values together with the level
    // here.
    OnUpgradeInvoke();
    co_await Seconds(seconds / 2);
}

} // namespace torvane
