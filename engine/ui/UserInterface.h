#pragma once
#include "engine/scene/Signal.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pointer.h"

namespace torvane {

// Runs all canvases of the game: touches at a frame's beginning, places and pictures at its end.
class UserInterface : public WorldSystem {
public:
    void BeginFrame() override { m_pointer.BeginFrame(); }
    void EndFrame() override { ArrangeAll(); }

    // From then on it is shown while it is active.
    void Add(Canvas& canvas) { m_canvases.emplace_back(canvas); }
    // The active canvases that have a place of their own, the foremost last.
    const std::vector<Canvas*>& Canvases();
    void ArrangeAll();
    // What the screen shows above the 3D picture now.
    const DrawList& Draw();
    Pointer& GetPointer() { return m_pointer; }

    // The player has pressed a button or a toggle, which acts on it after this.
    Signal<const SceneObject&> pressed;

private:
    void Paint(const GlyphAtlas& atlas);

    Pointer m_pointer{*this};
    DrawList m_list;
    Painter m_painter{m_list};
    // In the order in which they were made, which decides between equal ones.
    std::vector<Ref<Canvas>> m_canvases;
    std::vector<Canvas*> m_shown;
};

// Works out the places of everything on the object's canvas now instead of at the frame's end.
void RebuildLayout(const SceneObject& object);

} // namespace torvane
