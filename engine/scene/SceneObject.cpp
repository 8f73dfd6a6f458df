/*
 * Keeps the tree of scene objects: who hangs on whom, where each one stands in the world and
 * whether it is active. World poses are worked out when asked for and marked stale downwards on a
 * change, while activity is pushed down at once, calling hooks on the way. An object's end takes
 * two steps: Leave takes it out of its siblings, and Finish later runs the last hooks and ends the
 * whole tree, whose memory the caller's Keeps hold.
 */
#include "engine/scene/SceneObject.h"

#include "engine/scene/Failure.h"
#include "engine/scene/World.h"

namespace torvane {

SceneObject::~SceneObject() = default;

SceneObject* SceneObject::Child(std::string_view name) const {
    for (SceneObject* child : m_children) {
        if (child->m_name == name) return child;
    }
    return nullptr;
}

// Depends on the current parent and scene, so whoever changes either has to erase the object from
// this list before and add it after.
std::vector<SceneObject*>& SceneObject::Siblings() const { return m_parent ? m_parent->m_children : m_scene->m_roots; }

int SceneObject::SiblingIndex() const {
    const auto& siblings = Siblings();
    return static_cast<int>(std::ranges::find(siblings, this) - siblings.begin());
}

void SceneObject::SetSiblingIndex(int index) {
    auto& siblings = Siblings();
    std::erase(siblings, this);
    // Clamped after the removal, so the index is the place in the finished list: with a, b, c,
    // moving a to 5 clamps to 2 and gives b, c, a.
    siblings.insert(siblings.begin() + std::clamp(index, 0, static_cast<int>(siblings.size())), this);
}

bool SceneObject::IsBelow(const SceneObject& ancestor) const {
    for (const SceneObject* object = m_parent; object; object = object->m_parent) {
        if (object == &ancestor) return true;
    }
    return false;
}

void SceneObject::SetParent(SceneObject* parent, Keeping keeping) {
    // What is destroyed in this frame ends where it was.
    if (parent == m_parent || m_isLeaving) return;
    if (parent && (parent == this || parent->IsBelow(*this))) {
        throw std::logic_error(m_name + " can't hang on " + parent->m_name + ", which hangs on it");
    }
    // Has to be read before the parent changes, since it is worked out through the parent.
    const Pose world = WorldPose();
    std::erase(Siblings(), this);
    m_parent = parent;
    if (parent) SetScene(*parent->m_scene);
    Siblings().push_back(this);

    // Under an unturned, unscaled parent at x = 10, an object at x = 12 gets the local x = 2.
    // Otherwise the local pose stays and the object moves.
    if (keeping == Keeping::WorldPose) m_localPose = parent ? parent->WorldPose().ToInner(world) : world;
    m_isWorldPoseStale = false;
    MarkPoseStale();
    // Comes last because it can call hooks, which should find the tree and poses settled.
    RefreshActive(!parent || parent->m_isActive);
}

void SceneObject::MoveToScene(Scene& scene) {
    if (m_isLeaving) return;
    std::erase(Siblings(), this);
    SetScene(scene);
    Siblings().push_back(this);
}

void SceneObject::SetScene(Scene& scene) {
    m_scene = &scene;
    for (SceneObject* child : m_children) child->SetScene(scene);
    for (SceneObject* child : m_leaving) child->SetScene(scene);
}

void SceneObject::SetLocalPose(const Pose& pose) {
    if (pose == m_localPose) return;
    m_localPose = pose;
    MarkPoseStale();
}

const Pose& SceneObject::WorldPose() const {
    // Asking the parent first refreshes all stale ancestors too. So a fresh object never has a
    // stale one above it, and MarkPoseStale may stop at the first stale object.
    if (m_isWorldPoseStale) {
        m_worldPose = m_parent ? m_parent->WorldPose() * m_localPose : m_localPose;
        m_isWorldPoseStale = false;
    }
    return m_worldPose;
}

void SceneObject::SetWorldPosition(Vector3 position) {
    SetLocalPosition(m_parent ? m_parent->WorldPose().ToInner(position) : position);
}

void SceneObject::SetWorldRotation(Quaternion rotation) {
    SetLocalRotation(m_parent ? m_parent->WorldPose().rotation.Inverse() * rotation : rotation);
}

// Where an object is stale, everything below it is too.
void SceneObject::MarkPoseStale() {
    if (m_isWorldPoseStale) return;
    m_isWorldPoseStale = true;
    for (SceneObject* child : m_children) child->MarkPoseStale();
}

void SceneObject::Attach(Component& component) {
    component.m_object = this;
    m_components.push_back(&component);
    ++m_componentRevision;
    // On an object still being put together the hooks wait for Complete.
    if (m_isComplete) {
        component.CallCreated();
        component.RefreshActive();
    }
}

void SceneObject::Complete() {
    // The whole tree is marked before any hook runs: RefreshActive keeps incomplete objects
    // inactive, and a component that a hook attaches gets its own hooks at once.
    MarkComplete();
    CallCreated();
    RefreshActive(!m_parent || m_parent->m_isActive);
}

void SceneObject::MarkComplete() {
    m_isComplete = true;
    for (SceneObject* child : m_children) child->MarkComplete();
}

// The hooks below may add, move and destroy objects, so each walk goes over a copy of references.
template <class T>
static std::vector<Ref<T>> References(const std::vector<T*>& list) {
    return {list.begin(), list.end()};
}

void SceneObject::CallCreated() {
    for (const Ref<Component>& component : References(m_components)) {
        if (component) component->CallCreated();
    }
    for (const Ref<SceneObject>& child : References(m_children)) {
        if (child) child->CallCreated();
    }
}

void SceneObject::SetActive(bool active) {
    m_isSelfActive = active;
    RefreshActive(!m_parent || m_parent->m_isActive);
}

void SceneObject::RefreshActive(bool isParentActive) {
    const bool active = m_isComplete && m_isSelfActive && isParentActive;
    // The objects below depend only on this result, so when it is unchanged they need no visit.
    if (active == m_isActive) return;
    m_isActive = active;
    for (const Ref<Component>& component : References(m_components)) {
        if (!component) continue;
        if (!active) component->StopAllRoutines();
        component->RefreshActive();
    }
    for (const Ref<SceneObject>& child : References(m_children)) {
        // A hook may have moved the child, which SetParent then refreshed under its new parent.
        // The member is passed, not the local, because a hook may also have switched this object
        // again.
        if (child && child->m_parent == this) child->RefreshActive(m_isActive);
    }
}

void SceneObject::Leave() {
    // From here on SetParent and MoveToScene do nothing, so the object stays in the leaving list
    // from which Finish erases it.
    m_isLeaving = true;
    std::erase(Siblings(), this);
    (m_parent ? m_parent->m_leaving : m_scene->m_leaving).push_back(this);
}

void SceneObject::Finish(std::vector<Keep>& memory) {
    // Deactivates first, so that components go inactive before they are told of their destruction.
    RefreshActive(false);
    CallDestroyed();
    std::erase(m_parent ? m_parent->m_leaving : m_scene->m_leaving, this);
    EndTree(memory);
}

void SceneObject::CallDestroyed() {
    for (const Ref<Component>& component : References(m_components)) {
        if (component) component->CallDestroyed();
    }
    for (const auto& list : {References(m_children), References(m_leaving)}) {
        for (const Ref<SceneObject>& child : list) {
            if (child) child->CallDestroyed();
        }
    }
}

void SceneObject::EndTree(std::vector<Keep>& memory) {
    for (Component* component : m_components) {
        // The Keep has to come before End, which otherwise deletes the component at once. No hooks
        // run in this walk, so it can use the lists themselves.
        memory.emplace_back(*component);
        component->End();
    }
    for (SceneObject* child : m_children) child->EndTree(memory);
    for (SceneObject* child : m_leaving) child->EndTree(memory);
    memory.emplace_back(*this);
    End();
}

} // namespace torvane
