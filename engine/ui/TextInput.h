#pragma once
#include "engine/platform/Input.h"
#include "engine/scene/Signal.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/PointerHandler.h"
#include "engine/ui/text/TextLayout.h"

namespace torvane {

// A line of text that the player types. A tap gives it the keys; Enter, Escape or a tap elsewhere takes them away.
class TextInput : public Graphic, public PointerHandler {
public:
    std::string text;
    // The text of a key, shown while there is none.
    std::string placeholder;
    TextStyle style;
    Color placeholderColor{1, 1, 1, 0.4f};
    // 0 for none.
    int characterLimit = 0;
    bool isInteractable = true;
    MEMBERS(text, placeholder, style, style.font, style.fontSize, style.align, style.overflow, color, placeholderColor,
            characterLimit, isInteractable)

    Signal<const std::string&> changed;
    // The player is done with it, whether or not anything changed.
    Signal<const std::string&> ended;

    TextInput();
    // Reports nothing.
    void SetText(std::string newText);
    void Focus();
    bool HasFocus() const;

    void OnFrame() override;
    void OnDisabled() override;
    bool OnPointerClick(const PointerEvent& event) override;
    void Draw(Painter& painter, const Rect& area) override;

private:
    void Edit();
    // True when the key goes down, and again and again while it is held.
    bool IsStruck(Key key);
    void Insert(const std::string& typed);
    void Erase(size_t begin, size_t end);
    size_t After(size_t position) const;
    void LayOut(const Rect& area);
    void MoveCaretTo(float x);

    TextLayout m_layout;
    // The byte that the cursor stands before.
    size_t m_caret = 0;
    // How far the text is moved so that the cursor can be seen.
    float m_shift = 0;
    double m_nextStrike = 0;
    bool m_isEditing = false;
};

} // namespace torvane
