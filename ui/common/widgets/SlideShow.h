#pragma once
#include "engine/scene/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"

namespace torvane {

// Makes a scroll view a carousel: one slide at a time, the next one by itself after a while or by a swipe.
class SlideShow : public Component {
public:
    // Takes what the content holds now as slides. The one that was shown, known by its name, stays in view if it is
    // still there. Without any there is no carousel.
    void Initialize();
    // Shows the slide of that name, if it is there, until the player moves on.
    void StayAt(const std::string& slide);
    int CurrentIndex() const { return m_currentIndex; }
    int SlideCount() const { return static_cast<int>(m_slides.size()); }

    Signal<int> OnSlideChanged;
    Signal<> OnInitializeEnd;

    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;
    void OnDisabled() override;

    bool autoScrolling = true;
    // Between two slides, and after a touch.
    float cycleTime = 3;
    float wakeUpTime = 7;
    // The smallest swipe that counts, as a share of the view's width.
    float minDrag = 0.1f;
    MEMBERS(autoScrolling, cycleTime, wakeUpTime, minDrag)

private:
    // -1 without one of that name.
    int IndexOf(const std::string& slide) const;
    void MoveTo(int newIndex);
    void SetCurrent(int index);
    void Swipe(float share);
    void Settle(float seconds);

    std::vector<Ref<Rectangle>> m_slides;
    int m_currentIndex = 0;
    // Its name outlasts the slides, which are filled anew.
    std::string m_currentSlide;
    bool m_stays = false;
    float m_timer = 0;
    bool m_isAsleep = false;
    bool m_isDragged = false;
    float m_dragStart = 0;
    // What a swipe has left of its last slide's way.
    float m_wayLeft = 1;
    // In normalised positions a second.
    float m_speed = 0;
};

// A dot for each slide, as long as there are several; the current one's is lit.
class SlideShowScrollBar : public Component {
public:
    void OnCreated() override;

    Ref<SlideShow> slideShow;
    // Its first child is what lights up.
    std::shared_ptr<const Template> dotTemplate;
    Ref<SceneObject> content;
    float fadeDuration = 0.25f;
    MEMBERS(slideShow, dotTemplate, content, fadeDuration)

private:
    void MakeDots();

    std::vector<Ref<Image>> m_dots;
};

} // namespace torvane
