/*
 * Lays a pulsing light over each given control to draw the player's eye. CreateNew first removes
 * the lights of the previous call, so only one set exists at a time, and DestroyLast removes them
 * without making new ones.
 */
#include "ui/shell/CallToActionManager.h"

#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"

namespace torvane {

COMPONENT(CallToActionManager)

namespace {

// Its own, or that of what it shows first.
const Image* ShapeOf(const SceneObject& control) {
    if (const Image* own = control.Get<Image>()) return own;
    // Only the first child is looked at; a picture deeper down or in a later child isn't found.
    return control.Children().empty() ? nullptr : control.Children().front()->Get<Image>();
}

} // namespace

void CallToActionManager::CreateNew(const std::vector<Ref<SceneObject>>& parents) {
    DestroyLast();
    for (const Ref<SceneObject>& parent : parents) {
        const Image* shape = ShapeOf(*parent);
        if (!shape) {
            Log::Warning("There is nothing to light at " + parent->Name());
            continue;
        }
        SceneObject& light = Copy(*highlight, &shape->Object());
        auto& glow = *light.Get<Image>();
        // The light takes over the outline and picture of the shape, so that it covers it exactly.
        light.Get<Rectangle>()->outline = shape->Object().Get<Rectangle>()->outline;
        glow.picture = shape->picture;
        FadeTo(glow, 0.5f, 0.6f).SetLoops(-1, Tween::Repeat::ThereAndBack);
        m_lastCreated.emplace_back(light);
    }
}

void CallToActionManager::DestroyLast() {
    for (const Ref<SceneObject>& light : std::exchange(m_lastCreated, {})) {
        // A light hangs below the control's image and may already have gone with it.
        if (light) Destroy(*light);
    }
}

} // namespace torvane
