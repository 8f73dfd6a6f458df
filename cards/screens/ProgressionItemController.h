#pragma once
#include "cards/screens/CardFace.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/PointerHandler.h"

namespace torvane {

// The light card on tracks, among rewards and in collections: its picture and what it is.
class ProgressionItemController : public Component, public PointerHandler {
public:
    // `interactable`: a tap shows it large. Otherwise taps go on to what lies around it.
    void SetItem(std::shared_ptr<Item> shown, bool interactable = false);
    void SetAlpha(float alpha) { Object().Get<CanvasGroup>()->alpha = alpha; }
    void OpenBigCard();
    OPERATIONS(OpenBigCard)

    bool OnPointerClick(const PointerEvent&) override;

    Ref<CardFace> face;
    // What kind of card it is; of a joker, its racing category. Cars say it by their picture, and very small ones have
    // no room for it.
    Ref<Label> title;
    MEMBERS(face, title)

private:
    std::shared_ptr<Item> m_item;
    bool m_isInteractable = false;
};

} // namespace torvane
