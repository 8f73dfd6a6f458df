#pragma once

namespace torvane {

// Something that every running game has once and that wants to hear its frames.
class WorldSystem {
public:
    virtual ~WorldSystem() = default;
    // Before any component's hook.
    virtual void BeginFrame() {}
    // Between OnFrame and OnLateFrame: what moves by itself, like tweens.
    virtual void Animate() {}
    // After all hooks, before what waits for the frame's end.
    virtual void EndFrame() {}
};

} // namespace torvane
