#pragma once
#include "engine/scene/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"

namespace torvane {

// Makes a scroll view a carousel: one slide at a time, the next one by itself after a while or by a swipe.
class SlideShow : public Component {
public:
    // Takes what the content holds now as slides. Without any there is no carousel.
    void Initialize();
    void ForceMoveToIndex(int newIndex);
    int CurrentIndex() const { return m_currentIndex; }
    int SlideCount() const { return static_cast<int>(m_slides.size()); }

    Signal<int> OnSlideChanged;
    Signal<> OnInitializeEnd;

    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;
    void OnDisabled() override { m_slides.clear(); }

    bool autoScrolling = true;
    // Between two slides, and after a touch.
    float cycleTime = 3;
    float wakeUpTime = 7;
    // The smallest swipe that counts, as a share of the view's width.
    float minDrag = 0.1f;
    MEMBERS(autoScrolling, cycleTime, wakeUpTime, minDrag)

private:
    void MoveTo(int newIndex);
    void Swipe(float share);

    std::vector<Ref<Rectangle>> m_slides;
    int m_currentIndex = 0;
    float m_timer = 0;
    bool m_isAsleep = false;
    bool m_isDragged = false;
    float m_dragStart = 0;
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
