#pragma once
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pointer.h"

namespace torvane {

// Runs all canvases of the game: touches at a frame's beginning, places and pictures at its end.
class UserInterface : public WorldSystem {
public:
    void BeginFrame() override { m_pointer.BeginFrame(); }
    void EndFrame() override { ArrangeAll(); }

    // The active canvases, the foremost last.
    std::vector<Canvas*> Canvases() const;
    void ArrangeAll();
    // What the screen shows above the 3D picture now.
    const DrawList& Draw();
    Pointer& GetPointer() { return m_pointer; }

private:
    Pointer m_pointer{*this};
    DrawList m_list;
};

// Works out the places of everything on the object's canvas now instead of at the frame's end.
void RebuildLayout(const SceneObject& object);

} // namespace torvane
