/*
 * Collects the live canvases in the order they are shown, arranges them and paints them into one
 * draw list.
 */
#include "engine/ui/UserInterface.h"

#include "engine/scene/World.h"

#include <algorithm>

namespace torvane {

const std::vector<Canvas*>& UserInterface::Canvases() {
    std::erase_if(m_canvases, [](const Ref<Canvas>& canvas) { return !canvas; });
    m_shown.clear();
    for (const Ref<Canvas>& canvas : m_canvases) {
        if (!canvas->IsActive() || Canvas::IsAmongOthers(canvas->Object())) continue;
        // Inserting behind equals keeps canvases of the same order as they were registered.
        m_shown.insert(std::ranges::upper_bound(m_shown, canvas->ShownOrder(), {}, &Canvas::ShownOrder), canvas.Get());
    }
    // The list is a member that the next call rebuilds, so a loop over it mustn't lead to another
    // call.
    return m_shown;
}

void UserInterface::ArrangeAll() {
    for (Canvas* canvas : Canvases()) {
        if (!canvas->Outer()) canvas->Arrange();
    }
}

const DrawList& UserInterface::Draw() {
    const GlyphAtlas& atlas = System<Fonts>().atlas;
    const int restarts = atlas.Restarts();
    Paint(atlas);
    // What was painted before a full atlas began anew has lost its letters.
    if (atlas.Restarts() != restarts) Paint(atlas);
    return m_list;
}

void UserInterface::Paint(const GlyphAtlas& atlas) {
    m_painter.Begin(atlas.WhiteUv(), World::Current().screen.Size());
    for (Canvas* canvas : Canvases()) canvas->Draw(m_painter);
    m_painter.End();
}

// Arranges from the outermost canvas above the object, at once; an object without one is left
// alone.
void RebuildLayout(const SceneObject& object) {
    auto* canvas = object.GetAbove<Canvas>();
    while (canvas && canvas->Outer()) canvas = canvas->Outer();
    if (canvas) canvas->Arrange();
}

} // namespace torvane
