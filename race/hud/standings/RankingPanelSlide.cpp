/*
 * Slides the standings out along x and back, together with their arrow. A tap and the view from
 * above both set m_isHidden and then run the same slide, which works from the two places
 * remembered at creation.
 */
#include "race/hud/standings/RankingPanelSlide.h"

#include "core/services/PlayerStatus.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"

namespace torvane {

COMPONENT(RankingPanelSlide)

void RankingPanelSlide::OnCreated() {
    m_openPlace = ranking->Object().Get<Rectangle>()->position;
    m_arrowPlace = arrow->position;
    System<EventService>().AddListener(*this, &RankingPanelSlide::HearTopView);
}

void RankingPanelSlide::TogglePanel() {
    m_isHidden = !m_isHidden;
    Slide();
}

// In the tutorial they are a lesson there.
void RankingPanelSlide::HearTopView(const OnTopView& event) {
    if (!System<PlayerStatus>().IsMainTutorialDone()) return;
    m_isHidden = event.value;
    Slide();
}

void RankingPanelSlide::Slide() {
    Rectangle& list = *ranking->Object().Get<Rectangle>();
    const float width = list.ActualSize().x;
    ranking->SetAway(m_isHidden);
    arrowIcon->icon = m_isHidden ? "chevron-right" : "chevron-left";
    // Reckoned from the remembered place, not the current one, so slides never add up: an open x
    // of 20 and a width of 300 give -580.
    MoveTo(list, m_isHidden ? m_openPlace - Vector2{2 * width, 0} : m_openPlace, openTime);
    MoveTo(*arrow, m_isHidden ? Vector2{m_arrowPlace.x, m_openPlace.y} : m_arrowPlace, openTime);
}

} // namespace torvane
