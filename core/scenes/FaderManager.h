#pragma once
#include "engine/scene/GameSystem.h"
#include "engine/ui/Image.h"

#include <set>

namespace torvane {

// One picture over everything, for fades between screens and for waiting. Whoever waits raises an id of his own and
// lowers it when he is done; the screen is dimmed and takes no touches while any is raised.
class FaderManager : public GameSystem {
public:
    static constexpr const char* kLayout = "Prefabs/UI/FaderManager";

    void SetLoadingActive(bool active, const std::string& id);
    void FadeOut(float time);
    void FadeIn(float time);
    void SetBlack();
    // Another screen comes out of the dark.
    void FadeFromBlack(float time) {
        SetBlack();
        FadeIn(time);
    }
    void SetClear();
    // For a restart: what waited is gone and can't lower its ids any more.
    void ForgetLoading();

    void OnFrame() override;

    Ref<Image> fader;
    Ref<SceneObject> loading;
    bool verbose = false;
    MEMBERS(fader, loading, verbose)

private:
    void Show(float opacity, bool blocksTouches);
    void BlockTouches(bool blocks);
    void ShowLoading();

    std::set<std::string> m_loadingIds;
    float m_timer = 0;
};

} // namespace torvane
