#pragma once
#include "core/events/EventService.h"
#include "core/events/ScreenEvents.h"
#include "engine/scene/view/ModelView.h"
#include "race/model/RaceFlowEvents.h"

namespace torvane {

// Shows the pit lane in the view from above where the tutorial's first race explains it.
class TopViewAsset : public Component {
public:
    void OnCreated() override;
    void OnFrame() override;

    Color baseColor{1, 0.4f, 0, 1};
    Color highlightColor{1, 1, 1, 1};
    float highlightSpeed = 4;
    MEMBERS(baseColor, highlightColor, highlightSpeed)

private:
    enum class Highlight { NotYet, Blinks, Done };

    void DrawPitLane();
    void HearTopView(const OnTopView& event);
    void HearPromptPitstop(const OnTutoPromptPitstop&);
    void HearPromptExit(const OnTutoPromptExitTopView&);

    Ref<ModelView> m_pitLane;
    Highlight m_highlight = Highlight::NotYet;
};

} // namespace torvane
