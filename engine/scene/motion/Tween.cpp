/*
 * Moves values over time: a Tween is a handle to a shared TweenState, and the world's Tweens
 * system holds the running states and advances them once a frame. Advance adds the frame time,
 * MoveTo turns the total into a round and a share of it, and apply receives the eased share. A
 * sequence is a state with parts, which it moves by its own time instead of leaving them to the
 * system. Callbacks may start or kill tweens in the middle of this, so the loops and the isDone
 * flag are built to bear that.
 */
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
    // The length of one round, without the delay. For a sequence it grows as parts are inserted.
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
    // Runs with its sequence instead of by itself.
    bool isPart = false;

    struct Part {
        std::shared_ptr<TweenState> tween;
        float time = 0;
    };
    // Those of a sequence, in their order of time.
    std::vector<Part> parts;
    // How often a sequence has begun anew.
    float round = 0;

    void Advance(float time);
    void MoveTo(float time);
    void MoveParts(float time);
    // Shows the beginning again, from which it can run once more.
    void Rewind();
    void Start();
    void Finish(Tween::Ending ending);
};

namespace {

class Tweens : public WorldSystem {
public:
    void Add(std::shared_ptr<TweenState> tween) { m_tweens.push_back(std::move(tween)); }
    template <class Condition>
    void Kill(Condition&& condition, Tween::Ending ending) {
        for (size_t i = 0; i < m_tweens.size(); ++i) {
            const std::shared_ptr<TweenState> tween = m_tweens[i];
            // A part is left to its sequence, so killing by target doesn't reach one whose
            // sequence belongs to another object. The loop goes by index and holds its own pointer
            // because Finish runs callbacks, which may add tweens and move the list's storage.
            if (!tween->isPart && condition(*tween)) tween->Finish(ending);
        }
    }

    void Animate() override {
        const Clock& clock = World::Current().clock;
        // What begins in here moves from the next frame on.
        const size_t count = m_tweens.size();
        for (size_t i = 0; i < count; ++i) {
            const std::shared_ptr<TweenState> tween = m_tweens[i];
            if (tween->isDone || tween->isPart) continue;
            try {
                tween->Advance(tween->isUnscaled ? clock.UnscaledFrameTime() : clock.FrameTime());
            } catch (...) {
                // A tween that throws is ended, so that it doesn't fail again every frame, and the
                // others still get their turn.
                tween->isDone = true;
                LogFailure("A tween", std::current_exception());
            }
        }
        // Parts can leave the list because their sequence shares ownership of them.
        std::erase_if(m_tweens, [](const auto& tween) { return tween->isDone || tween->isPart; });
    }

private:
    std::vector<std::shared_ptr<TweenState>> m_tweens;
};

Tweens& AllTweens() { return System<Tweens>(); }

} // namespace

void TweenState::Advance(float time) {
    elapsed += time;
    MoveTo(elapsed);
}

void TweenState::Start() {
    if (std::exchange(hasStarted, true)) return;
    for (const auto& call : onStart) call();
}

void TweenState::MoveTo(float time) {
    if (!target) isDone = true;
    constexpr float kRounding = 1e-5f;
    // Summed frame times can fall just short of a whole number. The small addition lets ten frames
    // of 0.1 complete a tween of one second instead of leaving it for another frame.
    const float running = time - delay + kRounding;
    if (running < 0 || isDone) return;
    // Must come before apply, since the start callbacks are where TweenFrom reads the starting
    // value.
    Start();
    // Without a length there is nothing to divide by; the loops count as run, so such a tween
    // completes on its first move unless it's endless.
    const float rounds = seconds > 0 ? running / seconds : static_cast<float>(std::max(loops, 1));
    if (loops >= 0 && rounds >= static_cast<float>(loops)) {
        Finish(Tween::Ending::Complete);
        return;
    }
    const float rounded = std::floor(rounds);
    float share = rounds - rounded;
    if (!parts.empty()) {
        // A new round first brings the old one to its end, so that calls late in it aren't skipped
        // by a long frame. The parts are then rewound from last to first: where several move the
        // same value, the earliest has the last word and restores the true beginning.
        if (std::exchange(round, rounded) != rounded) {
            MoveParts(seconds);
            for (size_t i = parts.size(); i-- > 0;) parts[i].tween->Rewind();
        }
        MoveParts(share * seconds);
        return;
    }
    // Odd rounds run backwards: after 1.2 rounds the share 0.2 becomes 0.8.
    if (repeat == Tween::Repeat::ThereAndBack && std::fmod(rounded, 2.0f) == 1) share = 1 - share;
    apply(curve.keys.empty() ? ApplyEase(ease, share, overshoot) : curve.At(share));
}

