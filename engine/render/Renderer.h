#pragma once
#include "engine/scene/Picture.h"
#include "engine/scene/World.h"

#include <filesystem>
#include <memory>

namespace torvane {

// Draws what the game's cameras and canvases show: into a window, or off-screen into pictures. Needs a display either
// way; Xvfb will do.
class Renderer {
public:
    // The window as Window::NativeHandle gives it; none for off-screen. Throws when there is no display.
    Renderer(void* window, Vector2 size);
    ~Renderer();

    void Draw(World& world);
    // Returns when all that was drawn is seen.
    void Finish();
    // Whether frames wait for pictures that are still being decoded, as those that no window shows do from the start.
    void SetPatience(bool isPatient);
    // Draws something of every shader where nobody sees it. Each takes a moment when it's first used, which would make
    // a race stumble.
    void PrepareShaders(World& world);
    // Draws once more and gives what is seen.
    std::shared_ptr<const Picture> Capture(World& world);
    // Writes it as a PNG file.
    void Capture(World& world, const std::filesystem::path& path);

private:
    class Stage;
    std::unique_ptr<Stage> m_stage;
};

} // namespace torvane
