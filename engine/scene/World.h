#pragma once
#include "engine/base/Random.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/scene/Clock.h"
#include "engine/scene/DelayedCalls.h"
#include "engine/scene/HookList.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Scheduler.h"
#include "engine/scene/System.h"

namespace torvane {

// One running game: its scenes, its time and everything that lives as long as it does. One runs at a time, and all code
// reaches it through Current().
class World {
public:
    World();
    ~World();
    World(const World&) = delete;
    World& operator=(const World&) = delete;

    static World& Current();
    // False also while the world ends.
    static bool IsRunning();

    Clock clock;
    Input input;
    Screen screen;
    Random random;
    Scheduler scheduler;
    DelayedCalls delayedCalls;
    Scenes scenes;

    // Plays one frame that took so many seconds.
    void Advance(double seconds);
    // Plays frames until that much time has gone by.
    void AdvanceFor(double seconds, double frame = 1.0 / 60);

    void SetFocus(bool hasFocus);
    bool HasFocus() const { return m_hasFocus; }
    // Asks the program to end after this frame.
    void Quit();
    bool IsQuitting() const { return m_isQuitting; }

    // Makes it the one T of this game, in place of an earlier one: System<T>() finds it.
    template <class T>
    T& Provide(std::shared_ptr<T> system) {
        return m_systems.Provide(std::move(system));
    }

    // Searches all loaded scenes, in their order.
    template <class T>
    T* Find(SceneObject::Including including = SceneObject::Including::Active) const;
    template <class T>
    std::vector<T*> FindAll(SceneObject::Including including = SceneObject::Including::Active) const;
    SceneObject* FindObject(std::string_view name) const;
    std::vector<SceneObject*> FindByTag(std::string_view tag) const;

private:
    friend class Component;
    friend class Systems;
    friend void Destroy(SceneObject& object);
    friend void DestroyNow(SceneObject& object);
    friend void Destroy(Component& component);

    // Lets a component that became active hear its frames, from the next one on.
    void Wake(Component& component);
    void Rest(Component& component);
    void StartAwake();
    void FinishDestroyed();
    void Finish(SceneObject& object);

    Systems m_systems;
    std::vector<Ref<Component>> m_awake;
    HookList m_fixedStep{Component::FixedStepHook};
    HookList m_frame{Component::FrameHook};
    HookList m_lateFrame{Component::LateFrameHook};
    std::vector<Ref<SceneObject>> m_destroyedObjects;
    std::vector<Ref<Component>> m_destroyedComponents;
    // Memory of what was destroyed in this frame, which may still be running.
    std::vector<Keep> m_memory;
    bool m_hasFocus = true;
    bool m_isQuitting = false;
};

// Takes the object out of its scene now; it ends with this frame, and its hooks run then.
void Destroy(SceneObject& object);
void Destroy(Component& component);
// Ends it within this call.
void DestroyNow(SceneObject& object);
// Lets an object survive scene loads.
void KeepAcrossScenes(SceneObject& object);

template <class T>
T* World::Find(SceneObject::Including including) const {
    T* found = nullptr;
    scenes.VisitObjects(including, [&](const SceneObject& object) { return (found = object.Get<T>()) != nullptr; });
    return found;
}

template <class T>
std::vector<T*> World::FindAll(SceneObject::Including including) const {
    std::vector<T*> all;
    scenes.VisitObjects(including, [&](const SceneObject& object) {
        for (T* match : object.GetAll<T>()) all.push_back(match);
        return false;
    });
    return all;
}

// A static that belongs to the running game: it begins empty in each one.
//
//     const PerWorld<std::vector<Ref<Car>>> g_parked;
//     ... g_parked->size() ...
template <class T>
class PerWorld {
public:
    T& operator*() const { return System<Values>().byStatic[this]; }
    T* operator->() const { return &**this; }

private:
    struct Values {
        std::unordered_map<const PerWorld*, T> byStatic;
    };
};

} // namespace torvane
