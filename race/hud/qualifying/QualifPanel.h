#pragma once
#include "core/events/EventService.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "race/model/RaceFlowEvents.h"

namespace torvane {

// What the player sees after the practice lap: its results beside the track's facts, and the way on to the tyres.
class QualifPanel : public Component {
public:
    void OnCreated() override;

    // By the layout's button, once.
    void DisplayTyreSelectionPanel();

    Ref<CanvasGroup> qualifCanvas;
    Ref<Label> factTexts;
    MEMBERS(qualifCanvas, factTexts)
    OPERATIONS(DisplayTyreSelectionPanel)

private:
    void HearResults(const OnQualifResults&);
    void HearQualificationFinished(const OnQualificationFinished&);
    void InitInfoMap() const;

    bool m_displayed = false;
};

} // namespace torvane
