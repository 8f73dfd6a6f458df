#pragma once
#include "engine/base/Texts.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/text/TextLayout.h"

namespace torvane {

// Text: either what code sets, or the text of a key, which follows the player's language.
class Label : public Graphic {
public:
    std::string text;
    std::string key;
    TextStyle style;
    // How many of its characters are shown; all below 0.
    int visibleCharacters = -1;
    MEMBERS(text, key, style, style.font, style.fontSize, color, style.bottomColor, style.align, style.vertical,
            style.wrap, style.overflow, style.lineSpacing, style.letterSpacing, style.hasTabularDigits,
            style.isRichText, visibleCharacters, catchesTouches)

    Label() { catchesTouches = false; }
    void SetText(std::string shown) {
        key.clear();
        m_arguments = nullptr;
        text = std::move(shown);
    }
    void SetKey(std::string newKey) {
        key = std::move(newKey);
        m_arguments = nullptr;
        m_revision = -1;
    }
    // Fills the text's places, in every language anew.
    template <class... Arguments>
    void SetKey(std::string newKey, const Arguments&... arguments) {
        SetKey(std::move(newKey));
        m_arguments = [this, arguments...](const Texts& texts) { return texts.Get(key, arguments...); };
    }
    // Without mark-up.
    int CharacterCount() const;

    Vector2 PreferredSize(float availableWidth) const override;
    void Draw(Painter& painter, const Rect& area) override;
    // As it was last drawn.
    const TextLayout& Layout() const { return m_layout; }

private:
    void FollowLanguage() const;

    mutable int m_revision = -1;
    std::function<std::string(const Texts&)> m_arguments;
    TextLayout m_layout;
    // What a group was told, without a limit and for a width: kept apart because both are asked for in every frame.
    mutable TextLayout m_natural;
    mutable TextLayout m_measured;
};

} // namespace torvane
