#pragma once
#include <string>

namespace torvane {

// Where the game's makers help.
std::string SupportAddress();

// Lets the player write to the game's makers, in a letter that tells who he is and what he plays on. Nothing happens
// where the device has no mail.
void WriteToSupport();

} // namespace torvane
