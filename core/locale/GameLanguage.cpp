/*
 * Takes the language from the stored setting, else from the first two letters of the device's
 * language, else English.
 */
#include "core/locale/GameLanguage.h"

#include "engine/base/FindIn.h"
#include "engine/device/DeviceInfo.h"
#include "engine/platform/Settings.h"

#include <array>

namespace torvane {

std::string GameLanguage() {
    constexpr std::array kLanguages{"fr", "de", "it", "ja", "ko", "pt-BR", "ru", "es", "tr"};
    if (std::string chosen = System<Settings>().GetString("gameLanguage"); !chosen.empty()) return chosen;
    const std::string device = System<DeviceInfo>().language.substr(0, 2);
    // "pt-PT" is cut to "pt" and finds "pt-BR". An empty text would match the first entry, hence
    // the check.
    const auto* found = FindWhere(
        kLanguages, [&](std::string_view language) { return !device.empty() && language.starts_with(device); });
    return found ? *found : "en";
}

} // namespace torvane
