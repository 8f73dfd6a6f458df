#include "engine/scene/motion/Tween.h"

#include "engine/scene/Failure.h"
#include "engine/scene/World.h"

namespace torvane {

struct TweenState {
    Ref<Tracked> target;
    std::function<void(float)> apply;
    std::vector<std::function<void()>> onStart;
    std::vector<std::function<void()>> onComplete;
    Curve curve;
    float seconds = 0;
    float delay = 0;
    // Includes the delay.
    float elapsed = 0;
    float overshoot = 0;
    int loops = 1;
    Ease ease = Ease::OutQuad;
    Tween::Repeat repeat = Tween::Repeat::FromStart;
    bool isUnscaled = false;
    bool hasStarted = false;
    bool isDone = false;
    // A sequence, whose apply takes seconds and looks after its own way.
    bool isSequence = false;

    void Advance(float time);
    void MoveTo(float time);
    void Finish(Tween::Ending ending);
};

namespace {

class Tweens : public WorldSystem {
public:
    void Add(std::shared_ptr<TweenState> tween) { m_tweens.push_back(std::move(tween)); }
    void Remove(const TweenState* tween) {
        std::erase_if(m_tweens, [&](const auto& other) { return other.get() == tween; });
    }
    template <class Condition>
    void Kill(Condition&& condition, Tween::Ending ending) {
        for (size_t i = 0; i < m_tweens.size(); ++i) {
            const std::shared_ptr<TweenState> tween = m_tweens[i];
            if (condition(*tween)) tween->Finish(ending);
        }
    }

    void Animate() override {
        const Clock& clock = World::Current().clock;
        // What begins in here moves from the next frame on.
        const size_t count = m_tweens.size();
        for (size_t i = 0; i < count; ++i) {
            const std::shared_ptr<TweenState> tween = m_tweens[i];
            if (tween->isDone) continue;
            Guarded("A tween",
                    [&] { tween->Advance(tween->isUnscaled ? clock.UnscaledFrameTime() : clock.FrameTime()); });
        }
        std::erase_if(m_tweens, [](const auto& tween) { return tween->isDone; });
    }

private:
    std::vector<std::shared_ptr<TweenState>> m_tweens;
};

Tweens& AllTweens() { return World::Current().System<Tweens>(); }

} // namespace

void TweenState::Advance(float time) {
    if (!target) {
        isDone = true;
        return;
    }
    elapsed += time;
    MoveTo(elapsed);
}

void TweenState::MoveTo(float time) {
    constexpr float kRounding = 1e-5f;
    const float running = time - delay + kRounding;
    if (running < 0 || isDone) return;
    if (!std::exchange(hasStarted, true)) {
        for (const auto& call : onStart) call();
    }
    const float rounds = seconds > 0 ? running / seconds : static_cast<float>(std::max(loops, 1));
    if (loops >= 0 && rounds >= static_cast<float>(loops)) {
        Finish(Tween::Ending::Complete);
        return;
    }
    const float round = std::floor(rounds);
    float share = rounds - round;
    if (isSequence) {
        apply(share * seconds);
        return;
    }
    if (repeat == Tween::Repeat::ThereAndBack && std::fmod(round, 2.0f) == 1) share = 1 - share;
    apply(curve.keys.empty() ? ApplyEase(ease, share, overshoot) : curve.At(share));
}

void TweenState::Finish(Tween::Ending ending) {
    if (std::exchange(isDone, true) || !target || ending == Tween::Ending::WhereItIs) return;
    if (!std::exchange(hasStarted, true)) {
        for (const auto& call : onStart) call();
    }
    const bool endsAtStart = repeat == Tween::Repeat::ThereAndBack && loops % 2 == 0;
    apply(isSequence ? seconds : endsAtStart ? 0.0f : 1.0f);
    for (const auto& call : onComplete) call();
}

Tween::Tween(const Tracked& target, float seconds, std::function<void(float)> apply)
    : m_state(std::make_shared<TweenState>()) {
    m_state->target = const_cast<Tracked&>(target);
    m_state->seconds = seconds;
    m_state->apply = std::move(apply);
    AllTweens().Add(m_state);
}

Tween& Tween::SetEase(Ease ease, float overshoot) {
    m_state->ease = ease;
    m_state->overshoot = overshoot;
    return *this;
}

Tween& Tween::SetEase(Curve curve) {
    m_state->curve = std::move(curve);
    return *this;
}

Tween& Tween::SetDelay(float seconds) {
    m_state->delay = seconds;
    return *this;
}

Tween& Tween::SetLoops(int count, Repeat repeat) {
    m_state->loops = count;
    m_state->repeat = repeat;
    return *this;
}

Tween& Tween::SetUnscaled() {
    m_state->isUnscaled = true;
    return *this;
}

Tween& Tween::OnStart(std::function<void()> call) {
    m_state->onStart.push_back(std::move(call));
    return *this;
}

Tween& Tween::OnComplete(std::function<void()> call) {
    m_state->onComplete.push_back(std::move(call));
    return *this;
}

void Tween::Kill(Ending ending) { m_state->Finish(ending); }
bool Tween::HasStarted() const { return m_state->hasStarted; }
bool Tween::IsDone() const { return m_state->isDone || !m_state->target; }
float Tween::Elapsed() const { return std::max(0.0f, m_state->elapsed - m_state->delay); }

Sequence::Sequence(const Tracked& target) : Tween(target, 0, nullptr) {
    m_state->isSequence = true;
    m_state->apply = [](float) {};
}

void Sequence::Insert(const Tween& tween, float time) {
    AllTweens().Remove(tween.m_state.get());
    m_lastStart = time;
    const TweenState& inner = *tween.m_state;
    const float length = inner.delay + inner.seconds * static_cast<float>(std::max(1, inner.loops));
    m_state->seconds = std::max(m_state->seconds, time + length);
    m_state->apply = [before = std::move(m_state->apply), state = tween.m_state, time](float now) {
        before(now);
        if (now >= time) state->MoveTo(now - time);
    };
}

Sequence& Sequence::Append(const Tween& tween) {
    Insert(tween, m_state->seconds);
    return *this;
}

Sequence& Sequence::Join(const Tween& tween) {
    Insert(tween, m_lastStart);
    return *this;
}

Sequence& Sequence::Wait(float seconds) {
    m_lastStart = m_state->seconds;
    m_state->seconds += seconds;
    return *this;
}

Sequence& Sequence::Call(std::function<void()> call) {
    return Append(Tween(*m_state->target, 0, [](float) {}).OnComplete(std::move(call)));
}

void KillTweens(const Tracked& target, Tween::Ending ending) {
    AllTweens().Kill([&](const TweenState& tween) { return tween.target == &target; }, ending);
}

void KillAllTweens() {
    AllTweens().Kill([](const TweenState&) { return true; }, Tween::Ending::WhereItIs);
}

} // namespace torvane
