#pragma once
#include "cards/screens/CardBar.h"
#include "cards/screens/CardFace.h"
#include "engine/scene/Signal.h"
#include "engine/scene/motion/Animator.h"

namespace torvane {

// A driver among all others, or large in his seat. The player's own card is shown where he has one.
class DriverCardUI : public Component {
public:
    void Setup(std::shared_ptr<Item> driver);
    // In a long list only those near the view have theirs.
    void ShowPicture(bool show);
    // What he can do and how he looks now.
    void UpdateState();
    const std::shared_ptr<Item>& GetDriverItem() const { return m_driver; }
    // He has just been raised: his bar drains, and his new values come with the flash.
    Routine ShowUpgrade(int32_t oldCount, int32_t oldThreshold);

    Signal<const std::shared_ptr<Item>&> OnButtonInvoke;
    // The upgrade that is shown has come to the moment in which his values change.
    Signal<> OnUpgradeInvoke;

    void OnCreated() override;

    Ref<CardFace> face;
    Ref<Label> driverName;
    Ref<Label> driverLevel;
    // One for each stat; none on a large card.
    std::vector<Ref<Label>> statsText;
    Ref<CardBar> progression;
    Ref<Label> groupLocked;
    Ref<Animator> animatorCardState;
    MEMBERS(face, driverName, driverLevel, statsText, progression, groupLocked, animatorCardState)

private:
    void ShowValues();

    std::shared_ptr<Item> m_driver;
    bool m_hasPicture = true;
};

} // namespace torvane
