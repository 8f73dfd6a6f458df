#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

#include <optional>

namespace torvane {

// What the frame shows behind a popup.
enum class PopupBackground { Dark, Light, None };

// Base of every popup: the component at the root of a layout under "Prefabs/UI/Popups/Panels/".
class PopupInfo : public Component {
public:
    // Fills the popup each time that it is shown; framed ones are used again. One that has nothing to say may close
    // itself here.
    virtual void Init() {}
    // Whether the frame's quit button shows; none leaves it to the layout.
    virtual std::optional<bool> CanClose() const { return std::nullopt; }

    // The back key closes it, as far as its kind allows.
    void OnFrame() override;

    void SoundConfirm();
    void SoundCancel();

    // Without frame, and in place of the scenes.
    bool isFullscreen = false;
    PopupBackground background = PopupBackground::Dark;
    // Nothing of it shows outside of its frame.
    bool isMasked = true;
    bool hasQuitButton = true;
    // False for one that needs an answer.
    bool isClosedByBackKey = true;

    Ref<Image> mainImage;
    Ref<Label> title;
    Ref<Label> mainText;
    Ref<Button> confirmButton;
    Ref<Label> confirmButtonText;
    Ref<Label> timedOfferText;
    MEMBERS(isFullscreen, background, isMasked, hasQuitButton, isClosedByBackKey, mainImage, title, mainText,
            confirmButton, confirmButtonText, timedOfferText)
    OPERATIONS(SoundConfirm, SoundCancel)
};

// A popup whose confirm button only closes it.
class PopUpClosableByConfirmButton : public PopupInfo {
public:
    void OnStarted() override;
    DERIVED_MEMBERS(PopupInfo)
};

} // namespace torvane
