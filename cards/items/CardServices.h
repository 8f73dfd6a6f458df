#pragma once

namespace torvane {

// Gives the game a new catalogue, arithmetic of levels and bundles, empty until the player's start loads them.
void ProvideCardServices();

} // namespace torvane
