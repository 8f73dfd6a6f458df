/*
 * Gathers what is reported between two frames and turns it into a state that holds still for one
 * frame. Touch events queue up, and BeginFrame applies as many as each touch can show; the rest
 * wait for the next frame.
 */
#include "engine/platform/Input.h"

#include "engine/base/FindIn.h"

#include <algorithm>

namespace torvane {

void Input::PressKey(Key key) {
    // Repeats of a held key are dropped here. A key released before the frame begins still counts
    // as pressed in it.
    if (m_heldKeys.insert(key).second) m_comingKeys.insert(key);
}

const Touch* Input::FindTouch(int id) const { return FindIn(m_touches, id, &Touch::id); }

void Input::BeginFrame() {
    std::erase_if(m_touches, [](const Touch& touch) { return touch.phase == Touch::Phase::Ended; });
    for (Touch& touch : m_touches) {
        touch.phase = Touch::Phase::Stationary;
        touch.movement = {};
    }
    std::vector<Event> later;
    for (const Event& event : m_events) {
        // Once an event of a touch waits, its later ones wait too, to keep their order.
        const bool mustWait =
            std::ranges::any_of(later, [&](const Event& other) { return other.touch == event.touch; });
        if (mustWait || !Apply(event)) later.push_back(event);
    }
    m_events = std::move(later);
    m_wheel = std::exchange(m_comingWheel, 0.0f);
    m_downKeys = std::exchange(m_comingKeys, {});
    m_text = std::exchange(m_comingText, {});
}

bool Input::Apply(const Event& event) {
    const auto touch = std::ranges::find(m_touches, event.touch, &Touch::id);
    const bool isTouching = touch != m_touches.end() && touch->phase != Touch::Phase::Ended;
    if (event.kind == Event::Kind::Press) {
        if (touch != m_touches.end()) return false;
        m_touches.push_back({event.touch, Touch::Phase::Began, event.position, {}});
    } else if (isTouching) {
        // The frame that shows the beginning shows nothing else of this touch.
        if (touch->phase == Touch::Phase::Began) return false;
        touch->movement += event.position - touch->position;
        touch->position = event.position;
        touch->phase = event.kind == Event::Kind::Release ? Touch::Phase::Ended : Touch::Phase::Moved;
    }
    if (event.touch == 0) m_pointer = event.position;
    return true;
}

float Input::Pinch() const {
    if (m_touches.size() < 2) return 0;
    const Vector2 now = m_touches[1].position - m_touches[0].position;
    // Taking back both movements gives the earlier distance: 140 now, with movements of 30 and
    // -10, was 100, so 40.
    return Length(now) - Length(now - m_touches[1].movement + m_touches[0].movement);
}

} // namespace torvane
