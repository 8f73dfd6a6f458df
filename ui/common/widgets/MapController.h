#pragma once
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

// A place on the map that can be lit.
class ZoneScript : public Component {
public:
    void StartGlowing() { glowPlane->SetActive(true); }
    void StopGlowing() { glowPlane->SetActive(false); }
    void StartIntenseGlowing() { intenseGlowPlane->SetActive(true); }
    void StopIntenseGlowing() { intenseGlowPlane->SetActive(false); }

    Ref<SceneObject> glowPlane;
    Ref<SceneObject> intenseGlowPlane;
    MEMBERS(glowPlane, intenseGlowPlane)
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
