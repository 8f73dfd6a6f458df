#pragma once
#include "engine/scene/Ref.h"
#include "engine/scene/motion/Curve.h"
#include "engine/scene/motion/Ease.h"

#include <functional>
#include <memory>
#include <type_traits>
#include <vector>

namespace torvane {

struct TweenState;

// A value on its way to another one. It runs from the next frame on by itself, ends with its target, and can be
// awaited:
//
//     ScaleTo(panel, {1, 1, 1}, 0.2f).SetEase(Ease::OutBack).OnComplete([this] { m_isOpen = true; });
//     co_await FadeTo(*m_group, 0, 1);
class Tween {
public:
    // Calls apply(share of the way) every frame, at the end with exactly 1 (or 0 after an even number of
    // there-and-backs).
    Tween(const Tracked& target, float seconds, std::function<void(float)> apply);

    Tween& SetEase(Ease ease, float overshoot = 1.70158f);
    // The share of the way over the share of the time, in place of an ease.
    Tween& SetEase(Curve curve);
    Tween& SetDelay(float seconds);
    enum class Repeat { FromStart, ThereAndBack };
    // How often it runs; without end below 0.
    Tween& SetLoops(int count, Repeat repeat = Repeat::FromStart);
    // Runs in real time, whatever the time scale.
    Tween& SetUnscaled();
    // When the motion begins, after the delay.
    Tween& OnStart(std::function<void()> call);
    Tween& OnComplete(std::function<void()> call);

    enum class Ending { WhereItIs, Complete };
    void Kill(Ending ending = Ending::WhereItIs);
    bool HasStarted() const;
    // Also true once it was killed.
    bool IsDone() const;
    float Elapsed() const;

protected:
    explicit Tween(std::shared_ptr<TweenState> state) : m_state(std::move(state)) {}
    std::shared_ptr<TweenState> m_state;
    friend class Sequence;
};

// Several tweens after or beside each other; itself a tween. When it loops, everything goes back to where it was and
// moves again; it has no way back.
class Sequence : public Tween {
public:
    explicit Sequence(const Tracked& target);

    Sequence& Append(const Tween& tween);
    // Beside the last one that was appended.
    Sequence& Join(const Tween& tween);
    Sequence& Wait(float seconds);
    Sequence& Call(std::function<void()> call);

private:
    void Insert(const Tween& tween, float time);
    float m_lastStart = 0;
};

// Gives apply() the value that `get` had when the motion began, and the share of the way.
template <class T>
Tween TweenFrom(const Tracked& target, float seconds, std::function<T()> get,
                std::function<void(const T&, float)> apply) {
    const auto start = std::make_shared<T>();
    Tween tween(target, seconds, [start, apply = std::move(apply)](float way) { apply(*start, way); });
    tween.OnStart([start, get = std::move(get)] { *start = get(); });
    return tween;
}

// Any value that can be mixed: it starts from what `get` gives when the motion begins.
template <class T>
Tween TweenTo(const Tracked& target, std::function<T()> get, std::function<void(const T&)> set, T end, float seconds) {
    return TweenFrom<T>(target, seconds, std::move(get), [set = std::move(set), end](const T& start, float way) {
        if constexpr (std::is_arithmetic_v<T>) {
            set(static_cast<T>(start + (end - start) * way));
        } else {
            set(Lerp(start, end, way));
        }
    });
}

// Kills all tweens of a target, or every tween of the game.
void KillTweens(const Tracked& target, Tween::Ending ending = Tween::Ending::WhereItIs);
void KillAllTweens(Tween::Ending ending = Tween::Ending::WhereItIs);

} // namespace torvane
