/*
 * Photographs a camera's view and writes it as a PNG named after the active scene. A request just
 * sets a flag, which the late frame clears before it writes, so several requests in one frame make
 * one picture.
 */
#include "devtools/bench/show/MinimapScreeshot.h"

#include "core/util/ScreenshotFolder.h"
#include "engine/base/Log.h"
#include "engine/platform/DataFolder.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/view/Photographer.h"

namespace torvane {

COMPONENT(MinimapScreeshot)

void MinimapScreeshot::OnStarted() {
    // The orthographic size is half the height seen: a size of 100 at 2 pixels per metre gives 400
    // rows. It is worked out once, so later changes to the camera do not alter the resolution.
    m_resHeight = static_cast<int>(2 * cam->orthographicSize * pixelsPerMetre);
    m_resWidth = static_cast<int>(cam->Aspect() * static_cast<float>(m_resHeight));
    TakeHiResShot();
}

void MinimapScreeshot::OnLateFrame() {
    if (World::Current().input.WentDown(Key::K)) TakeHiResShot();
    if (std::exchange(m_isShotWanted, false)) Write();
}

void MinimapScreeshot::Write() const {
    World& world = World::Current();
    const auto pixels = System<Photographer>().Take(*cam, m_resWidth, m_resHeight)->Pixels();
    // Where nothing is drawn there is nothing to keep.
    if (pixels.empty()) return;
    const DataFolder folder(System<ScreenshotFolder>().path);
    const std::string name = "Pit_" + world.scenes.Active().Name() + ".png";
    folder.Write(name, EncodePng(m_resWidth, m_resHeight, pixels));
    Log::Information("Took screenshot to: " + folder.PathOf(name).string());
}

} // namespace torvane
