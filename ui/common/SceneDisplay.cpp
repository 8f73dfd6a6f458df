/*
 * Switches a list of objects on or off together, and on showing makes the component's own scene
 * the active one. It subscribes to the screen events once, on creation; BottomPanelController
 * raises several of them when a tab opens.
 */
#include "ui/common/SceneDisplay.h"

#include "core/events/EventService.h"
#include "core/scenes/SceneEvents.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/World.h"

namespace torvane {

COMPONENT(SceneDisplay)

void SceneDisplay::OnCreated() {
    EventService& news = System<EventService>();
    news.AddListener(*this, &SceneDisplay::Hear<OnHQScenesLoaded, &SceneDisplay::OnHqLoaded>);
    // The namespace is spelled out because inside this class the bare name means the handler of
    // the same name.
    news.AddListener(*this, &SceneDisplay::Hear<torvane::OnCarTapped, &SceneDisplay::OnCarTapped>);
    news.AddListener(*this, &SceneDisplay::Hear<torvane::OnBuildingTapped, &SceneDisplay::OnBuildingTapped>);
    news.AddListener(*this, &SceneDisplay::Hear<torvane::OnShopLoaded, &SceneDisplay::OnShopLoaded>);
    news.AddListener(*this, &SceneDisplay::Hear<torvane::OnLeaderboardsLoaded, &SceneDisplay::OnLeaderboardsLoaded>);
    news.AddListener(*this, &SceneDisplay::Hear<torvane::OnReserveTapped, &SceneDisplay::OnReserveTapped>);
    news.AddListener(*this, &SceneDisplay::Hear<torvane::OnWheelSpinLoaded, &SceneDisplay::OnWheelSpinLoaded>);
}

void SceneDisplay::Display(bool show) {
    for (const Ref<SceneObject>& object : hideAndShowObjects) {
        // Empty references in the list are skipped.
        if (object) object->SetActive(show);
    }
    // Hiding leaves the active scene as it is.
    if (show) World::Current().scenes.SetActive(Object().GetScene().Name());
}

} // namespace torvane
