#pragma once
#include "core/events/EventService.h"
#include "core/events/ScreenEvents.h"
#include "engine/ui/Icon.h"
#include "race/hud/standings/RaceRankingPanel.h"

namespace torvane {

// Slides the standings out of the way and back, by the arrow below them. From above they leave the room to the circuit.
class RankingPanelSlide : public Component {
public:
    void OnCreated() override;

    void TogglePanel();
    void Open() {
        if (m_isHidden) TogglePanel();
    }

    Ref<RaceRankingPanel> ranking;
    // The button, which goes up to the edge when they are away.
    Ref<Rectangle> arrow;
    Ref<Icon> arrowIcon;
    float openTime = 0.25f;
    MEMBERS(ranking, arrow, arrowIcon, openTime)
    OPERATIONS(TogglePanel)

private:
    void HearTopView(const OnTopView& event);
    void Slide();

    bool m_isHidden = false;
    Vector2 m_openPlace;
    Vector2 m_arrowPlace;
};

} // namespace torvane
