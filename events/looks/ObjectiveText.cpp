/*
 * Builds the label's text key from the race's win condition and passes its detail along.
 */
#include "events/looks/ObjectiveText.h"

#include "engine/base/EnumNames.h"
#include "engine/base/Format.h"

namespace torvane {

void SetObjective(Label& label, const ChallengeRace& race) {
    label.SetKey(Format("TimedRace.Objective_{0}", EnumName(race.winCon)), race.winDetail);
}

} // namespace torvane
