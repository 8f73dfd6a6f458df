#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/ui/PointerHandler.h"

#include <map>
#include <vector>

namespace torvane {

class UserInterface;

// Brings touches to the components that lie under them.
class Pointer {
public:
    // In units; a finger never holds quite still.
    static constexpr float kDragThreshold = 14;

    explicit Pointer(UserInterface& interface) : m_interface(interface) {}

    void BeginFrame();

    // The foremost object under a point of the screen whose graphics catch touches; none where only the scene is.
    SceneObject* ObjectAt(Vector2 pixel) const;
    bool IsOverInterface(Vector2 pixel) const { return ObjectAt(pixel) != nullptr; }
    bool IsOverInterface() const;
    // The object that typed text goes to.
    SceneObject* Focus() const { return m_focus.Get(); }
    void SetFocus(SceneObject* object) { m_focus = object; }

private:
    // What one touch has begun.
    struct Press {
        Ref<SceneObject> target;
        // Those that heard of it.
        std::vector<Ref<Component>> touched;
        Ref<Component> pressed;
        Ref<Component> dragged;
        Vector2 start;
        bool isDrag = false;
        // No widget lay there.
        bool isOnScene = false;
        // He can't have seen yet what he presses there: he may hold or drag it, but that is no click.
        bool isTooEarly = false;
    };

    void Begin(const PointerEvent& event);
    void Move(const PointerEvent& event, Press& press);
    void Lift(const PointerEvent& event, Press& press);
    void End(const PointerEvent& event, Press& press);
    void Turn(float notches);
    void Hover(const PointerEvent& event, SceneObject* target);
    // The first component from the target upwards that takes it.
    template <class Offer>
    static Component* FindTaker(SceneObject* target, Offer&& offer);

    UserInterface& m_interface;
    std::map<int, Press> m_presses;
    Ref<SceneObject> m_hovered;
    Ref<SceneObject> m_focus;
};

} // namespace torvane
