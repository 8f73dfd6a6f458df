#pragma once
#include "engine/scene/view/ActiveList.h"
#include "engine/scene/view/Camera.h"

#include <optional>

namespace torvane {

// At the root of each screen that the player opens over his home. While it is active he isn't at home: what waits for
// that waits on, the scenes aren't drawn, and nothing below it takes touches.
class CoversHome : public Listed<CoversHome> {
public:
    // The player goes elsewhere: to a tab, to the day's races, into a race.
    static void CloseAll();
    // Those that leave nothing of the home in sight.
    static int CountHiding();
    // Whether one of them lies over that part of the home.
    static bool IsHiding(const SceneObject& part);
    // One that keeps gains waiting is open.
    static bool IsKeepingGains();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    // It belongs to a scene, which is seen and touched behind it, and which opens and closes it.
    bool showsScene = false;
    // Its own words stand where gains land, and it tells the balance itself: they fly once he has left it.
    bool keepsGains = false;
    // Only the other tabs lead out of it.
    bool isTab = false;
    MEMBERS(showsScene, keepsGains, isTab)

private:
    std::optional<SceneCamerasOff> m_camerasOff;
};

} // namespace torvane
