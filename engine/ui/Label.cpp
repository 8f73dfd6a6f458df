#include "engine/ui/Label.h"

#include "engine/base/Texts.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Painter.h"

namespace torvane {

COMPONENT(Label, "Rectangle")

void Label::FollowLanguage() const {
    if (key.empty()) return;
    const Texts& texts = World::Current().System<Texts>();
    if (m_revision == texts.Revision()) return;
    m_revision = texts.Revision();
    const_cast<Label*>(this)->text = texts.Get(key);
}

Vector2 Label::PreferredSize(float availableWidth) const {
    FollowLanguage();
    m_measured.Update(World::Current().System<Fonts>(), text, style, {std::max(0.0f, availableWidth), 0});
    return m_measured.Size();
}

void Label::Draw(Painter& painter, const Rect& area) {
    FollowLanguage();
    style.color = color;
    m_layout.Update(World::Current().System<Fonts>(), text, style, area.Size());
    painter.Text(m_layout, area.Low(), visibleCharacters < 0 ? SIZE_MAX : static_cast<size_t>(visibleCharacters));
}

} // namespace torvane
