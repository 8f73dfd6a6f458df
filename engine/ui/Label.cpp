/*
 * Keeps a label's text in the current language, and lays it out for measuring, drawing and
 * counting. PreferredSize, Draw and CharacterCount call FollowLanguage first, which fetches the
 * text anew when the revision of Texts has changed. Without a key the text stays as it was set.
 */
#include "engine/ui/Label.h"

#include "engine/base/Utf8.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Painter.h"

namespace torvane {

COMPONENT(Label, "Rectangle")

void Label::FollowLanguage() const {
    if (key.empty()) return;
    const Texts& texts = System<Texts>();
    if (m_revision == texts.Revision()) return;
    m_revision = texts.Revision();
    const_cast<Label*>(this)->text = m_arguments ? m_arguments(texts) : texts.Get(key);
}

Vector2 Label::PreferredSize(float availableWidth) const {
    FollowLanguage();
    TextLayout& layout = availableWidth > 0 ? m_measured : m_natural;
    layout.Update(System<Fonts>(), text, style, {std::max(0.0f, availableWidth), 0});
    return layout.Size();
}

void Label::Draw(Painter& painter, const Rect& area) {
    FollowLanguage();
    style.color = color;
    m_layout.Update(System<Fonts>(), text, style, area.Size());
    size_t end = visibleCharacters < 0 ? SIZE_MAX : 0;
    const std::string& plain = m_layout.PlainText();
    // DecodeUtf8 moves end on by whole characters, so end is a byte offset: two characters of "aé"
    // give 3. Painter::Text leaves out glyphs from there on.
    for (int i = 0; i < visibleCharacters && end < plain.size(); ++i) DecodeUtf8(plain, end);
    painter.Text(m_layout, area.Low(), end);
}

int Label::CharacterCount() const {
    FollowLanguage();
    RichText rich;
    style.isRichText ? rich.Parse(text, style.fontSize) : rich.TakePlain(text);
    return static_cast<int>(CountUtf8(rich.text));
}

} // namespace torvane
