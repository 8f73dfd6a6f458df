#include "engine/scene/GameSystem.h"

#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"

namespace torvane {

void GameSystem::CopyLayout(const char* path) {
    const auto layout = System<Resources>().Find<Template>(path);
    if (!layout) throw std::runtime_error(std::string("There is no layout ") + path);
    Copy(*layout);
}

bool GameSystem::Enter() {
    if (Find(typeid(*this))) {
        DestroyNow(Object());
        return false;
    }
    KeepAcrossScenes(Object());
    return SceneSystem::Enter();
}

} // namespace torvane
