#include "engine/ui/UserInterface.h"

#include "engine/scene/World.h"

#include <algorithm>

namespace torvane {

std::vector<Canvas*> UserInterface::Canvases() const {
    std::vector<Canvas*> canvases;
    for (Canvas* canvas : World::Current().FindAll<Canvas>()) {
        if (canvas->IsActive()) canvases.push_back(canvas);
    }
    std::ranges::stable_sort(canvases, {}, &Canvas::order);
    return canvases;
}

void UserInterface::ArrangeAll() {
    for (Canvas* canvas : Canvases()) canvas->Arrange();
}

const DrawList& UserInterface::Draw() {
    m_list.Clear();
    for (Canvas* canvas : Canvases()) canvas->Draw(m_list);
    return m_list;
}

void RebuildLayout(const SceneObject& object) {
    if (auto* canvas = object.GetAbove<Canvas>()) canvas->Arrange();
}

} // namespace torvane
