/*
 * Ties seven events of the home to one scene's answer. Each listener is the same template with
 * another event and action: it runs the action if one is set, and hides the scene if not. Both
 * ways can end in Display, which switches the listed objects.
 */
#include "ui/shell/SceneDisplay.h"

#include "core/events/EventService.h"
#include "core/scenes/SceneEvents.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/World.h"

namespace torvane {

COMPONENT(SceneDisplay)

void SceneDisplay::OnCreated() {
    EventService& news = System<EventService>();
    news.AddListener(*this, &SceneDisplay::Hear<OnHQScenesLoaded, &SceneDisplay::onHqLoaded>);
    news.AddListener(*this, &SceneDisplay::Hear<OnCarTapped, &SceneDisplay::onCarTapped>);
    news.AddListener(*this, &SceneDisplay::Hear<OnBuildingTapped, &SceneDisplay::onBuildingTapped>);
    news.AddListener(*this, &SceneDisplay::Hear<OnShopLoaded, &SceneDisplay::onShopLoaded>);
    news.AddListener(*this, &SceneDisplay::Hear<OnLeaderboardsLoaded, &SceneDisplay::onLeaderboardsLoaded>);
    news.AddListener(*this, &SceneDisplay::Hear<OnReserveTapped, &SceneDisplay::onReserveTapped>);
    news.AddListener(*this, &SceneDisplay::Hear<OnWheelSpinLoaded, &SceneDisplay::onWheelSpinLoaded>);
}

void SceneDisplay::Display(bool show) {
    for (const Ref<SceneObject>& object : hideAndShowObjects) {
        // An object may be gone by now; the others are still switched.
        if (object) object->SetActive(show);
    }
    // Hiding leaves the active scene as it is, until another one is shown and takes over.
    if (show) World::Current().scenes.SetActive(Object().GetScene().Name());
}

} // namespace torvane