void TweenState::MoveParts(float time) {
    // One of their calls may end the whole sequence.
    const bool wasDone = isDone;
    for (size_t i = 0; i < parts.size() && parts[i].time <= time && isDone == wasDone; ++i) {
        parts[i].tween->MoveTo(time - parts[i].time);
    }
}

void TweenState::Rewind() {
    // hasStarted stays set, so the next round keeps the starting value that was read in the first
    // one and doesn't run the start callbacks again. Completion callbacks do run again, as isDone
    // is cleared.
    if (!target || !hasStarted) return;
    for (size_t i = parts.size(); i-- > 0;) parts[i].tween->Rewind();
    if (parts.empty()) apply(0);
    isDone = false;
    round = 0;
}

void TweenState::Finish(Tween::Ending ending) {
    // The flag is set first, so a callback that kills the same tween finds it done and completion
    // is reported once.
    if (std::exchange(isDone, true) || !target || ending == Tween::Ending::WhereItIs) return;
    // A tween that is completed before its first move still has to read its starting value.
    Start();
    const bool endsAtStart = repeat == Tween::Repeat::ThereAndBack && loops % 2 == 0;
    if (parts.empty()) apply(endsAtStart ? 0.0f : 1.0f);
    MoveParts(seconds);
    for (const auto& call : onComplete) call();
}

Tween::Tween(const Tracked& target, float seconds, std::function<void(float)> apply)
    : m_state(std::make_shared<TweenState>()) {
    m_state->target = const_cast<Tracked&>(target);
    m_state->seconds = seconds;
    m_state->apply = std::move(apply);
    // The system shares the state, so the tween runs on when the handle is dropped.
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

Sequence::Sequence(const Tracked& target) : Tween(target, 0, [](float) {}) {}

void Sequence::Insert(const Tween& tween, float time) {
    TweenState& inner = *tween.m_state;
    inner.isPart = true;
    m_lastStart = time;
    // The length is taken here once, so delay and loops must be set before the tween is inserted.
    // A delay of 0.1 and 3 rounds of 0.2 take 0.7. An endless part counts as one round.
    m_state->seconds =
        std::max(m_state->seconds, time + inner.delay + inner.seconds * static_cast<float>(std::max(1, inner.loops)));
    std::vector<TweenState::Part>& parts = m_state->parts;
    // Parts with the same time stay in the order in which they were added.
    parts.insert(std::ranges::upper_bound(parts, time, {}, &TweenState::Part::time), {tween.m_state, time});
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
    // A tween joined after a wait begins together with the pause.
    m_lastStart = m_state->seconds;
    m_state->seconds += seconds;
    return *this;
}

Sequence& Sequence::Call(std::function<void()> call) {
    // A tween without length completes on its first move, so the call comes in its place among the
    // parts and once more in every round.
    return Append(Tween(*m_state->target, 0, [](float) {}).OnComplete(std::move(call)));
}

void KillTweens(const Tracked& target, Tween::Ending ending) {
    AllTweens().Kill([&](const TweenState& tween) { return tween.target == &target; }, ending);
}

void KillAllTweens(Tween::Ending ending) {
    AllTweens().Kill([](const TweenState&) { return true; }, ending);
}

} // namespace torvane
