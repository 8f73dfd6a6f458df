#pragma once
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"

#include <vector>

namespace torvane {

// Makes the objects that a layout file describes.
//
//     <Object name="Lamp" position="0 2 0" active="false">
//         <Blinker m_bulb="Bulb" m_interval="0.5"/>
//         <Image name="Bulb" picture="UI/Bulb"/>
//         <Copy name="Switch" of="Prefabs/UI/Switch" Text.key="Lamp.Switch"/>
//     </Object>
//
// An element with a name is an object: its tag is the class of its first component, Object stands for none and Copy for
// a copy of another layout. An element without a name is a component of the object around it. Attributes that aren't
// the object's own set members of its components; "Text.key" sets `key` of the object Text below it.
class ObjectBuilder {
public:
    // Every object of the layout, complete and running; the first one for a template. Throws a LayoutError.
    static std::vector<SceneObject*> Build(const Template& layout, Scene& scene, SceneObject* parent);

    // What an attribute says.
    struct Assignment {
        SceneObject* object;
        // The component of the element itself; members of the object's other ones come after its own.
        Component* component;
        bool isObject;
        std::string member;
        std::string text;
        const Template* layout;
        ptrdiff_t offset;
    };
    // Throws a LayoutError.
    static void Assign(const Assignment& assignment);

private:
    ObjectBuilder(Scene& scene, SceneObject* parent) : m_scene(scene), m_parent(parent) {}

    std::vector<SceneObject*> BuildAll(const Template& layout, SceneObject* parent);
    SceneObject& BuildObject(const Template& layout, const pugi::xml_node& element, SceneObject* parent);
    void BuildContent(const Template& layout, const pugi::xml_node& element, SceneObject& object);
    void SetUp(const Template& layout, const pugi::xml_node& element, SceneObject& object, Component* component);
    static bool SetOwn(SceneObject& object, std::string_view attribute, const LayoutValue& value);
    Component& AddComponent(const Template& layout, const pugi::xml_node& element, SceneObject& object);
    Component& AddComponent(SceneObject& object, const ComponentClass& wanted);

    Scene& m_scene;
    SceneObject* m_parent;
    // What was made directly below the parent.
    std::vector<SceneObject*> m_roots;
    std::vector<Assignment> m_assignments;
    // Added because others need them, and not described by an element of their own yet.
    std::vector<Component*> m_needed;
    // The copied layouts, which the assignments point into.
    std::vector<std::shared_ptr<const Template>> m_layouts;
};

} // namespace torvane
