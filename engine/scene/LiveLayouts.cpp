/*
 * Brings changed layout files into objects that already stand. Remember notes a root with the path
 * of its layout, and Refresh loads the changed files anew while keeping the versions they replace.
 * Update then reads a root's layout twice against the same live objects, once with the old
 * versions and once with the new, and assigns what differs. Reading makes no objects or
 * components, so an element without a counterpart is passed over.
 */
#include "engine/scene/LiveLayouts.h"

#include "engine/base/FindIn.h"
#include "engine/scene/Failure.h"
#include "engine/scene/World.h"

#include <set>

namespace torvane {

class LiveLayouts::Statements {
public:
    explicit Statements(const Versions& versions) : m_versions(versions) {}

    void Read(const std::string& path, SceneObject& object) {
        const auto layout = Find(path);
        if (!layout) return;
        // The assignments hold views and pointers into the layout's document, so it must live as
        // long as they do.
        m_layouts.push_back(layout);
        const pugi::xml_node root = layout->Root();
        const bool isScene = root.attribute("name").empty();
        // A scene's root has no name, so the object's own element is looked up by name. When there
        // is none, the empty node yields no statements.
        Read(*layout, isScene ? root.find_child_by_attribute("name", object.Name().c_str()) : root, object);
    }
    const std::vector<ObjectBuilder::Assignment>& All() const { return m_all; }

private:
    std::shared_ptr<const Template> Find(std::string_view path) const {
        const auto found = m_versions.find(path);
        return found != m_versions.end() ? found->second : System<Resources>().Find<Template>(path);
    }

    void Read(const Template& layout, const pugi::xml_node& element, SceneObject& object) {
        const std::string_view tag = element.name();
        // The copied layout speaks first, so what the Copy element itself says comes later and
        // wins, as it does when building.
        if (tag == "Copy") Read(element.attribute("of").value(), object);
        TakeAttributes(layout, element, object);
        std::map<std::string_view, size_t> seen;
        for (const pugi::xml_node inner : element.children()) {
            if (inner.type() != pugi::node_element) continue;
            const std::string_view name = inner.attribute("name").value();
            if (name.empty()) {
                TakeAttributes(layout, inner, object);
            } else if (std::string_view(inner.name()) == "Part") {
                if (SceneObject* part = FindPart(object, name)) Read(layout, inner, *part);
            } else if (SceneObject* child = Child(object, name, seen[name]++)) {
                Read(layout, inner, *child);
            }
        }
    }

    static SceneObject* Child(const SceneObject& object, std::string_view name, size_t place) {
        for (SceneObject* child : object.Children()) {
            // The place is counted down only on a matching name, because && stops before it
            // otherwise.
            if (child->Name() == name && place-- == 0) return child;
        }
        return nullptr;
    }

    void TakeAttributes(const Template& layout, const pugi::xml_node& element, SceneObject& object) {
        const ComponentClass* described = ComponentClass::Find(element.name());
        const auto* component =
            FindWhere(object.Components(), [&](const Component* has) { return ComponentClass::Of(*has) == described; });
        ObjectBuilder::Take(layout, element, object, component ? *component : nullptr, m_all);
    }

    const Versions& m_versions;
    std::vector<std::shared_ptr<const Template>> m_layouts;
    std::vector<ObjectBuilder::Assignment> m_all;
};

void LiveLayouts::Remember(SceneObject& root, const Template& layout) {
    // Dead roots are swept out only when the list is full, just before it would have to grow.
    if (m_built.size() == m_built.capacity()) std::erase_if(m_built, [](const Built& built) { return !built.root; });
    m_built.push_back({root, layout.Path()});
}

void LiveLayouts::Refresh(const std::vector<std::string>& changedPaths) {
    Resources& resources = System<Resources>();
    Versions before;
    for (const std::string& path : changedPaths) {
        Guarded(path, [&] {
            const auto old = resources.Find<Template>(path);
            // The old version is fetched before this, since afterwards a Find reads the file
            // again. If that fails, the old one is put back and the error goes on to Guarded.
            resources.Forget(path);
            if (!old) return;
            try {
                resources.Find<Template>(path);
                before[path] = old;
            } catch (...) {
                resources.Put(path, old);
                throw;
            }
        });
    }
    if (before.empty()) return;
    // All roots are visited, because a changed layout may be copied inside another one. The loop
    // walks a copy, so that a Remember during an update can't disturb it.
    for (const Built& built : std::vector<Built>(m_built)) {
        if (built.root) Guarded(built.layout, [&] { Update(built, before); });
    }
}

void LiveLayouts::Update(const Built& built, const Versions& before) const {
    Statements old(before);
    old.Read(built.layout, *built.root);
    // Statements keeps only a reference to its versions, so this empty map needs a name and has to
    // outlive `now`.
    const Versions none;
    Statements now(none);
    now.Read(built.layout, *built.root);
    // A later statement on the same member wins, so it's made again behind a new one.
    std::set<ObjectBuilder::Target> changed;
    for (const ObjectBuilder::Assignment& assignment : now.All()) {
        const ObjectBuilder::Target target = ObjectBuilder::TargetOf(assignment);
        const bool isKnown = std::ranges::any_of(old.All(), [&](const ObjectBuilder::Assignment& known) {
            // The offset is left out of the comparison, because an edit further up shifts
            // everything behind it.
            return known.text == assignment.text && known.member == assignment.member &&
                   known.object == assignment.object && known.component == assignment.component;
        });
        if (!isKnown) changed.insert(target);
        // New anchors may have done away with the size.
        if (!isKnown && target.second == "anchors") changed.insert({target.first, "size"});
        // If a copied layout's size goes from "100 40" to "120 40" while the Copy element says "80
        // 40", the new 120 is set first and then the unchanged 80 again, so 80 stays.
        if (changed.contains(target)) ObjectBuilder::Assign(assignment);
    }
}

} // namespace torvane
