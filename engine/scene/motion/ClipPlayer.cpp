/*
 * Binds a clip to objects and plays it. The constructor looks up a target for each track and an
 * action for each event, so m_targets and m_calls share their indices with the clip's lists.
 * Advance moves the time on, has Show write the values of the new moment and makes the calls
 * afterwards, which therefore find the objects already moved.
 */
#include "engine/scene/motion/ClipPlayer.h"

#include "engine/base/FindIn.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

ClipPlayer::ClipPlayer(const AnimationClip& clip, SceneObject& object) : m_clip(&clip) {
    for (const AnimationClip::Track& track : clip.tracks) m_targets.push_back(Find(track, object));
    for (const AnimationClip::Event& event : clip.events) {
        m_calls.push_back(LayoutValue{event.call, object}.FindAction(event.call));
    }
}

ClipPlayer::Target ClipPlayer::Find(const AnimationClip::Track& track, SceneObject& object) {
    Target target;
    target.object = track.object.empty() ? object : LayoutValue{{}, object}.FindObject(track.object);
    // The first component with such a member wins; the object's own properties are tried when none
    // has it.
    for (Component* component : target.object->Components()) {
        const ComponentClass* componentClass = ComponentClass::Of(*component);
        if (componentClass) target.numbers = componentClass->findNumbers(*component, track.property);
        if (target.numbers.empty()) continue;
        target.component = component;
        break;
    }
    size_t count = target.numbers.size();
    if (target.numbers.empty()) {
        using Kind = Target::Kind;
        constexpr std::array<std::pair<std::string_view, Kind>, 4> kOfObjects{{{"position", Kind::Position},
                                                                               {"rotation", Kind::Rotation},
                                                                               {"scale", Kind::Scale},
                                                                               {"active", Kind::Active}}};
        const auto* own = FindIn(kOfObjects, track.property, &std::pair<std::string_view, Kind>::first);
        if (!own) {
            throw LayoutError(target.object->Name() + " has no numbers \"" + track.property + "\" to animate");
        }
        target.kind = own->second;
        count = target.kind == Kind::Active ? 1 : 3;
    }
    // Show indexes the keys and its buffer of three numbers without checks, so wrong counts have
    // to be refused here.
    for (const AnimationClip::Key& key : track.keys) {
        if (key.value.size() == count) continue;
        throw LayoutError("A key of " + target.object->Name() + "." + track.property + " needs " +
                          std::to_string(count) + " numbers");
    }
    return target;
}

void ClipPlayer::Apply(const Target& target, const float* value) {
    if (!target.object) return;
    // Reads three numbers even for Active, so the caller pads with zeros.
    const Vector3 vector{value[0], value[1], value[2]};
    switch (target.kind) {
        case Target::Kind::Numbers: break;
        case Target::Kind::Position: target.object->SetLocalPosition(vector); break;
        case Target::Kind::Rotation: target.object->SetLocalRotation(Quaternion::FromEuler(vector)); break;
        case Target::Kind::Scale: target.object->SetLocalScale(vector); break;
        case Target::Kind::Active:
            // The comparison with 0.5 binds tighter than !=, so SetActive is called just when the
            // state differs.
            if (target.object->IsSelfActive() != value[0] > 0.5f) target.object->SetActive(value[0] > 0.5f);
            break;
    }
}

void ClipPlayer::Show(float time) {
    m_time = time;
    if (!m_clip) return;
    // m_time stays unwrapped for NormalizedTime and Advance; with a length of 0.5, a time of 1.1
    // is shown as 0.1.
    const float shown = m_clip->loop && m_clip->length > 0 ? std::fmod(time, m_clip->length) : time;
    for (size_t i = 0; i < m_targets.size(); ++i) {
        const std::vector<AnimationClip::Key>& keys = m_clip->tracks[i].keys;
        if (keys.empty()) continue;
        // The first key later than the moment, which needs keys sorted by time. Before the first
        // key and after the last, both ends are the same key, so the length is 0 and the share 1.
        const auto next = std::ranges::upper_bound(keys, shown, {}, &AnimationClip::Key::time);
        const AnimationClip::Key& to = next == keys.end() ? keys.back() : *next;
        const AnimationClip::Key& from = next == keys.begin() ? to : *(next - 1);
        const float length = to.time - from.time;
        const float share = length > 0 ? ApplyEase(to.ease, (shown - from.time) / length) : 1;

        const Target& target = m_targets[i];
        if (target.kind == Target::Kind::Numbers) {
            for (size_t n = 0; target.component && n < target.numbers.size(); ++n) {
                target.numbers[n] = from.value[n] + (to.value[n] - from.value[n]) * share;
            }
        } else {
            // Something is active from its key on, not from half the way there.
            const float way = target.kind == Target::Kind::Active ? 0 : share;
            float value[3] = {};
            for (size_t n = 0; n < from.value.size(); ++n) {
                value[n] = from.value[n] + (to.value[n] - from.value[n]) * way;
            }
            Apply(target, value);
        }
    }
}

void ClipPlayer::Advance(float seconds) {
    if (HasEnded()) return;
    const float from = m_time;
    // Stopping exactly at the length lets calls at the end be made and HasEnded become true.
    const float to = m_clip->loop ? from + seconds : std::min(from + seconds, m_clip->length);
    Show(to);
    const float length = m_clip->length;
    if (!m_clip->loop || length <= 0) {
        MakeCalls(from, to);
        return;
    }
    // Where the current round began. With a length of 0.5, a step from 0.45 to 0.55 makes the
    // calls after 0.45 up to 0.5, then those from 0 to 0.05.
    const float round = std::floor(from / length) * length;
    if (MakeCalls(from - round, std::min(to - round, length)) && to - round > length) {
        MakeCalls(0, std::fmod(to, length));
    }
}

// Those after `from` up to `to`; the clip's very first moment belongs to its first step.
bool ClipPlayer::MakeCalls(float from, float to) {
    for (size_t i = 0; i < m_calls.size(); ++i) {
        const float time = m_clip->events[i].time;
        if ((time > from || (from == 0 && time == 0)) && time <= to) {
            // The call may assign this very player, as Animator::Play does, and so replace
            // m_calls; the copy outlives that, and a changed clip ends the loop.
            const Action call = m_calls[i];
            const AnimationClip* clip = m_clip;
            call();
            if (m_clip != clip) return false;
        }
    }
    return true;
}

} // namespace torvane
