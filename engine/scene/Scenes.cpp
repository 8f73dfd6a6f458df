/*
 * Creates scene objects and carries out loads and unloads of scenes. Load and Unload only queue a
 * request and return an operation that shares its state; Advance later takes requests from the
 * front and calls LoadNow or UnloadNow, which change the list of scenes. The active scene is a
 * plain pointer to one in that list, so UnloadNow has to move it on when that scene goes.
 */
#include "engine/scene/Scenes.h"

#include "engine/base/FindIn.h"
#include "engine/base/Log.h"
#include "engine/scene/Failure.h"
#include "engine/scene/ObjectBuilder.h"
#include "engine/scene/World.h"

namespace torvane {

SceneObject& Scene::Create(std::string name, SceneObject* parent) {
    SceneObject& object = CreateIncomplete(std::move(name), parent);
    object.Complete();
    return object;
}

SceneObject& Scene::CreateIncomplete(std::string name, SceneObject* parent) {
    auto* object = new SceneObject(*this, std::move(name));
    object->m_parent = parent;
    // Siblings() takes no argument and can go only by the object's own fields, so the parent must
    // be set before.
    object->Siblings().push_back(object);
    return *object;
}

Scenes::Scenes() : m_kept(new Scene("Kept")) {}
Scenes::~Scenes() = default;

Scene* Scenes::Find(std::string_view name) const {
    const auto* found = FindWhere(m_scenes, [&](const auto& scene) { return scene->Name() == name; });
    return found ? found->get() : nullptr;
}

Scene& Scenes::Active() const { return m_active ? *m_active : *m_kept; }

bool Scenes::SetActive(std::string_view name) {
    Scene* scene = Find(name);
    if (scene) m_active = scene;
    return scene != nullptr;
}

SceneOperation Scenes::Load(std::string_view name, LoadMode mode) { return Enqueue(name, mode); }
SceneOperation Scenes::Unload(std::string_view name) { return Enqueue(name, std::nullopt); }

SceneOperation Scenes::Enqueue(std::string_view name, std::optional<LoadMode> mode) {
    SceneOperation operation;
    operation.m_state = std::make_shared<SceneOperation::State>();
    m_requests.push_back({std::string(name), mode, operation.m_state});
    return operation;
}

// One operation a frame, so that progress bars and curtains are drawn in between.
void Scenes::Advance() {
    if (m_requests.empty()) return;
    Request& next = m_requests.front();
    // The first call for a request only raises its progress from 0 to 0.5; the next one does the
    // work. Two queued requests thus take four calls.
    if (next.state->progress == 0) {
        next.state->progress = 0.5f;
        return;
    }
    // Taken out before the work: a listener of loaded may queue another request, and the growing
    // list would leave a reference to this one dangling.
    const Request request = std::move(next);
    m_requests.erase(m_requests.begin());
    if (request.mode) {
        LoadNow(request.name, *request.mode);
    } else if (Scene* scene = Find(request.name)) {
        UnloadNow(*scene);
    }
    request.state->progress = 1;
    request.state->isDone = true;
}

void Scenes::LoadNow(const std::string& name, LoadMode mode) {
    const auto layout = System<Resources>().Find<Template>("Scenes/" + name);
    if (!layout) {
        Log::Error("There is no scene " + name);
        return;
    }
    if (mode == LoadMode::Single) UnloadAll();
    Scene& scene = *m_scenes.emplace_back(new Scene(name));
    // After a Single load UnloadAll has left no active scene, so the new one takes over; an
    // additive one does so only if there was none.
    if (!m_active) m_active = &scene;
    try {
        ObjectBuilder::Build(*layout, scene, nullptr);
    } catch (const LayoutError& error) {
        Log::Error(error.what());
    }
    Guarded("The scene " + name, [&] { loaded(scene, mode); });
}

void Scenes::UnloadNow(Scene& scene) {
    while (!scene.m_roots.empty()) DestroyNow(*scene.m_roots.back());
    while (!scene.m_leaving.empty()) DestroyNow(*scene.m_leaving.back());
    const auto place = std::ranges::find_if(m_scenes, [&](const auto& other) { return other.get() == &scene; });
    // The objects' memory may be held until the frame ends; none of it refers to the scene any more.
    const std::unique_ptr<Scene> gone = std::move(*place);
    // The place is empty by now; the scene itself lives until gone leaves scope.
    m_scenes.erase(place);
    if (m_active == &scene) m_active = m_scenes.empty() ? nullptr : m_scenes.front().get();
}

void Scenes::UnloadAll() {
    while (!m_scenes.empty()) UnloadNow(*m_scenes.back());
}

} // namespace torvane
