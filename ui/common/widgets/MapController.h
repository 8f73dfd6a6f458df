#pragma once
#include "engine/ui/PointerHandler.h"
#include "engine/ui/ScrollView.h"

namespace torvane {

// Two fingers make a map larger and smaller; meanwhile it doesn't scroll.
class MapController : public Component {
public:
    void OnFrame() override;

    float smallest = 1;
    float largest = 3;
    MEMBERS(smallest, largest)
};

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

// A label that gives way to others and to pins.
class CanvasTrigger : public Component {
public:
    void OnFrame() override;

    Ref<Rectangle> ownPin;
    MEMBERS(ownPin)
};

// Joins a label to its pin, upright, from the near edge of one to that of the other.
class ConnectingLine : public Component {
public:
    void OnLateFrame() override;

    Ref<Rectangle> pin;
    Ref<Rectangle> informationPanel;
    MEMBERS(pin, informationPanel)
};

} // namespace torvane
