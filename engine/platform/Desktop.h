#pragma once
#include <chrono>
#include <string>

namespace torvane {

// Opens an address in the program that the player has for its kind; no shell sees it. False when there is none.
bool OpenOnDesktop(const std::string& address);
void KeepDisplayAwake(bool isAwake);
// Stands alone, for when there is no game to show it; ends when the player has closed it.
void ShowMessage(const std::string& title, const std::string& text);

// The code of the language that the player reads, "en" or "pt-BR".
std::string DesktopLanguage();
// How far the clock on the player's wall is ahead of UTC today.
std::chrono::seconds UtcOffset();
int MemoryMegabytes();
// Runs on while the computer sleeps.
double SecondsSinceBoot();

} // namespace torvane
