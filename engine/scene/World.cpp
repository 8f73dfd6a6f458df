/*
 * Runs the game frame by frame and decides when components start, hear their hooks and end.
 * Advance keeps a fixed order: clock, input and scenes first, then newly woken components, then
 * hooks with the waits that belong to them, and last the destroyed. Components enter through Wake
 * and get into the hook lists in StartAwake, while Destroy queues what FinishDestroyed ends. The
 * constructor sets the one current world, through which the free functions and Systems reach all
 * this.
 */
#include "engine/scene/World.h"

#include "engine/platform/SoundOutput.h"
#include "engine/scene/Failure.h"

#include <stdexcept>

namespace torvane {
namespace {

World* g_current = nullptr;

} // namespace

World::World() {
    if (g_current) throw std::logic_error("A game runs already");
    g_current = this;
}

World::~World() {
    // Closing comes first so that IsRunning() is false from here on: a task abandoned by what
    // follows then destroys its waiting frames instead of scheduling them.
    scheduler.Close();
    scenes.UnloadAll();
    Scene& kept = scenes.Kept();
    while (!kept.Roots().empty()) DestroyNow(*kept.Roots().back());
    // Hooks that run in here may still ask for systems and for Current(), so both go after it.
    FinishDestroyed();
    m_systems.Clear();
    g_current = nullptr;
}

World& World::Current() {
    if (!g_current) throw std::logic_error("No game runs");
    return *g_current;
}

Systems& Systems::Current() { return World::Current().m_systems; }

bool World::IsRunning() { return g_current && !g_current->scheduler.IsClosing(); }

void World::Advance(double seconds) {
    clock.BeginFrame(seconds);
    input.BeginFrame();
    scheduler.BeginFrame();
    scenes.Advance();
    m_systems.Tell(&WorldSystem::BeginFrame);
    StartAwake();

    const auto callAll = [](HookList& list, void (Component::*hook)()) {
        list.ForEach([hook](Component& component) { Guarded(component, [&] { (component.*hook)(); }); });
    };
    // A frame may take no fixed step or several, and waits for a step are served right after that
    // step's hooks.
    while (clock.TakeFixedStep()) {
        callAll(m_fixedStep, &Component::OnFixedStep);
        scheduler.Run(Wait::Moment::FixedStep);
    }
    callAll(m_frame, &Component::OnFrame);
    scheduler.Run(Wait::Moment::Frame);
    delayedCalls.Run(clock.Time());
    m_systems.Tell(&WorldSystem::Animate);
    callAll(m_lateFrame, &Component::OnLateFrame);
    m_systems.Tell(&WorldSystem::EndFrame);
    scheduler.Run(Wait::Moment::FrameEnd);
    FinishDestroyed();
}

void World::AdvanceFor(double seconds, double frame) {
    constexpr double kRounding = 1e-9;
    // 0.1 seconds in frames of 0.04 play as 0.04, 0.04 and 0.02; a rest within kRounding gets no
    // frame of its own.
    for (double left = seconds; left > kRounding; left -= frame) Advance(std::min(frame, left));
}

void World::SetFocus(bool hasFocus) {
    if (hasFocus == m_hasFocus) return;
    m_hasFocus = hasFocus;
    System<SoundOutput>().SetPaused(!hasFocus);
    for (const Ref<Component> component : FindAll<Component>()) {
        if (component) Guarded(*component, [&] { component->OnFocus(hasFocus); });
    }
}

void World::Quit() {
    if (std::exchange(m_isQuitting, true)) return;
    for (const Ref<Component> component : FindAll<Component>()) {
        if (component) Guarded(*component, [&] { component->OnQuit(); });
    }
}

SceneObject* World::FindObject(std::string_view name) const {
    SceneObject* found = nullptr;
    scenes.VisitObjects(SceneObject::Including::Active, [&](const SceneObject& object) {
        if (object.Name() != name) return false;
        found = const_cast<SceneObject*>(&object);
        return true;
    });
    return found;
}

std::vector<SceneObject*> World::FindByTag(std::string_view tag) const {
    std::vector<SceneObject*> all;
    scenes.VisitObjects(SceneObject::Including::Active, [&](const SceneObject& object) {
        if (object.Tag() == tag) all.push_back(const_cast<SceneObject*>(&object));
        return false;
    });
    return all;
}

void World::Wake(Component& component) { m_awake.emplace_back(component); }

void World::Rest(Component& component) {
    m_fixedStep.Remove(component);
    m_frame.Remove(component);
    m_lateFrame.Remove(component);
}

// What becomes active in here waits for the next frame.
void World::StartAwake() {
    // The list is taken out first, so a Wake from OnStarted lands in the new one. Rest doesn't
    // touch this list; what has become inactive since is skipped here.
    for (const Ref<Component>& component : std::exchange(m_awake, {})) {
        if (!component || !component->IsActive()) continue;
        // OnStarted runs once, however often the component wakes. It may destroy or deactivate its
        // component, hence the second check.
        if (!std::exchange(component->m_isStarted, true)) {
            Guarded(*component, [&] { component->OnStarted(); });
            if (!component || !component->IsActive()) continue;
        }
        const auto has = [&](Component::Hook hook) { return component->m_hooks >> hook & 1; };
        if (has(Component::FixedStepHook)) m_fixedStep.Add(*component);
        if (has(Component::FrameHook)) m_frame.Add(*component);
        if (has(Component::LateFrameHook)) m_lateFrame.Add(*component);
    }
}

void World::Finish(SceneObject& object) { object.Finish(m_memory); }

void World::FinishDestroyed() {
    // A hook may destroy more; that ends with this frame too.
    while (!m_destroyedObjects.empty() || !m_destroyedComponents.empty()) {
        // Destroy may have queued a component twice; End empties the Ref, so the second entry is
        // skipped.
        for (const Ref<Component>& component : std::exchange(m_destroyedComponents, {})) {
            if (!component) continue;
            component->CallDestroyed();
            std::erase(component->m_object->m_components, component.Get());
            ++component->m_object->m_componentRevision;
            m_memory.emplace_back(*component);
            component->End();
        }
        for (const Ref<SceneObject>& object : std::exchange(m_destroyedObjects, {})) {
            if (object) Finish(*object);
        }
    }
    m_memory.clear();
}

void Destroy(SceneObject& object) {
    if (!object.Exists() || object.m_isLeaving) return;
    object.Leave();
    World::Current().m_destroyedObjects.emplace_back(object);
}

void DestroyNow(SceneObject& object) {
    if (!object.Exists()) return;
    // An object that Destroy took out already only has to be finished; its queued entry is found
    // empty later.
    if (!object.m_isLeaving) object.Leave();
    World::Current().Finish(object);
}

void Destroy(Component& component) { World::Current().m_destroyedComponents.emplace_back(component); }

// The object leaves its parent first, so that it moves alone and as a root; ~World ends the kept
// roots.
void KeepAcrossScenes(SceneObject& object) {
    object.SetParent(nullptr);
    object.MoveToScene(World::Current().scenes.Kept());
}

} // namespace torvane
