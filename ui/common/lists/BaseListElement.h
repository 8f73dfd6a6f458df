#pragma once
#include "engine/scene/Signal.h"
#include "engine/ui/PointerHandler.h"
#include "engine/ui/Rectangle.h"

namespace torvane {

// Base of the widget that shows one item of a BaseList.
template <class T>
class BaseListElement : public Component, public PointerHandler {
public:
    const T& Data() const { return m_data; }
    void SetData(T item) {
        m_data = std::move(item);
        UpdateElement();
    }
    // Draws the item that it is bound to.
    virtual void UpdateElement() = 0;
    virtual void Refresh() {}
    virtual void DisplayElement() {}
    virtual void HideElement() {}
    // It is taken out of use.
    virtual void DestroyElement() {}

    // While it isn't, taps go on to what lies around it.
    bool Interactable = false;
    Signal<BaseListElement&> OnElementClicked;

    bool OnPointerClick(const PointerEvent&) override {
        if (Interactable) OnElementClicked(*this);
        return Interactable;
    }

private:
    T m_data{};
};

} // namespace torvane
