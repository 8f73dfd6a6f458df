#pragma once
#include "core/events/EventService.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Icon.h"
#include "engine/ui/Label.h"
#include "race/model/RaceModel.h"

namespace torvane {

// Says in large letters what has just happened to the player's car: the crew lets it go, or it has crossed the line.
class BigNews : public Component {
public:
    void OnCreated() override;

    Ref<CanvasGroup> sign;
    Ref<Icon> icon;
    Ref<Label> headline;
    Ref<Label> driver;
    Color goColor;
    Color finishColor;
    MEMBERS(sign, icon, headline, driver, goColor, finishColor)

private:
    void HearServed(const OnPitstopPointPreviousExit& event);
    void HearFinished(const OnRaceFinished& event);
    void Show(int car, const std::string& text, Color color, float seconds);

    const RaceModel& m_model = System<RaceModel>();
};

} // namespace torvane
