#pragma once
#include "engine/scene/Action.h"
#include "engine/scene/SceneObject.h"

#include <optional>

namespace torvane {

// The headquarters' scenes share one world, in which only one of them can be seen: this shows or hides all that its
// scene has there. What each scene does when the home turns to another view is set with it; by itself it hides.
class SceneDisplay : public Component {
public:
    // Models, lamps, sky and cameras.
    std::vector<Ref<SceneObject>> hideAndShowObjects;
    std::optional<Action> onHqLoaded;
    std::optional<Action> onCarTapped;
    std::optional<Action> onBuildingTapped;
    std::optional<Action> onShopLoaded;
    std::optional<Action> onLeaderboardsLoaded;
    std::optional<Action> onReserveTapped;
    std::optional<Action> onWheelSpinLoaded;
    MEMBERS(hideAndShowObjects, onHqLoaded, onCarTapped, onBuildingTapped, onShopLoaded, onLeaderboardsLoaded,
            onReserveTapped, onWheelSpinLoaded)

    // The scene that is shown is also where new objects go.
    void Display(bool show);
    OPERATIONS(Display)

    void OnCreated() override;

private:
    template <class News, std::optional<Action> SceneDisplay::* answer>
    void Hear(const News&) {
        if (const auto& action = this->*answer) return (*action)();
        Display(false);
    }
};

} // namespace torvane
