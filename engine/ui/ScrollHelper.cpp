/*
 * Moves a list a little each frame until the objective's centre lies within a tenth of the
 * screen's height of the viewport's centre, or the list can go no further that way. A second call
 * while one runs ends at once.
 */
#include "engine/ui/ScrollHelper.h"

#include "engine/scene/World.h"

namespace torvane::ScrollHelper {
namespace {

// Held by the one that runs, so that it is free again however that one ends.
const PerWorld<std::weak_ptr<void>> g_isRunning;

} // namespace

Routine ScrollTo(Ref<ScrollView> scroll, Ref<Rectangle> objective) {
    if (!g_isRunning->expired()) co_return;
    const auto running = std::make_shared<bool>(true);
    *g_isRunning = running;

    const float screenHeight = World::Current().screen.Size().y;
    const Rect viewport = scroll->Object().Get<Rectangle>()->ScreenRect();
    const float bottom = viewport.Center().y - 0.1f * screenHeight;
    const float top = viewport.Center().y + 0.1f * screenHeight;
    while (true) {
        const float place = objective->ScreenRect().Center().y;
        const float position = scroll->NormalizedPosition().y;
        const bool isTooLow = place < bottom && position > 0.01f;
        const bool isTooHigh = place > top && position < 0.99f;
        if (!isTooLow && !isTooHigh) break;

        const float fastest = 3000 / viewport.height;
        // In shares of the hidden length a second, below 0 towards the bottom: a place 400 below
        // the screen's middle in a viewport 800 high gives -0.25.
        const float speed = std::clamp((place - 0.5f * screenHeight) * 0.5f / viewport.height, -fastest, fastest);
        scroll->SetVerticalPosition(position + speed * World::Current().clock.FrameTime());
        co_await NextFrame();
    }
}

} // namespace torvane::ScrollHelper
