/*
 * Edits a line of text at a cursor that is a byte offset between UTF-8 characters. Focus starts an
 * edit, OnFrame feeds it keys, and losing the focus by whatever way ends it with `ended`. Draw
 * chooses how far the text is shifted, and the next click takes that shift into account to find
 * its character.
 */
#include "engine/ui/TextInput.h"

#include "engine/base/Texts.h"
#include "engine/base/Utf8.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Painter.h"
#include "engine/ui/UserInterface.h"

namespace torvane {

COMPONENT(TextInput, "Rectangle")

TextInput::TextInput() {
    style.wrap = false;
    // Keeps typed markup as plain characters.
    style.isRichText = false;
}

void TextInput::SetText(std::string newText) {
    text = std::move(newText);
    m_caret = text.size();
}

void TextInput::Focus() {
    if (!isInteractable) return;
    System<UserInterface>().GetPointer().SetFocus(&Object());
    m_caret = text.size();
    m_isEditing = true;
}

bool TextInput::HasFocus() const { return System<UserInterface>().GetPointer().Focus() == &Object(); }

void TextInput::OnDisabled() {
    if (HasFocus()) System<UserInterface>().GetPointer().SetFocus(nullptr);
    // The flag is cleared before `ended` is raised, so a listener that leads back here doesn't end
    // the same edit twice.
    if (std::exchange(m_isEditing, false)) ended(text);
}

void TextInput::OnFrame() {
    if (!m_isEditing) return;
    const Input& input = World::Current().input;
    if (input.WentDown(Key::Enter) || input.WentDown(Key::Escape)) {
        // Only gives up the focus; the check below then ends the edit in this same frame, as it
        // does after a tap elsewhere.
        System<UserInterface>().GetPointer().SetFocus(nullptr);
    }
    if (HasFocus()) {
        Edit();
    } else {
        m_isEditing = false;
        ended(text);
    }
}

void TextInput::Edit() {
    // `text` is public and may have become shorter since the last frame; inserting or erasing past
    // its end would throw.
    m_caret = std::min(m_caret, text.size());
    if (const std::string& typed = World::Current().input.TypedText(); !typed.empty()) Insert(typed);
    if (IsStruck(Key::Backspace)) Erase(PreviousUtf8(text, m_caret), m_caret);
    if (IsStruck(Key::Delete)) Erase(m_caret, After(m_caret));
    if (IsStruck(Key::Left)) m_caret = PreviousUtf8(text, m_caret);
    if (IsStruck(Key::Right)) m_caret = After(m_caret);
    if (IsStruck(Key::Home)) m_caret = 0;
    if (IsStruck(Key::End)) m_caret = text.size();
}

// Held from second 10, a key strikes at 10, at 10.45 and then at most every 0.04 seconds, once a
// frame. The keys share one time, so pressing another key also delays the repeats of one that is
// held.
bool TextInput::IsStruck(Key key) {
    constexpr double kFirstPause = 0.45;
    constexpr double kPause = 0.04;
    const double now = World::Current().clock.UnscaledTime();
    if (World::Current().input.WentDown(key)) {
        m_nextStrike = now + kFirstPause;
        return true;
    }
    if (!World::Current().input.IsHeld(key) || now < m_nextStrike) return false;
    m_nextStrike = now + kPause;
    return true;
}

void TextInput::Insert(const std::string& typed) {
    // The limit counts characters, not bytes: with a limit of 5 and 3 characters there, the first
    // two of four typed ones go in. A text already beyond the limit leaves negative room, and
    // nothing is added.
    int room = characterLimit > 0 ? characterLimit - static_cast<int>(CountUtf8(text)) : INT32_MAX;
    size_t end = 0;
    while (end < typed.size() && room-- > 0) DecodeUtf8(typed, end);
    if (end == 0) return;
    text.insert(m_caret, typed, 0, end);
    m_caret += end;
    changed(text);
}

void TextInput::Erase(size_t begin, size_t end) {
    // Backspace at the start and Delete at the end arrive here with an empty range and raise
    // nothing.
    if (begin == end) return;
    text.erase(begin, end - begin);
    m_caret = begin;
    changed(text);
}

size_t TextInput::After(size_t position) const {
    if (position < text.size()) DecodeUtf8(text, position);
    return position;
}

void TextInput::LayOut(const Rect& area) {
    TextStyle shown = style;
    shown.color = text.empty() ? placeholderColor : color;
    const std::string hint = text.empty() ? System<Texts>().Get(placeholder) : std::string();
    m_layout.Update(System<Fonts>(), text.empty() ? hint : text, shown, area.Size());
}

bool TextInput::OnPointerClick(const PointerEvent& event) {
    if (!isInteractable) return true;
    Focus();
    const Rectangle& own = *Object().Get<Rectangle>();
    // Measures the text as it is now, which may differ from what was drawn last.
    LayOut(own.LocalRect());
    MoveCaretTo(own.ToLocal(event.position).x - own.LocalRect().x - m_shift);
    return true;
}

void TextInput::MoveCaretTo(float x) {
    if (text.empty()) return;
    const auto distance = [&](size_t position) { return std::abs(m_layout.CaretAt(position).x - x); };
    // Walks over whole characters, so the cursor can't land inside of one. Of two equally near
    // places the earlier one wins.
    for (size_t at = m_caret = 0; at < text.size();) {
        at = After(at);
        if (distance(at) < distance(m_caret)) m_caret = at;
    }
}

void TextInput::Draw(Painter& painter, const Rect& area) {
    LayOut(area);
    const float size = style.fontSize * m_layout.Shrinkage();
    const bool isBlank = text.empty() && placeholder.empty();
    // With neither text nor placeholder the cursor is centred by its own size instead of being
    // asked of the layout.
    const Vector2 caret = isBlank ? Vector2{0, (area.height - size) / 2} : m_layout.CaretAt(text.empty() ? 0 : m_caret);
    constexpr float kCaretWidth = 4;
    // Moves the text no further than the cursor needs, starting from the last shift. In a width of
    // 100 with the cursor at 150, a shift of 0 becomes -54, which shows it at 96.
    m_shift = m_layout.Size().x <= area.width
                  ? 0
                  : std::clamp(m_shift, kCaretWidth - caret.x, area.width - caret.x - kCaretWidth);
    const Rect clip = painter.around.clip;
    if (m_shift != 0 || m_layout.Size().x > area.width) {
        painter.around.clip = Intersection(clip, Object().Get<Rectangle>()->ScreenRect());
    }
    painter.Text(m_layout, area.Low() + Vector2{m_shift, 0});
    const bool isBlinkedOn = std::fmod(World::Current().clock.UnscaledTime(), 1.0) < 0.6;
    if (m_isEditing && isBlinkedOn) {
        painter.Box({area.x + m_shift + caret.x, area.y + caret.y - size * 0.2f, kCaretWidth, size * 1.1f},
                    {.from = color, .to = color});
    }
    // The painter is shared, so what is painted next needs the former clip back.
    painter.around.clip = clip;
}

} // namespace torvane
