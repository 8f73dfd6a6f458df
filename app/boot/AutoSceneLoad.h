#pragma once
#include "core/scenes/ChangeScene.h"
#include "engine/base/Log.h"

namespace torvane {

// The very first scene does nothing but lead to the next one.
class AutoSceneLoad : public Component {
public:
    std::string scene = "Boot";
    MEMBERS(scene)

    void OnFrame() override {
        // A restart's own load of this scene may still be ending.
        if (m_isLoading || System<ChangeScene>().IsLoading()) return;
        m_isLoading = true;
        Log::Information("Start loading " + scene);
        System<ChangeScene>().NextScene(scene, LoadMode::Single);
    }

private:
    bool m_isLoading = false;
};

} // namespace torvane
