#pragma once
#include "core/content/CircuitDetailVO.h"

namespace torvane {

// Where ranked races may be held, place by place. While none is chosen, they are drawn as usual.
namespace ChooseTrack {

// Those worth a race.
std::vector<CircuitDetailVO> Places();
bool IsChosen(int placeId);
// With its sprint and its endurance race.
void Choose(int placeId, bool isChosen);

} // namespace ChooseTrack

} // namespace torvane
