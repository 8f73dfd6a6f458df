#include "devtools/SceneControls.h"

#include "backend/client/BackendClient.h"
#include "core/content/RacingContent.h"
#include "core/scenes/ChangeScene.h"

namespace torvane {

StaffControls GetSceneControls() {
    constexpr const char* kCategory = "Scenes";
    StaffControls controls;
    for (const CircuitVO& circuit : System<RacingContent>().circuits.GetList()) {
        // An endurance race is held in the same scene.
        if (!circuit.IsSprint() || circuit.SceneName.empty()) continue;
        controls.push_back({kCategory, "To " + circuit.SceneName,
                            [scene = circuit.SceneName] { System<ChangeScene>().ForceLoad(scene); }});
    }
    controls.push_back({kCategory, "Back home", [] {
                            // After a reset of the progression nobody is there who could come home.
                            if (System<BackendClient>().PlayerId() != 0) System<ChangeScene>().GoHome(true);
                        }});
    return controls;
}

} // namespace torvane
