#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/scene/Signal.h"

#include <memory>
#include <string>
#include <vector>

namespace torvane {

class Scene {
public:
    const std::string& Name() const { return m_name; }
    const std::vector<SceneObject*>& Roots() const { return m_roots; }
    // A new object without components, complete at once.
    SceneObject& Create(std::string name, SceneObject* parent = nullptr);

private:
    friend class Scenes;
    friend class SceneObject;
    friend class ObjectBuilder;
    explicit Scene(std::string name) : m_name(std::move(name)) {}

    SceneObject& CreateIncomplete(std::string name, SceneObject* parent);

    std::string m_name;
    std::vector<SceneObject*> m_roots;
    std::vector<SceneObject*> m_leaving;
};

// A load or unload in progress.
class SceneOperation {
public:
    SceneOperation() = default;
    float Progress() const { return m_state ? m_state->progress : 1; }
    bool IsDone() const { return !m_state || m_state->isDone; }

private:
    friend class Scenes;
    struct State {
        float progress = 0;
        bool isDone = false;
    };
    std::shared_ptr<State> m_state;
};

enum class LoadMode { Single, Additive };

// The loaded scenes. Loads and unloads take place between frames, one after the other.
class Scenes {
public:
    Scenes();
    ~Scenes();

    // Makes the objects of "Scenes/<name>". Single replaces all loaded scenes. A missing scene is an error in the log.
    SceneOperation Load(std::string_view name, LoadMode mode);
    SceneOperation Unload(std::string_view name);

    int Count() const { return static_cast<int>(m_scenes.size()); }
    Scene& At(int index) const { return *m_scenes[static_cast<size_t>(index)]; }
    bool IsLoaded(std::string_view name) const { return Find(name) != nullptr; }
    Scene* Find(std::string_view name) const;
    // Where new objects go. There always is one: the kept scene when none is loaded.
    Scene& Active() const;
    bool SetActive(std::string_view name);
    // The objects that survive scene loads.
    Scene& Kept() const { return *m_kept; }

    // Raised for each scene as soon as its objects are there.
    Signal<const Scene&, LoadMode> loaded;

    template <class Visit>
    bool VisitObjects(SceneObject::Including including, Visit&& visit) const {
        const auto visitScene = [&](const Scene& scene) {
            return std::ranges::any_of(scene.Roots(),
                                       [&](const SceneObject* root) { return root->VisitBelow(including, visit); });
        };
        return std::ranges::any_of(m_scenes, [&](const auto& scene) { return visitScene(*scene); }) ||
               visitScene(*m_kept);
    }

private:
    friend class World;
    struct Request {
        std::string name;
        // Absent for an unload.
        std::optional<LoadMode> mode;
        std::shared_ptr<SceneOperation::State> state;
    };

    SceneOperation Enqueue(std::string_view name, std::optional<LoadMode> mode);
    void Advance();
    void LoadNow(const std::string& name, LoadMode mode);
    void UnloadNow(Scene& scene);
    void UnloadAll();

    std::vector<std::unique_ptr<Scene>> m_scenes;
    std::unique_ptr<Scene> m_kept;
    Scene* m_active = nullptr;
    std::vector<Request> m_requests;
};

} // namespace torvane
