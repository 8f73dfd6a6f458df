#pragma once
#include "core/events/EventService.h"
#include "race/model/RaceFlowEvents.h"
#include "race/sim/RaceEvents.h"

namespace torvane {

// Goes on by itself between the practice and the race, until the screens with its results and with the choice of tyres
// take this place.
class QualifyingStandIn : public Component {
public:
    void OnCreated() override;

private:
    void HearPracticeFinished(const OnFreePracticeFinished&);
    void HearMatchFound(const OnMatchFound&);

    int m_finishedCars = 0;
};

} // namespace torvane
