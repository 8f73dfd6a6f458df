#pragma once
#include "engine/base/Members.h"
#include "engine/scene/Ref.h"
#include "engine/scene/Routine.h"

#include <functional>
#include <string_view>
#include <vector>

namespace torvane {

class SceneObject;
class World;

// A part of a scene object that does something. The world calls its hooks; a failure in one is logged and ends only
// that call.
class Component : public Tracked {
public:
    // Once, when the object and everything made with it is complete and bound; also on inactive objects.
    virtual void OnCreated() {}
    // Whenever it becomes active, that is, enabled on an object that is active together with all its parents.
    virtual void OnEnabled() {}
    // Once, at the beginning of the first frame in which it is active.
    virtual void OnStarted() {}
    virtual void OnFixedStep() {}
    virtual void OnFrame() {}
    // After OnFrame, routines and tweens of the same frame.
    virtual void OnLateFrame() {}
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}
    // The program came to the front, or left it.
    virtual void OnFocus(bool /*hasFocus*/) {}
    virtual void OnQuit() {}

    SceneObject& Object() const { return *m_object; }
    // The component as a T; none where it isn't one.
    template <class T>
    T* As();

    bool IsEnabled() const { return m_isEnabled; }
    void SetEnabled(bool enabled);
    bool IsActive() const { return m_isActive; }

    // Starts a routine on this component; a lambda may have captures. The name serves to stop it.
    RoutineHandle StartRoutine(Routine routine, std::string_view name = {});
    template <std::invocable Function>
    RoutineHandle StartRoutine(Function function, std::string_view name = {}) {
        auto closure = std::make_shared<Function>(std::move(function));
        Routine routine = (*closure)();
        return StartRoutine(std::move(routine), name, std::move(closure));
    }
    void StopRoutine(const RoutineHandle& routine);
    void StopRoutines(std::string_view name);
    void StopAllRoutines();

    // Calls that come after some game time, on inactive objects too.
    void CallLater(std::string_view name, double seconds, std::function<void()> call);
    void CallRepeatedly(std::string_view name, double firstSeconds, double everySeconds, std::function<void()> call);
    bool IsCallPending(std::string_view name) const;
    void CancelCalls(std::string_view name);
    void CancelAllCalls();

private:
    friend class SceneObject;
    friend class World;
    friend class HookList;

    enum Hook { FixedStepHook, FrameHook, LateFrameHook, HookCount };

    // Before OnCreated. False when the game doesn't want it, and it has destroyed itself.
    virtual bool Enter() { return true; }

    RoutineHandle StartRoutine(Routine routine, std::string_view name, std::shared_ptr<void> closure);
    void CallCreated();
    void RefreshActive();
    void CallDestroyed();

    SceneObject* m_object = nullptr;
    // Its class's number.
    size_t m_class = 0;
    // Its place in the lists of those that the world calls every frame; -1 when it isn't there.
    int m_hookPlaces[HookCount] = {-1, -1, -1};
    // Which of the frame hooks its class has.
    uint8_t m_hooks = 0;
    bool m_isEnabled = true;
    bool m_isActive = false;
    bool m_isStarted = false;
    bool m_isCreated = false;
    bool m_isDestroyed = false;
    bool m_hasRoutines = false;

    template <class T>
    static constexpr uint8_t HooksOf() {
        return static_cast<uint8_t>(
            !std::is_same_v<decltype(&T::OnFixedStep), decltype(&Component::OnFixedStep)> << FixedStepHook |
            !std::is_same_v<decltype(&T::OnFrame), decltype(&Component::OnFrame)> << FrameHook |
            !std::is_same_v<decltype(&T::OnLateFrame), decltype(&Component::OnLateFrame)> << LateFrameHook);
    }
};

// A dynamic_cast takes long, above all where it fails, so each class is asked only once.
template <class T>
T* Component::As() {
    enum class Answer : char { Unknown, No, Yes };
    static std::vector<Answer> answers;
    if (m_class >= answers.size()) answers.resize(m_class + 1);
    Answer& answer = answers[m_class];
    if (answer == Answer::Unknown) answer = dynamic_cast<T*>(this) ? Answer::Yes : Answer::No;
    if (answer == Answer::No) return nullptr;
    if constexpr (std::derived_from<T, Component>) {
        return static_cast<T*>(this);
    } else {
        return dynamic_cast<T*>(this);
    }
}

} // namespace torvane
