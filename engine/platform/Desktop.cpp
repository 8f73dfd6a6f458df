/*
 * Asks the desktop and the system for what the game needs from them, through SDL where it has a
 * call and through the system's clocks otherwise. The functions share no state.
 */
#include "engine/platform/Desktop.h"

#include <SDL.h>
#include <ctime>
#include <memory>

namespace torvane {

bool OpenOnDesktop(const std::string& address) { return SDL_OpenURL(address.c_str()) == 0; }

void KeepDisplayAwake(bool isAwake) { isAwake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver(); }

void ShowMessage(const std::string& title, const std::string& text) {
    // Waits until the player closes the box.
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), text.c_str(), nullptr);
}

std::string DesktopLanguage() {
    // SDL hands over the list, sorted by preference, and it must be freed; only the first entry is
    // used.
    const std::unique_ptr<SDL_Locale, decltype(&SDL_free)> locales(SDL_GetPreferredLocales(), SDL_free);
    if (!locales || !locales->language) return "en";
    // "en" and "GB" become "en-GB".
    return locales->country ? std::string(locales->language) + '-' + locales->country : locales->language;
}

std::chrono::seconds UtcOffset() {
    const std::time_t now = std::time(nullptr);
    tm here{};
    localtime_r(&now, &here);
    // Seconds east of UTC with summer time included: 7200 at UTC+2.
    return std::chrono::seconds{here.tm_gmtoff};
}

int MemoryMegabytes() { return SDL_GetSystemRAM(); }

double SecondsSinceBoot() {
    timespec time{};
    // This clock also runs while the device sleeps, and setting the time doesn't move it.
    clock_gettime(CLOCK_BOOTTIME, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

} // namespace torvane
