#include "core/scenes/ChangeScene.h"

#include "core/audio/MusicManager.h"
#include "core/audio/SoundManager.h"
#include "core/events/EventService.h"
#include "core/scenes/SceneEvents.h"
#include "core/services/PlayerStatus.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(ChangeScene)

namespace {

// Milliseconds of real time since it was made.
class Stopwatch {
public:
    int Milliseconds() const { return static_cast<int>((World::Current().clock.UnscaledTime() - m_start) * 1000); }

private:
    double m_start = World::Current().clock.UnscaledTime();
};

} // namespace

void ChangeScene::NextScene(const std::string& sceneName, LoadMode mode) {
    if (isLoading) return;
    loadedScenes = 0;
    startLoadTime = World::Current().clock.UnscaledTime();
    StartRoutine(LoadSingle(sceneName, mode));
}

void ChangeScene::NextScene(const std::string& sceneName, Image& loadBar) {
    if (isLoading) return;
    loadedScenes = 0;
    startLoadTime = World::Current().clock.UnscaledTime();
    StartRoutine(LoadRace(sceneName, loadBar));
}

void ChangeScene::NextScene(std::vector<std::string> sceneNames, bool showTransition) {
    if (isLoading) return;
    loadedScenes = 0;
    StartRoutine(LoadSeveral(std::move(sceneNames), showTransition));
}

void ChangeScene::ReturnHome() {
    Transition::DestroyAndCreateInstance().Fade(HomeScenes(), true);
    GoHome(false);
}

void ChangeScene::ForceLoad(const std::string& sceneName) { StartRoutine(LoadSingle(sceneName, LoadMode::Single)); }

void ChangeScene::RequestAbortLoad(std::function<void()> callback) {
    abortLoad = true;
    abortedLoadCallback = std::move(callback);
}

void ChangeScene::UnloadScene(const std::string& sceneName) {
    StartRoutine([sceneName]() -> Routine {
        co_await World::Current().scenes.Unload(sceneName);
        // Its objects hold what they show until the frame ends.
        co_await NextFrame();
        System<Resources>().ReleaseUnused();
    });
}

void ChangeScene::UnloadAllScenesExcept(std::string_view sceneName) {
    Scenes& scenes = World::Current().scenes;
    for (int i = 0; i < scenes.Count(); ++i) {
        const std::string& name = scenes.At(i).Name();
        Log::Information(name);
        if (name != sceneName) scenes.Unload(name);
    }
}

float ChangeScene::Progress(size_t sceneCount) const {
    if (sceneCount == 0) return 0;
    return (currentOp.Progress() + static_cast<float>(loadedScenes)) / static_cast<float>(sceneCount);
}

void ChangeScene::ReleaseAssets() {
    System<SoundManager>().UnloadSoundbank();
    System<MusicManager>().UnloadSoundbank();
    System<Resources>().ReleaseUnused();
}

// Whoever asked for the load to be cut short waits for its end, whichever kind it was.
void ChangeScene::EndLoad() {
    isLoading = false;
    EventService::Raise(OnSceneLoaded{});
    if (!std::exchange(abortLoad, false)) return;
    if (const auto callback = std::exchange(abortedLoadCallback, nullptr)) callback();
}

Routine ChangeScene::LoadSingle(std::string sceneName, LoadMode mode) {
    isLoading = true;
    Log::Information("[ChangeScene] LoadNextScene - Start loading " + sceneName);
    const Stopwatch stopwatch;
    const auto note = [&](const char* step) {
        Log::Information(Format("[ChangeScene] {0} {1}: {2} ms", sceneName, step, stopwatch.Milliseconds()));
    };
    ReleaseAssets();
    note("released unused assets");
    currentOp = World::Current().scenes.Load(sceneName, mode);
    co_await currentOp;
    note("loaded");
    System<Resources>().ReleaseUnused();
    note("released again");
    World::Current().scenes.SetActive(sceneName);
    EndLoad();
}

Routine ChangeScene::ShowProgress(Ref<Image> loadBar) {
    while (!currentOp.IsDone()) {
        if (loadBar) loadBar->fillAmount = currentOp.Progress();
        co_await NextFrame();
    }
}

Routine ChangeScene::LoadRace(std::string sceneName, Ref<Image> loadBar) {
    isLoading = true;
    Log::Information("[ChangeScene] LoadNextScene - Start loading " + sceneName);
    ReleaseAssets();
    const Stopwatch stopwatch;
    currentOp = World::Current().scenes.Load(sceneName, LoadMode::Single);
    co_await ShowProgress(loadBar);
    Log::Information(Format("[ChangeScene] Loaded {0} in {1} ms", sceneName, stopwatch.Milliseconds()));
    if (System<PlayerStatus>().IsMainTutorialDone()) {
        currentOp = World::Current().scenes.Load("RaceResults", LoadMode::Additive);
        co_await ShowProgress(loadBar);
    }
    System<Resources>().ReleaseUnused();
    raceLoaded(World::Current().clock.UnscaledTime() - startLoadTime);
    EndLoad();
}

Routine ChangeScene::LoadSeveral(std::vector<std::string> sceneNames, bool showTransition) {
    isLoading = true;
    std::string names;
    for (const std::string& name : sceneNames) names += (names.empty() ? "" : "/") + name;
    Log::Information("[ChangeScene] LoadNextScene - Start loading scenes " + names);
    if (showTransition) {
        const Ref<Transition> curtain = Transition::CreateFirstRacesInstance();
        curtain->Fade(sceneNames, true);
        co_await Until([curtain] { return !curtain || curtain->CurtainIsClosed(); });
    }
    ReleaseAssets();
    Scenes& scenes = World::Current().scenes;
    for (const std::string& name : sceneNames) {
        // The first one replaces a race; the start-up scenes stay until the headquarters are there.
        const bool isBeside = loadedScenes > 0 || scenes.IsLoaded("Boot") || scenes.IsLoaded("Welcome_View");
        const Stopwatch stopwatch;
        currentOp = scenes.Load(name, isBeside ? LoadMode::Additive : LoadMode::Single);
        co_await currentOp;
        Log::Information(Format("[ChangeScene] Loaded {0} in {1} ms", name, stopwatch.Milliseconds()));
        ++loadedScenes;
        if (abortLoad) break;
    }
    if (!sceneNames.empty()) {
        if (scenes.IsLoaded("Welcome_View")) {
            currentOp = scenes.Unload("Welcome_View");
            co_await currentOp;
        }
        System<Resources>().ReleaseUnused();
        EventService::Raise(OnSceneLoadedEvent{});
    }
    EndLoad();
}

} // namespace torvane
