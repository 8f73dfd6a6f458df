#include "devtools/SceneControls.h"

#include "backend/client/BackendClient.h"
#include "core/content/RacingContent.h"
#include "core/scenes/ChangeScene.h"

namespace torvane {

StaffControls GetSceneControls() {
    constexpr const char* kCategory = "Scenes";
    StaffControls controls;
    for (const CircuitDetailVO& place : System<RacingContent>().circuitDetails.GetList()) {
        if (place.SceneName.empty()) continue;
        controls.push_back({kCategory, "To " + place.SceneName,
                            [scene = place.SceneName] { System<ChangeScene>().ForceLoad(scene); }});
    }
    controls.push_back({kCategory, "Back home", [] {
                            // After a reset of the progression nobody is there who could come home.
                            if (System<BackendClient>().PlayerId() != 0) System<ChangeScene>().GoHome(true);
                        }});
    return controls;
}

} // namespace torvane
