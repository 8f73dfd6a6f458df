#include "engine/scene/ObjectBuilder.h"

#include "engine/scene/LiveLayouts.h"
#include "engine/scene/World.h"

namespace torvane {
namespace {

bool IsObject(const pugi::xml_node& element) { return !element.attribute("name").empty(); }

} // namespace

std::vector<SceneObject*> ObjectBuilder::Build(const Template& layout, Scene& scene, SceneObject* parent) {
    ObjectBuilder builder(scene, parent);
    const std::vector<SceneObject*>& roots = builder.m_roots;
    try {
        builder.BuildAll(layout, parent);
        for (const Assignment& assignment : builder.m_assignments) Assign(assignment);
    } catch (...) {
        for (SceneObject* root : roots) DestroyNow(*root);
        throw;
    }
    for (SceneObject* root : roots) World::Current().System<LiveLayouts>().Remember(*root, layout);
    for (SceneObject* root : roots) root->Complete();
    return roots;
}

// A scene's document is a <Scene> around its objects; a template's is the object itself.
std::vector<SceneObject*> ObjectBuilder::BuildAll(const Template& layout, SceneObject* parent) {
    const pugi::xml_node root = layout.Root();
    std::vector<SceneObject*> objects;
    if (IsObject(root)) {
        objects.push_back(&BuildObject(layout, root, parent));
    } else {
        for (const pugi::xml_node element : root.children()) {
            if (element.type() == pugi::node_element) objects.push_back(&BuildObject(layout, element, parent));
        }
    }
    return objects;
}

SceneObject& ObjectBuilder::BuildObject(const Template& layout, const pugi::xml_node& element, SceneObject* parent) {
    const std::string_view tag = element.name();
    const std::string name = element.attribute("name").value();
    if (tag == "Copy") {
        const auto original = World::Current().System<Resources>().Load<Template>(element.attribute("of").value());
        if (!original) {
            throw LayoutError(layout.Place(element.offset_debug()) + ": there is no layout \"" +
                              element.attribute("of").value() + "\"");
        }
        SceneObject& copy = *BuildAll(*original, parent).front();
        m_layouts.push_back(original);
        copy.SetName(name);
        SetUp(layout, element, copy, nullptr);
        BuildContent(layout, element, copy);
        return copy;
    }
    SceneObject& object = m_scene.CreateIncomplete(name, parent);
    if (parent == m_parent) m_roots.push_back(&object);
    Component* first = nullptr;
    if (tag != "Object") first = &AddComponent(layout, element, object);
    SetUp(layout, element, object, first);
    BuildContent(layout, element, object);
    return object;
}

void ObjectBuilder::BuildContent(const Template& layout, const pugi::xml_node& element, SceneObject& object) {
    for (const pugi::xml_node inner : element.children()) {
        if (inner.type() != pugi::node_element) continue;
        if (IsObject(inner)) {
            BuildObject(layout, inner, &object);
        } else {
            SetUp(layout, inner, object, &AddComponent(layout, inner, object));
        }
    }
}

Component& ObjectBuilder::AddComponent(const Template& layout, const pugi::xml_node& element, SceneObject& object) {
    const ComponentClass* wanted = ComponentClass::Find(element.name());
    if (!wanted) {
        throw LayoutError(layout.Place(element.offset_debug()) + ": there is no component " + element.name());
    }
    // What another component needed is there already, and this element describes it.
    const auto needed = std::ranges::find_if(m_needed, [&](const Component* component) {
        return &component->Object() == &object && ComponentClass::Of(*component) == wanted;
    });
    if (needed == m_needed.end()) return AddComponent(object, *wanted);
    Component& component = **needed;
    m_needed.erase(needed);
    return component;
}

Component& ObjectBuilder::AddComponent(SceneObject& object, const ComponentClass& wanted) {
    for (const std::string_view name : wanted.needs) {
        const ComponentClass* needed = ComponentClass::Find(name);
        if (!needed) throw LayoutError(std::string(wanted.name) + " needs the unknown component " + std::string(name));
        if (std::ranges::none_of(object.Components(), [&](const Component* has) { return needed->isA(*has); })) {
            m_needed.push_back(&AddComponent(object, *needed));
        }
    }
    return wanted.add(object);
}

// Members are set when everything is there, because they may name objects that stand further down.
void ObjectBuilder::SetUp(const Template& layout, const pugi::xml_node& element, SceneObject& object,
                          Component* component) {
    const ptrdiff_t offset = element.offset_debug();
    for (const pugi::xml_attribute attribute : element.attributes()) {
        m_assignments.push_back(
            {&object, component, IsObject(element), attribute.name(), attribute.value(), &layout, offset});
    }
    if (const std::string_view text = element.text().get(); !text.empty() && component) {
        m_assignments.push_back({&object, component, false, "text", std::string(text), &layout, offset});
    }
}

void ObjectBuilder::Assign(const Assignment& assignment) {
    try {
        SceneObject* object = assignment.object;
        std::string_view member = assignment.member;
        Component* component = assignment.component;
        const size_t dot = member.rfind('.');
        if (dot != std::string_view::npos) {
            object = &LayoutValue{{}, *object}.FindObject(member.substr(0, dot));
            member = member.substr(dot + 1);
            component = nullptr;
        }
        const LayoutValue value{assignment.text, *object};
        const auto assign = [&](Component* candidate) {
            const ComponentClass* known = ComponentClass::Of(*candidate);
            return known && known->assign(*candidate, member, value);
        };
        if (component && assign(component)) return;
        if (assignment.isObject || dot != std::string_view::npos) {
            if (std::ranges::any_of(object->Components(), assign) || SetOwn(*object, member, value)) return;
        }
        throw LayoutError(object->Name() + " has no \"" + std::string(member) + "\"");
    } catch (const std::exception& error) {
        throw LayoutError(assignment.layout->Place(assignment.offset) + ": " + assignment.member + ": " + error.what());
    }
}

bool ObjectBuilder::SetOwn(SceneObject& object, std::string_view attribute, const LayoutValue& value) {
    const auto read = [&]<class T>(T initial) {
        ReadLayoutValue(value, initial);
        return initial;
    };
    if (attribute == "name" || attribute == "of") return true;
    if (attribute == "active") {
        object.SetActive(read(true));
    } else if (attribute == "tag") {
        object.SetTag(read(std::string()));
    } else if (attribute == "layer") {
        object.SetLayer(read(0));
    } else if (attribute == "position") {
        object.SetLocalPosition(read(Vector3()));
    } else if (attribute == "rotation") {
        object.SetLocalRotation(read(Quaternion()));
    } else if (attribute == "scale") {
        object.SetLocalScale(read(Vector3()));
    } else {
        return false;
    }
    return true;
}

} // namespace torvane
