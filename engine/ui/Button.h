#pragma once
#include "engine/scene/Action.h"
#include "engine/scene/Signal.h"
#include "engine/ui/PointerHandler.h"
#include "engine/ui/Rectangle.h"

namespace torvane {

// Something to press. It calls first what its layout has bound, then what code has added, in order.
class Button : public Component, public PointerHandler {
public:
    std::vector<Action> click;
    bool isInteractable = true;
    // What it shows matters also while it can't be pressed.
    bool staysBright = false;
    MEMBERS(click, isInteractable, staysBright)

    // A listener goes with its owner. Adding one for an owner that has one already puts another behind it.
    void AddListener(const Tracked& owner, std::function<void()> listener) {
        m_clicked.Add(owner, std::move(listener));
    }
    // Those that code has added; the layout's stay.
    void RemoveAllListeners() { m_clicked = {}; }
    // Only this one is called from now on, beside the layout's.
    void SetListener(const Tracked& owner, std::function<void()> listener) {
        RemoveAllListeners();
        AddListener(owner, std::move(listener));
    }
    // As if it had been pressed; does nothing while it isn't interactable.
    void Click();

    bool OnPointerDown(const PointerEvent&) override;
    void OnPointerUp(const PointerEvent&) override;
    bool OnPointerClick(const PointerEvent&) override;
    void OnDisabled() override;
    void OnFrame() override;

private:
    // From 0 to 1.
    void ShowPress(float press);

    Signal<> m_clicked;
    bool m_isPressed = false;
    // Whoever touched it then didn't mean what it does by now.
    bool m_wasGrey = false;
    float m_press = 0;
};

} // namespace torvane
