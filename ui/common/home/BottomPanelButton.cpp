/*
 * Draws a tab from two values: isOn, which changes at once, and m_rise, which a tween moves
 * between 0 and 1 for the height and width. Selecting and unselecting set isOn first and then call
 * GrowTo. The colours are read anew in each frame, because others switch the button without
 * telling the tab.
 */
#include "ui/common/home/BottomPanelButton.h"

#include "core/services/PlayerStatus.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/motion/Tween.h"

namespace torvane {

COMPONENT(BottomPanelButton, "Button", "LayoutSize")

namespace {

constexpr float kRiseSeconds = 0.5f;

bool IsTutorialDone() { return System<PlayerStatus>().IsMainTutorialDone(); }

} // namespace

void BottomPanelButton::OnEnabled() {
    // A rise that was under way is dropped, and the tab jumps to the state that isOn tells.
    KillTweens(*this);
    SetRise(isOn ? 1 : 0);
    mark->SetActive(isOn);
    caption->Object().SetActive(isOn);
    RefreshButton();
}

void BottomPanelButton::SelectButton() {
    isOn = true;
    mark->SetActive(true);
    // Until the tutorial is done the tab takes its full size at once.
    GrowTo(1, IsTutorialDone() ? kRiseSeconds : 0);
    RefreshButton();
}

void BottomPanelButton::UnselectButton() {
    isOn = false;
    mark->SetActive(false);
    caption->Object().SetActive(false);
    GrowTo(0, kRiseSeconds);
    RefreshButton();
}

void BottomPanelButton::GrowTo(float share, float seconds) {
    KillTweens(*this);
    // The name comes once there is room for it.
    const auto arrived = [this] { caption->Object().SetActive(isOn); };
    // An inactive tab also jumps to its end.
    if (seconds == 0 || !IsActive()) {
        SetRise(share);
        return arrived();
    }
    // Starts from the present m_rise, so a tab that is turned back halfway doesn't leap.
    TweenTo<float>(
        *this, [this] { return m_rise; }, [this](float rise) { SetRise(rise); }, share, seconds)
        .SetEase(Ease::OutQuad)
        .OnComplete(arrived);
}

void BottomPanelButton::SetRise(float share) {
    constexpr float kExtraWidth = 0.2f;
    m_rise = share;
    auto& size = *Object().Get<LayoutSize>();
    // With the default heights, a share of 0.5 gives 152 + 44 * 0.5 = 174 and a width share of
    // 1.1; a full rise gives 196 and 1.2.
    size.height = unselectedHeight + (selectedHeight - unselectedHeight) * share;
    size.share = 1 + kExtraWidth * share;
}

void BottomPanelButton::RefreshButton() {
    const int stored = System<Settings>().GetInt("ShouldHighlight" + Object().Name());
    // Stored values of 0 and below show no sign, and a selected tab shows none whatever is stored.
    const bool hasNews = !isOn && stored >= 1 && IsTutorialDone();
    for (const auto& sign : news) sign->SetActive(hasNews);
}

void BottomPanelButton::OnFrame() {
    // Tutorial and shows switch the button itself.
    const Button& button = *Object().Get<Button>();
    // Both switches must be on, as BottomPanelController sets them for different reasons.
    const bool isInReach = button.isInteractable && button.IsEnabled();
    icon->color = !isInReach ? disabledColor : isOn ? onColor : offColor;
    caption->color = isInReach ? onColor : disabledColor;
}

} // namespace torvane
