#pragma once
#include "engine/ui/Graphic.h"
#include "engine/ui/text/TextLayout.h"

namespace torvane {

// Text: either what code sets, or the text of a key, which follows the player's language.
class Label : public Graphic {
public:
    std::string text;
    std::string key;
    TextStyle style;
    // How many bytes of the text are shown; all below 0.
    int visibleCharacters = -1;
    MEMBERS(text, key, style, style.font, style.fontSize, color, style.bottomColor, style.align, style.vertical,
            style.wrap, style.overflow, style.lineSpacing, style.letterSpacing, style.hasTabularDigits,
            style.isRichText, visibleCharacters, catchesTouches)

    Label() { catchesTouches = false; }
    void SetText(std::string shown) {
        key.clear();
        text = std::move(shown);
    }
    void SetKey(std::string newKey) {
        key = std::move(newKey);
        m_revision = -1;
    }

    Vector2 PreferredSize(float availableWidth) const override;
    void Draw(Painter& painter, const Rect& area) override;
    // As it was last drawn.
    const TextLayout& Layout() const { return m_layout; }

private:
    void FollowLanguage() const;

    mutable int m_revision = -1;
    TextLayout m_layout;
    // What a group was told, kept apart because it is worked out for another box.
    mutable TextLayout m_measured;
};

} // namespace torvane
