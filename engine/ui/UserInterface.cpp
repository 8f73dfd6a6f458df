#include "engine/ui/UserInterface.h"

#include "engine/scene/World.h"

#include <algorithm>

namespace torvane {

const std::vector<Canvas*>& UserInterface::Canvases() {
    std::erase_if(m_canvases, [](const Ref<Canvas>& canvas) { return !canvas; });
    m_shown.clear();
    for (const Ref<Canvas>& canvas : m_canvases) {
        if (canvas->IsActive() && Canvas::StandsApart(canvas->Object())) m_shown.push_back(canvas.Get());
    }
    std::ranges::stable_sort(m_shown, {}, &Canvas::ShownOrder);
    return m_shown;
}

void UserInterface::ArrangeAll() {
    for (Canvas* canvas : Canvases()) {
        if (!canvas->Outer()) canvas->Arrange();
    }
}

const DrawList& UserInterface::Draw() {
    m_list.Clear();
    for (Canvas* canvas : Canvases()) canvas->Draw(m_list);
    return m_list;
}

void RebuildLayout(const SceneObject& object) {
    auto* canvas = object.GetAbove<Canvas>();
    while (canvas && canvas->Outer()) canvas = canvas->Outer();
    if (canvas) canvas->Arrange();
}

} // namespace torvane
