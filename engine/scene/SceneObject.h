#pragma once
#include "engine/base/ClassNumber.h"
#include "engine/base/Quaternion.h"
#include "engine/scene/Component.h"
#include "engine/scene/Pose.h"

#include <memory>
#include <string>
#include <vector>

namespace torvane {

class Scene;

// A node of a scene: a name, a pose, components and ordered children.
class SceneObject final : public Tracked {
public:
    const std::string& Name() const { return m_name; }
    void SetName(std::string name) { m_name = std::move(name); }
    // With the names of its parents, "Screen/Panel/Close".
    std::string Path() const { return m_parent ? m_parent->Path() + '/' + m_name : m_name; }
    const std::string& Tag() const { return m_tag; }
    void SetTag(std::string tag) { m_tag = std::move(tag); }
    int Layer() const { return m_layer; }
    void SetLayer(int layer) { m_layer = layer; }

    // Its own flag; it is active only while all its parents are too.
    bool IsSelfActive() const { return m_isSelfActive; }
    bool IsActive() const { return m_isActive; }
    void SetActive(bool active);

    SceneObject* Parent() const { return m_parent; }
    const std::vector<SceneObject*>& Children() const { return m_children; }
    SceneObject* Child(std::string_view name) const;
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    enum class Keeping { WorldPose, LocalPose };
    // None puts it among the scene's own objects.
    void SetParent(SceneObject* parent, Keeping keeping = Keeping::WorldPose);
    bool IsBelow(const SceneObject& ancestor) const;
    Scene& GetScene() const { return *m_scene; }

    const Pose& LocalPose() const { return m_localPose; }
    void SetLocalPose(const Pose& pose);
    void SetLocalPosition(Vector3 position) { SetLocalPose({position, m_localPose.rotation, m_localPose.scale}); }
    void SetLocalRotation(Quaternion rotation) { SetLocalPose({m_localPose.position, rotation, m_localPose.scale}); }
    void SetLocalScale(Vector3 scale) { SetLocalPose({m_localPose.position, m_localPose.rotation, scale}); }
    const Pose& WorldPose() const;
    void SetWorldPosition(Vector3 position);
    void SetWorldRotation(Quaternion rotation);

    template <std::derived_from<Component> T>
    T& Add() {
        auto component = new T();
        component->m_class = ClassNumber<Component>::Of<T>();
        component->m_hooks = Component::HooksOf<T>();
        Attach(*component);
        return *component;
    }
    // The first component of that class or one derived from it; none when there is none.
    template <class T>
    T* Get() const {
        for (Component* component : m_components) {
            if (T* match = component->As<T>()) return match;
        }
        return nullptr;
    }
    template <class T>
    std::vector<T*> GetAll() const {
        std::vector<T*> all;
        for (Component* component : m_components) {
            if (T* match = component->As<T>()) all.push_back(match);
        }
        return all;
    }
    // On this object, then on its parents.
    template <class T>
    T* GetAbove() const {
        for (const SceneObject* object = this; object; object = object->m_parent) {
            if (T* match = object->Get<T>()) return match;
        }
        return nullptr;
    }
    // On this object and those below it, parents first; inactive ones only when asked for.
    enum class Including { Active, Inactive };
    template <class T>
    T* GetBelow(Including including = Including::Active) const {
        T* found = nullptr;
        VisitBelow(including, [&](const SceneObject& object) { return (found = object.Get<T>()) != nullptr; });
        return found;
    }
    template <class T>
    std::vector<T*> GetAllBelow(Including including = Including::Active) const {
        std::vector<T*> all;
        VisitBelow(including, [&](const SceneObject& object) {
            for (Component* component : object.m_components) {
                if (T* match = component->As<T>()) all.push_back(match);
            }
            return false;
        });
        return all;
    }
    const std::vector<Component*>& Components() const { return m_components; }
    // Another number whenever a component came or went.
    int ComponentRevision() const { return m_componentRevision; }

    // Calls visit(object) on this object and those below it, parents first, until one call returns true.
    template <class Visit>
    bool VisitBelow(Including including, Visit&& visit) const {
        if (including == Including::Active && !m_isActive) return false;
        if (visit(*this)) return true;
        for (const SceneObject* child : m_children) {
            if (child->VisitBelow(including, visit)) return true;
        }
        return false;
    }

private:
    friend class Component;
    friend class Scene;
    friend class World;
    friend class ObjectBuilder;
    friend void Destroy(SceneObject& object);
    friend void DestroyNow(SceneObject& object);
    friend void KeepAcrossScenes(SceneObject& object);

    explicit SceneObject(Scene& scene, std::string name) : m_name(std::move(name)), m_scene(&scene) {}
    ~SceneObject() override;

    void Attach(Component& component);
    // Calls the created hooks from here down, then lets become active what is.
    void Complete();
    void MarkComplete();
    void CallCreated();
    void RefreshActive(bool isParentActive);
    // Takes it from among its siblings; it lives on until it is finished.
    void Leave();
    // Ends what has left: everything below it hears of it before anything is gone. The memory stays with the keeps.
    void Finish(std::vector<Keep>& memory);
    void CallDestroyed();
    void EndTree(std::vector<Keep>& memory);
    void MarkPoseStale();
    void SetScene(Scene& scene);
    // Only for an object without parent.
    void MoveToScene(Scene& scene);
    std::vector<SceneObject*>& Siblings() const;

    std::string m_name;
    std::string m_tag;
    int m_layer = 0;
    Scene* m_scene;
    SceneObject* m_parent = nullptr;
    std::vector<SceneObject*> m_children;
    // Destroyed in this frame: children no more, but there until its end.
    std::vector<SceneObject*> m_leaving;
    std::vector<Component*> m_components;
    int m_componentRevision = 0;
    Pose m_localPose;
    mutable Pose m_worldPose;
    mutable bool m_isWorldPoseStale = true;
    bool m_isSelfActive = true;
    bool m_isActive = false;
    // False while its parts are still being made, so that nothing runs before everything is bound.
    bool m_isComplete = false;
    bool m_isLeaving = false;
};

} // namespace torvane
