#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutSize.h"

namespace torvane {

// One of the home's tabs: the selected one rises and shows its name. Beside it stands the button.
class BottomPanelButton : public Component {
public:
    void SelectButton();
    void UnselectButton();
    bool IsOn() const { return isOn; }
    // Shows whether something new waits behind it, as the stored setting "ShouldHighlight" with its name has it.
    void RefreshButton();

    void OnEnabled() override;
    void OnFrame() override;

    bool isOn = false;
    // Shown while it is selected.
    Ref<SceneObject> mark;
    Ref<Label> caption;
    // While something new waits behind it.
    std::vector<Ref<SceneObject>> news;
    Ref<Graphic> icon;
    Color onColor;
    Color offColor;
    Color disabledColor;
    float selectedHeight = 196;
    float unselectedHeight = 152;
    MEMBERS(isOn, mark, caption, news, icon, onColor, offColor, disabledColor, selectedHeight, unselectedHeight)

private:
    void GrowTo(float share, float seconds);
    void SetRise(float share);

    // From 0 to 1 for one that is selected.
    float m_rise = 0;
};

} // namespace torvane
