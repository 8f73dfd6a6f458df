#pragma once

namespace torvane {

// The most cash that the player's sponsors may pay for one race: both cars in front, all objectives met.
int GetMaxSponsorCash(bool isEndurance);

} // namespace torvane
