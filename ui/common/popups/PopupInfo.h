#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

#include <optional>

namespace torvane {

// Base of every popup: the component at the root of a layout under "Prefabs/UI/Popups/Panels/".
class PopupInfo : public Component {
public:
    // Fills the popup each time it is shown; layouts of the normal layer are used again.
    virtual void Init() {}
    // Whether the frame's quit button shows; none leaves it to whoever opens the popup.
    virtual std::optional<bool> CanClose() const { return std::nullopt; }

    // The back key closes it, as far as its kind allows.
    void OnFrame() override;

    void SoundConfirm();
    void SoundCancel();

    Ref<Image> MainImage;
    Ref<Label> Title;
    Ref<Label> MainText;
    Ref<Button> ConfirmButton;
    Ref<Label> ConfirmButtonText;
    Ref<Label> TimedOfferText;
    MEMBERS(MainImage, Title, MainText, ConfirmButton, ConfirmButtonText, TimedOfferText)
    OPERATIONS(SoundConfirm, SoundCancel)
};

// A popup whose confirm button only closes it.
class PopUpClosableByConfirmButton : public PopupInfo {
public:
    void OnStarted() override;
    DERIVED_MEMBERS(PopupInfo)
};

} // namespace torvane
