/*
 * Turns a layout document into objects in two passes. The first walks the elements, creates
 * incomplete objects with their components and collects what the attributes say as assignments;
 * the second sets them, when every object that a text may name is there. Only then are the roots
 * remembered for live changes and completed. A copied layout is built by the same walk, and its
 * assignments come before those of the Copy element, so the latter win.
 */
#include "engine/scene/ObjectBuilder.h"

#include "engine/base/Contains.h"
#include "engine/scene/LiveLayouts.h"
#include "engine/scene/World.h"

namespace torvane {
namespace {

bool IsObject(const pugi::xml_node& element) { return !element.attribute("name").empty(); }
bool IsPart(const pugi::xml_node& element) { return std::string_view(element.name()) == "Part"; }

} // namespace

std::vector<SceneObject*> ObjectBuilder::Build(const Template& layout, Scene& scene, SceneObject* parent) {
    ObjectBuilder builder(scene, parent);
    const std::vector<SceneObject*>& roots = builder.m_roots;
    try {
        builder.BuildAll(layout, parent);
        for (const Assignment& assignment : builder.m_assignments) Assign(assignment);
    } catch (...) {
        // Only the roots need destroying, since everything else hangs below them. The caller gets
        // either the whole layout or nothing.
        for (SceneObject* root : roots) DestroyNow(*root);
        throw;
    }
    for (SceneObject* root : roots) System<LiveLayouts>().Remember(*root, layout);
    // Members of all roots are set before the first one is completed, so roots may refer to each
    // other.
    for (SceneObject* root : roots) root->Complete();
    return roots;
}

// A scene's document is a <Scene> around its objects; a template's is the object itself.
std::vector<SceneObject*> ObjectBuilder::BuildAll(const Template& layout, SceneObject* parent) {
    const pugi::xml_node root = layout.Root();
    std::vector<SceneObject*> objects;
    // Stays on the stack while its elements are built and no longer, so one layout may be copied
    // twice side by side but not within itself.
    m_open.push_back(&layout);
    if (IsObject(root)) {
        objects.push_back(&BuildObject(layout, root, parent));
    } else {
        for (const pugi::xml_node element : root.children()) {
            if (element.type() == pugi::node_element) objects.push_back(&BuildObject(layout, element, parent));
        }
    }
    m_open.pop_back();
    return objects;
}

SceneObject& ObjectBuilder::BuildObject(const Template& layout, const pugi::xml_node& element, SceneObject* parent) {
    const std::string_view tag = element.name();
    const std::string name = element.attribute("name").value();
    if (tag == "Copy") {
        const auto original = System<Resources>().Find<Template>(element.attribute("of").value());
        if (!original) {
            throw LayoutError(layout.Place(element.offset_debug()) + ": there is no layout \"" +
                              element.attribute("of").value() + "\"");
        }
        // If A copies B and B copies A, both are open when A is met again. Without this the
        // recursion wouldn't end.
        if (Contains(m_open, original.get())) {
            throw LayoutError(layout.Place(element.offset_debug()) + ": the layout copies itself");
        }
        SceneObject& copy = *BuildAll(*original, parent).front();
        // The assignments gathered from the original hold views into its document, so it's kept
        // until they have been set.
        m_layouts.push_back(original);
        copy.SetName(name);
        Take(layout, element, copy, nullptr, m_assignments);
        // No component counts as described yet, so a component element in the Copy first speaks of
        // one that the original brought along.
        BuildContent(layout, element, copy);
        return copy;
    }
    SceneObject& object = m_scene.CreateIncomplete(name, parent);
    // This also catches the object that a Copy at the top makes, since BuildAll passes the same
    // parent down. The Copy branch therefore adds no root itself.
    if (parent == m_parent) m_roots.push_back(&object);
    Component* first = nullptr;
    if (tag != "Object") first = &DescribedComponent(layout, element, object, {});
    Take(layout, element, object, first, m_assignments);
    // The tag's own component is described already, so an unnamed element of the same class inside
    // adds a second one. For Object the entry is null and matches nothing.
    BuildContent(layout, element, object, {first});
    return object;
}

void ObjectBuilder::BuildContent(const Template& layout, const pugi::xml_node& element, SceneObject& object,
                                 std::vector<Component*> described) {
    for (const pugi::xml_node inner : element.children()) {
        if (inner.type() != pugi::node_element) continue;
        // Has to come before the test for objects: a Part has a name too and would be built as a
        // new object.
        if (IsPart(inner)) {
            SceneObject* part = FindPart(object, inner.attribute("name").value());
            if (!part) {
                throw LayoutError(layout.Place(inner.offset_debug()) + ": " + object.Name() + " has no part \"" +
                                  inner.attribute("name").value() + "\"");
            }
            Take(layout, inner, *part, nullptr, m_assignments);
            // Parts are looked up while building, so a Part can only name what the copy or an
            // earlier element has made.
            BuildContent(layout, inner, *part);
        } else if (IsObject(inner)) {
            BuildObject(layout, inner, &object);
        } else {
            described.push_back(&DescribedComponent(layout, inner, object, described));
            Take(layout, inner, object, described.back(), m_assignments);
        }
    }
}

Component& ObjectBuilder::DescribedComponent(const Template& layout, const pugi::xml_node& element, SceneObject& object,
                                             const std::vector<Component*>& described) {
    const ComponentClass* wanted = ComponentClass::Find(element.name());
    if (!wanted) {
        throw LayoutError(layout.Place(element.offset_debug()) + ": there is no component " + element.name());
    }
    // What another component needed, or what a copy has from its layout, is there already, and this element describes
    // it.
    for (Component* component : object.Components()) {
        // The class has to be the very same here, while a need in AddComponent is also met by any
        // component that passes isA. Of two equal elements, the first takes the component that is
        // there and the second finds it described and adds another.
        if (ComponentClass::Of(*component) == wanted && !Contains(described, component)) return *component;
    }
    return AddComponent(object, *wanted);
}

Component& ObjectBuilder::AddComponent(SceneObject& object, const ComponentClass& wanted) {
    for (const std::string_view name : wanted.needs) {
        const ComponentClass* needed = ComponentClass::Find(name);
        if (!needed) throw LayoutError(std::string(wanted.name) + " needs the unknown component " + std::string(name));
        if (std::ranges::none_of(object.Components(), [&](const Component* has) { return needed->isA(*has); })) {
            // Needs are added first and with their own needs: if A needs B and B needs C, they
            // come as C, B, A.
            AddComponent(object, *needed);
        }
    }
    return wanted.add(object);
}

// Members are set when everything is there, because they may name objects that stand further down.
void ObjectBuilder::Take(const Template& layout, const pugi::xml_node& element, SceneObject& object,
                         Component* component, std::vector<Assignment>& assignments) {
    const ptrdiff_t offset = element.offset_debug();
    const bool isObject = IsObject(element);
    // New anchors may do away with an older size, and what this element says of it comes after that.
    for (const bool isSize : {false, true}) {
        for (const pugi::xml_attribute attribute : element.attributes()) {
            const std::string_view member = attribute.name();
            // The first round takes everything else and the second the sizes, also those of parts
            // such as "Text.size". Within a round the order of the document holds.
            if (member.ends_with("size") != isSize) continue;
            assignments.push_back({&object, component, isObject, member, attribute.value(), &layout, offset});
        }
    }
    // Text between the tags counts as the member "text" of the element's component. It comes last
    // and so wins over an attribute of that name; without a component it's left out.
    if (const std::string_view text = element.text().get(); !text.empty() && component) {
        assignments.push_back({&object, component, false, "text", text, &layout, offset});
    }
}

ObjectBuilder::Target ObjectBuilder::TargetOf(const Assignment& assignment) {
    const std::string_view member = assignment.member;
    // The last dot divides: "Row2.Text.key" gives the path "Row2.Text" and the member "key".
    // Without a dot the object itself is meant.
    const size_t dot = member.rfind('.');
    if (dot == std::string_view::npos) return {assignment.object, member};
    const std::string_view path = member.substr(0, dot);
    if (SceneObject* part = FindPart(*assignment.object, path)) return {part, member.substr(dot + 1)};
    throw LayoutError(assignment.object->Name() + " has no part \"" + std::string(path) + "\"");
}

void ObjectBuilder::Assign(const Assignment& assignment) {
    try {
        const auto [object, member] = TargetOf(assignment);
        const bool isOfPart = object != assignment.object;
        Component* component = isOfPart ? nullptr : assignment.component;
        // Names in the text are looked up from the object that is meant, so for "Text.key" the
        // search starts at Text and not at the element's object.
        const LayoutValue value{assignment.text, *object};
        const auto assign = [&, name = member](Component* candidate) {
            const ComponentClass* known = ComponentClass::Of(*candidate);
            return known && known->assign(*candidate, name, value);
        };
        if (component && assign(component)) return;
        // An element without a name speaks for its own component only. Otherwise the object's
        // components are asked in turn until one takes the member, and the object's own attributes
        // come last.
        if (assignment.isObject || isOfPart) {
            if (std::ranges::any_of(object->Components(), assign) || SetOwn(*object, member, value)) return;
        }
        throw LayoutError(object->Name() + " has no \"" + std::string(member) + "\"");
    } catch (const std::exception& error) {
        // Errors from reading the text, finding the part or finding the member all pass through
        // here, and so get the place in the file and the member's name in front.
        throw LayoutError(assignment.layout->Place(assignment.offset) + ": " + std::string(assignment.member) + ": " +
                          error.what());
    }
}

bool ObjectBuilder::SetOwn(SceneObject& object, std::string_view attribute, const LayoutValue& value) {
    // The type of the start value chooses how the text is read: a Vector3 takes three numbers, a
    // Quaternion three angles, and an int or bool is read as JSON.
    const auto read = [&]<class T>(T initial) {
        ReadLayoutValue(value, initial);
        return initial;
    };
    // Both were used while building. They count as known here, or Assign would report them as
    // missing members.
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
