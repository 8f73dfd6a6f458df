#pragma once
#include "core/scenes/Transition.h"
#include "engine/scene/GameSystem.h"

namespace torvane {

// Every move between the game's scenes goes through this one loader. It carries out one load at a time; what is asked
// for meanwhile is dropped.
class ChangeScene : public GameSystem {
public:
    void NextScene(const std::string& sceneName, LoadMode mode);
    // A race's scene in place of all others, and its results beside it once the tutorial is over.
    void NextScene(const std::string& sceneName, Image& loadBar);
    // Several scenes, behind the curtain when it is asked for.
    void NextScene(std::vector<std::string> sceneNames, bool showTransition);
    // The headquarters with the places around them.
    void GoHome(bool showTransition) { NextScene(HomeScenes(), showTransition); }
    // The same without having raced: the curtain tells nothing of it.
    void ReturnHome();
    // Loads without looking at what runs.
    void ForceLoad(const std::string& sceneName);

    // Cuts the running load short, as far as its kind allows, and calls back when it has ended.
    void RequestAbortLoad(std::function<void()> callback);
    // With what only it has needed.
    void UnloadScene(const std::string& sceneName);
    void UnloadAllScenesExcept(std::string_view sceneName);

    bool IsLoading() const { return m_isLoading; }
    // Of all scenes of the current load, from 0 to 1.
    float Progress(size_t sceneCount) const;

    // How long a race took to load, in seconds.
    Signal<double> raceLoaded;

private:
    static std::vector<std::string> HomeScenes() { return {"HQ", "MainView_Garage", "Garage_HQ", "MainView_Extend"}; }
    Routine LoadSingle(std::string sceneName, LoadMode mode);
    Routine LoadRace(std::string sceneName, Ref<Image> loadBar);
    Routine LoadSeveral(std::vector<std::string> sceneNames, bool showTransition);
    Routine ShowProgress(Ref<Image> loadBar);
    void EndLoad();
    void ReleaseAssets();

    SceneOperation m_currentOp;
    std::function<void()> m_loadAborted;
    int m_loadedScenes = 0;
    double m_loadStart = 0;
    bool m_isLoading = false;
    bool m_isAborted = false;
};

} // namespace torvane
