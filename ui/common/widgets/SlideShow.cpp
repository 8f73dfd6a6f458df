/*
 * Takes the children of a scroll view's content as slides and moves between them by timer, by
 * swipe or on request. MoveTo changes only the current index and tells the listeners; OnFrame then
 * pulls the view towards that slide, a little in each frame, through Settle. The scroll bar makes
 * its dots when Initialize has ended and fades them when the slide changes. Slides that come or go
 * later count only after another Initialize.
 */
#include "ui/common/widgets/SlideShow.h"

#include "core/util/Extensions.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/DestroyChildren.h"
#include "engine/scene/World.h"
#include "engine/ui/Motion.h"
#include "ui/common/widgets/ScrollUtils.h"

#include <cmath>

namespace torvane {

COMPONENT(SlideShow, "ScrollView")
COMPONENT(SlideShowScrollBar)

void SlideShow::OnCreated() {
    auto& scroll = *Object().Get<ScrollView>();
    // A touch lengthens the wait to wakeUpTime but leaves the timer running; the end of a drag
    // also starts it anew.
    scroll.touched.Add(*this, [this](const PointerEvent&) { m_isAsleep = true; });
    scroll.dragBegan.Add(*this, [this](const PointerEvent& event) {
        m_isDragged = true;
        m_speed = 0;
        m_dragStart = event.position.x;
    });
    scroll.dragEnded.Add(*this, [this](const PointerEvent& event) {
        m_isDragged = false;
        m_timer = 0;
        m_isAsleep = true;
        Swipe((event.position.x - m_dragStart) / Object().Get<Rectangle>()->ScreenRect().width);
    });
}

void SlideShow::OnStarted() {
    // What its layout holds is there already.
    if (!Object().Get<ScrollView>()->content->Object().Children().empty()) Initialize();
}

void SlideShow::Initialize() {
    auto& scroll = *Object().Get<ScrollView>();
    m_slides.clear();
    for (const SceneObject* slide : scroll.content->Object().Children()) m_slides.emplace_back(slide->Get<Rectangle>());
    m_timer = 0;
    // A single slide can't be pulled away.
    scroll.isHorizontal = m_slides.size() > 1;
    if (m_slides.empty()) {
        Destroy(Object());
    } else {
        // A slide that is gone gives -1, which becomes the first one. SetCurrent raises no
        // OnSlideChanged; the dots read CurrentIndex when they are made.
        SetCurrent(std::max(0, IndexOf(m_currentSlide)));
    }
    // Raised without slides too, so that the listeners can clear what they made for the old ones.
    OnInitializeEnd();
}

// A swipe to the left leads on, and over more than one width as many slides further.
void SlideShow::Swipe(float share) {
    if (m_slides.empty() || std::abs(share) < minDrag) return;
    // A share of -0.3 is one step on with 0.7 of the way left; -1.3 is two steps, also with 0.7
    // left.
    const int steps = static_cast<int>(std::ceil(std::abs(share)));
    m_wayLeft = static_cast<float>(steps) - std::abs(share);
    // Unlike the timer, a swipe doesn't go round from the last slide to the first. At an end the
    // index stays the same, MoveTo does nothing and Settle brings the view back.
    MoveTo(std::clamp(m_currentIndex + (share < 0 ? steps : -steps), 0, SlideCount() - 1));
}

// With its slides gone OnFrame rests until the next Initialize, which starts from the first slide
// because the name is forgotten too.
void SlideShow::OnDisabled() {
    m_slides.clear();
    m_currentSlide.clear();
    m_stays = false;
}

int SlideShow::IndexOf(const std::string& slide) const {
    const auto found = std::ranges::find(m_slides, slide, [](const auto& each) { return each->Object().Name(); });
    return found == m_slides.end() ? -1 : static_cast<int>(found - m_slides.begin());
}

void SlideShow::StayAt(const std::string& slide) {
    const int index = IndexOf(slide);
    if (index < 0) return Log::Error("Trying to move to a non-existing slide.");
    MoveTo(index);
    // Set after MoveTo, which lifts an earlier stay whenever it changes the slide.
    m_stays = true;
}

void SlideShow::MoveTo(int newIndex) {
    if (newIndex == m_currentIndex) return;
    m_stays = false;
    SetCurrent(newIndex);
    OnSlideChanged(newIndex);
}

void SlideShow::SetCurrent(int index) {
    m_currentIndex = index;
    m_currentSlide = m_slides[static_cast<size_t>(index)]->Object().Name();
}

void SlideShow::OnFrame() {
    if (m_slides.size() < 2 || m_isDragged) return;
    const float seconds = World::Current().clock.FrameTime();
    // While a slide stays, the timer stands still and keeps what it has.
    m_timer += autoScrolling && !m_stays ? seconds : 0;
    if (m_timer >= (m_isAsleep ? wakeUpTime : cycleTime)) {
        m_isAsleep = false;
        m_timer = 0;
        MoveTo((m_currentIndex + 1) % SlideCount());
    }
    Settle(seconds);
}

// As a spring that never swings: softly off, softly in.
void SlideShow::Settle(float seconds) {
    constexpr float kSmoothSeconds = 0.15f;
    auto& scroll = *Object().Get<ScrollView>();
    const float target = ScrollUtils::GetScrollToTarget(m_slides[static_cast<size_t>(m_currentIndex)].Get(), scroll).x;
    const float now = scroll.NormalizedPosition().x;
    if (AlmostEquals(target, now, 0.0005f)) {
        m_speed = 0;
        return;
    }
    // Normally 2 / 0.15, about 13.3 a second. After a swipe with 0.7 of its way left it is 2 /
    // 0.105, about 19, so a shorter way takes less time. The lower bound prevents a division by
    // zero after a swipe of exactly one width.
    const float stiffness = 2 / std::max(kSmoothSeconds * (m_isAsleep ? m_wayLeft : 1), 0.01f);
    const float damping = std::exp(-stiffness * seconds);
    // The exact solution of a critically damped spring, so that a long frame can't make it
    // unstable. From rest at 13.3 a second, 0.1 seconds leave about 0.62 of the distance.
    const float pull = m_speed + stiffness * (now - target);
    // The view's own momentum would move it besides the spring.
    scroll.velocity = {};
    scroll.SetHorizontalPosition(target + (now - target + pull * seconds) * damping);
    m_speed = (m_speed - stiffness * pull * seconds) * damping;
}

void SlideShowScrollBar::OnCreated() {
    slideShow->OnInitializeEnd.Add(*this, [this] { MakeDots(); });
    slideShow->OnSlideChanged.Add(*this, [this](int index) {
        for (size_t i = 0; i < m_dots.size(); ++i) {
            FadeTo(*m_dots[i], static_cast<int>(i) == index ? 1 : 0, fadeDuration);
        }
    });
}

void SlideShowScrollBar::MakeDots() {
    DestroyChildren(*content);
    m_dots.clear();
    for (int i = 0; i < slideShow->SlideCount(); ++i) {
        const SceneObject& dot = Copy(*dotTemplate, content.Get());
        // The template needs a first child with an Image, as front() has no answer for an empty
        // list.
        m_dots.emplace_back(dot.Children().front()->Get<Image>());
        m_dots.back()->color.a = i == slideShow->CurrentIndex() ? 1 : 0;
    }
    content->SetActive(m_dots.size() > 1);
}

} // namespace torvane
