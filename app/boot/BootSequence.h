#pragma once
#include "app/boot/BootCanvasDisplayer.h"
#include "app/boot/LoadingBar.h"
#include "core/boot/BootEvents.h"
#include "core/scenes/SceneEvents.h"
#include "engine/device/RemoteConfiguration.h"

namespace torvane {

// Leads from the start of the program to its first playable scene.
class BootSequence : public Component {
public:
    void OnCreated() override;
    void OnStarted() override;

    // Hidden by the tutorial's first step.
    Ref<SceneObject> loadBar;
    Ref<BootCanvasDisplayer> bootCanvasDisplayer;
    Ref<LoadingBar> loadingBar;
    MEMBERS(loadBar, bootCanvasDisplayer, loadingBar)

private:
    Task<> Run();
    // Tries until the configuration has come, five times at the most. False when the player has to update the game
    // first.
    Task<bool> FetchConfiguration();
    Task<RemoteConfiguration::Status> TryToFetch();
    void ApplyConfiguration(bool hasArrived);
    Task<> AskForUpdate();
    Task<> StartGame();
    void HearContent(const OnContentRead&) { loadingBar->IncrementLoadingProgress(); }
    void HearTutorialStep();
    void HearHeadquarters(const OnSceneLoadedEvent&);
};

} // namespace torvane
