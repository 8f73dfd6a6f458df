/*
 * Moves between scenes in routines that run over several frames. Each NextScene gives up while
 * m_isLoading is set; otherwise it resets the counters and starts a routine. The routine raises
 * the flag, releases assets and keeps the running operation in m_currentOp, where Progress and the
 * load bar read it. All three kinds of load finish through EndLoad, which clears the flag, tells
 * the listeners and answers a request to abort.
 */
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
    if (m_isLoading) return;
    m_loadedScenes = 0;
    m_loadStart = World::Current().clock.UnscaledTime();
    StartRoutine(LoadSingle(sceneName, mode));
}

void ChangeScene::NextScene(const std::string& sceneName, Image& loadBar) {
    if (m_isLoading) return;
    m_loadedScenes = 0;
    m_loadStart = World::Current().clock.UnscaledTime();
    StartRoutine(LoadRace(sceneName, loadBar));
}

void ChangeScene::NextScene(std::vector<std::string> sceneNames, bool showTransition) {
    if (m_isLoading) return;
    m_loadedScenes = 0;
    StartRoutine(LoadSeveral(std::move(sceneNames), showTransition));
}

void ChangeScene::ReturnHome() {
    // The curtain is made here, so GoHome gets false; with true, LoadSeveral would make another
    // one of its own.
    Transition::DestroyAndCreateInstance().Fade(HomeScenes(), true);
    GoHome(false);
}

void ChangeScene::ForceLoad(const std::string& sceneName) { StartRoutine(LoadSingle(sceneName, LoadMode::Single)); }

void ChangeScene::RequestAbortLoad(std::function<void()> callback) {
    // Only LoadSeveral looks at this flag before its end. The other loads run through, and the
    // callback comes from EndLoad.
    m_isAborted = true;
    m_loadAborted = std::move(callback);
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

// Each finished scene counts as one and the running operation adds its fraction: with one of four
// scenes loaded and the second halfway, (0.5 + 1) / 4 = 0.375. The caller must pass the number of
// scenes he asked for.
float ChangeScene::Progress(size_t sceneCount) const {
    if (sceneCount == 0) return 0;
    return (m_currentOp.Progress() + static_cast<float>(m_loadedScenes)) / static_cast<float>(sceneCount);
}

void ChangeScene::ReleaseAssets() {
    System<SoundManager>().UnloadSoundbank();
    System<MusicManager>().UnloadSoundbank();
    System<Resources>().ReleaseUnused();
}

// Whoever asked for the load to be cut short waits for its end, whichever kind it was.
void ChangeScene::EndLoad() {
    // Cleared before anybody is told, so the callback finds IsLoading false and can ask for the
    // next load.
    m_isLoading = false;
    EventService::Raise(OnSceneLoaded{});
    // The flag and the callback are both taken out of their members before the call, so one
    // request is answered once and the callback may register another.
    if (!std::exchange(m_isAborted, false)) return;
    if (const auto callback = std::exchange(m_loadAborted, nullptr)) callback();
}

// The name is taken by value because the routine goes on after the caller's string may be gone.
Routine ChangeScene::LoadSingle(std::string sceneName, LoadMode mode) {
    // A routine runs up to its first wait as soon as it is started, so the flag is up before
    // NextScene returns and a second request in the same frame is refused.
    m_isLoading = true;
    Log::Information("[ChangeScene] LoadNextScene - Start loading " + sceneName);
    const Stopwatch stopwatch;
    const auto note = [&](const char* step) {
        Log::Information(Format("[ChangeScene] {0} {1}: {2} ms", sceneName, step, stopwatch.Milliseconds()));
    };
    ReleaseAssets();
    note("released unused assets");
    m_currentOp = World::Current().scenes.Load(sceneName, mode);
    co_await m_currentOp;
    note("loaded");
    // In Single mode the old scene held its assets until the load was done, so the release before
    // it couldn't free them.
    System<Resources>().ReleaseUnused();
    note("released again");
    World::Current().scenes.SetActive(sceneName);
    EndLoad();
}

// Follows whatever m_currentOp holds, so the operation must be stored there before this starts.
// The bar is tested again in each frame, since it may belong to a scene that the load removes.
Routine ChangeScene::ShowProgress(Ref<Image> loadBar) {
    while (!m_currentOp.IsDone()) {
        if (loadBar) loadBar->fillAmount = m_currentOp.Progress();
        co_await NextFrame();
    }
}

Routine ChangeScene::LoadRace(std::string sceneName, Ref<Image> loadBar) {
    m_isLoading = true;
    Log::Information("[ChangeScene] LoadNextScene - Start loading " + sceneName);
    ReleaseAssets();
    const Stopwatch stopwatch;
    m_currentOp = World::Current().scenes.Load(sceneName, LoadMode::Single);
    co_await ShowProgress(loadBar);
    Log::Information(Format("[ChangeScene] Loaded {0} in {1} ms", sceneName, stopwatch.Milliseconds()));
    if (System<PlayerStatus>().IsMainTutorialDone()) {
        m_currentOp = World::Current().scenes.Load("RaceResults", LoadMode::Additive);
        co_await ShowProgress(loadBar);
    }
    System<Resources>().ReleaseUnused();
    // Counted from NextScene, so it includes the release of assets and the results scene; the
    // logged time covers the race's scene alone.
    raceLoaded(World::Current().clock.UnscaledTime() - m_loadStart);
    EndLoad();
}

Routine ChangeScene::LoadSeveral(std::vector<std::string> sceneNames, bool showTransition) {
    m_isLoading = true;
    std::string names;
    for (const std::string& name : sceneNames) names += (names.empty() ? "" : "/") + name;
    Log::Information("[ChangeScene] LoadNextScene - Start loading scenes " + names);
    if (showTransition) {
        const Ref<Transition> curtain = Transition::CreateFirstRacesInstance();
        curtain->Fade(sceneNames, true);
        // A curtain that is destroyed meanwhile ends the wait too. Otherwise the load would hang
        // here with m_isLoading set, and every later NextScene would be refused.
        co_await Until([curtain] { return !curtain || curtain->CurtainIsClosed(); });
    }
    ReleaseAssets();
    Scenes& scenes = World::Current().scenes;
    for (const std::string& name : sceneNames) {
        // The first one replaces a race; the start-up scenes stay until the headquarters are there.
        const bool isBeside = m_loadedScenes > 0 || scenes.IsLoaded("Boot") || scenes.IsLoaded("Welcome_View");
        const Stopwatch stopwatch;
        m_currentOp = scenes.Load(name, isBeside ? LoadMode::Additive : LoadMode::Single);
        co_await m_currentOp;
        Log::Information(Format("[ChangeScene] Loaded {0} in {1} ms", name, stopwatch.Milliseconds()));
        ++m_loadedScenes;
        // Looked at only after a scene is complete, so a list that isn't empty brings at least one
        // scene, however early the abort came.
        if (m_isAborted) break;
    }
    if (!sceneNames.empty()) {
        if (scenes.IsLoaded("Welcome_View")) {
            m_currentOp = scenes.Unload("Welcome_View");
            co_await m_currentOp;
        }
        System<Resources>().ReleaseUnused();
        // Raised before EndLoad, so its listeners still find IsLoading true and hear OnSceneLoaded
        // afterwards.
        EventService::Raise(OnSceneLoadedEvent{});
    }
    EndLoad();
}

} // namespace torvane
