#include "devtools/bench/show/MinimapScreeshot.h"

#include "core/util/ScreenshotFolder.h"
#include "engine/base/Log.h"
#include "engine/platform/DataFolder.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/view/Photographer.h"

namespace torvane {

COMPONENT(MinimapScreeshot)

void MinimapScreeshot::OnStarted() {
    resHeight = static_cast<int>(2 * cam->orthographicSize * pixelsPerMetre);
    resWidth = static_cast<int>(cam->Aspect() * static_cast<float>(resHeight));
    TakeHiResShot();
}

void MinimapScreeshot::OnLateFrame() {
    if (World::Current().input.WentDown(Key::K)) TakeHiResShot();
    if (std::exchange(takeHiResShot, false)) Write();
}

void MinimapScreeshot::Write() const {
    World& world = World::Current();
    const auto picture = System<Photographer>().Take(*cam, resWidth, resHeight);
    const DataFolder folder(System<ScreenshotFolder>().path);
    const std::string name = "Pit_" + world.scenes.Active().Name() + ".png";
    folder.Write(name, EncodePng(resWidth, resHeight, picture->Pixels()));
    Log::Information("Took screenshot to: " + folder.PathOf(name).string());
}

} // namespace torvane
