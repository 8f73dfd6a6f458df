#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/ui/PointerHandler.h"

namespace torvane {

// A place on the map that can be lit. A tap on it closes what lies open beside the map; one that moves the map doesn't.
class ZoneScript : public Component, public PointerHandler {
public:
    void StartGlowing() { glowPlane->SetActive(true); }
    void StopGlowing() { glowPlane->SetActive(false); }
    void StartIntenseGlowing() { intenseGlowPlane->SetActive(true); }
    void StopIntenseGlowing() { intenseGlowPlane->SetActive(false); }

    void OnStarted() override { accessible = id == 0; }
    bool OnPointerClick(const PointerEvent&) override;

    int id = 0;
    // At first zone 0 alone is.
    bool accessible = false;
    Ref<SceneObject> glowPlane;
    Ref<SceneObject> intenseGlowPlane;
    Ref<SceneObject> inventory;
    MEMBERS(id, glowPlane, intenseGlowPlane, inventory)
    OPERATIONS(StartGlowing, StopGlowing, StartIntenseGlowing, StopIntenseGlowing)
};

} // namespace torvane
