#pragma once
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"

#include <vector>

namespace torvane {

// Makes the objects that a layout file describes.
//
//     <Object name="Lamp" position="0 2 0" active="false">
//         <Blinker bulb="Bulb" interval="0.5"/>
//         <Image name="Bulb" picture="UI/Bulb"/>
//         <Copy name="Switch" of="Prefabs/UI/Switch" Text.key="Lamp.Switch"/>
//     </Object>
//
// An element with a name is an object: its tag is the class of its first component, Object stands for none and Copy for
// a copy of another layout. An element without a name is a component of the object around it. Attributes that aren't
// the object's own set members of its components; "Text.key" sets `key` of the object Text below it, and
// "Row2.Text.key" that of the one below Row2. <Part name="Row2"> in a copy stands for what the copied layout has by
// that name, and gives it more components and objects.
class ObjectBuilder {
public:
    // Every object of the layout, complete and running; the first one for a template. Throws a LayoutError.
    static std::vector<SceneObject*> Build(const Template& layout, Scene& scene, SceneObject* parent);

    // What an attribute says, in the words of its layout's document.
    struct Assignment {
        SceneObject* object;
        // The component of the element itself; members of the object's other ones come after its own.
        Component* component;
        bool isObject;
        std::string_view member;
        std::string_view text;
        const Template* layout;
        ptrdiff_t offset;
    };
    // The object and the member that are meant; "Text.key" speaks of another object. Throws a LayoutError.
    using Target = std::pair<SceneObject*, std::string_view>;
    static Target TargetOf(const Assignment& assignment);
    // Throws a LayoutError.
    static void Assign(const Assignment& assignment);
    // What an element says about its object or component, in the order in which it has to be set.
    static void Take(const Template& layout, const pugi::xml_node& element, SceneObject& object, Component* component,
                     std::vector<Assignment>& assignments);

private:
    ObjectBuilder(Scene& scene, SceneObject* parent) : m_scene(scene), m_parent(parent) {}

    std::vector<SceneObject*> BuildAll(const Template& layout, SceneObject* parent);
    SceneObject& BuildObject(const Template& layout, const pugi::xml_node& element, SceneObject* parent);
    // `described` are the components that have an element already.
    void BuildContent(const Template& layout, const pugi::xml_node& element, SceneObject& object,
                      std::vector<Component*> described = {});
    static bool SetOwn(SceneObject& object, std::string_view attribute, const LayoutValue& value);
    static Component& DescribedComponent(const Template& layout, const pugi::xml_node& element, SceneObject& object,
                                         const std::vector<Component*>& described);
    static Component& AddComponent(SceneObject& object, const ComponentClass& wanted);

    Scene& m_scene;
    SceneObject* m_parent;
    // What was made directly below the parent.
    std::vector<SceneObject*> m_roots;
    std::vector<Assignment> m_assignments;
    // Those that are being built, each within the one before it.
    std::vector<const Template*> m_open;
    // The copied layouts, which the assignments point into.
    std::vector<std::shared_ptr<const Template>> m_layouts;
};

} // namespace torvane
