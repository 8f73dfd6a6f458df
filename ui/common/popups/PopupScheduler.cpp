/*
 * Remembers the last showing of each promotion in a map that is filled from the settings once, at
 * construction. Later reads use the map alone; a new showing goes to both.
 */
#include "ui/common/popups/PopupScheduler.h"

#include "core/time/GameClock.h"
#include "engine/base/Format.h"
#include "engine/platform/Settings.h"
#include "engine/scene/World.h"
#include "ui/common/popups/StoredNames.h"

#include <ranges>

namespace torvane {
namespace {

const std::string kPrefix = "PromotionPopups.";

} // namespace

PopupScheduler::PopupScheduler() {
    const Settings& settings = System<Settings>();
    for (const std::string& key : ReadNames(settings.GetString(kPrefix + "Keys"))) {
        // What can't be read was never shown.
        m_dates[key] = ParseDate(settings.GetString(kPrefix + key)).value_or(DateTime());
    }
}

DateTime PopupScheduler::GetPopupDate(const std::string& key) const {
    const auto found = m_dates.find(key);
    return found == m_dates.end() ? DateTime() : found->second;
}

void PopupScheduler::SetPopupDate(const std::string& key) {
    const DateTime now = Now();
    m_dates[key] = now;
    Settings& settings = System<Settings>();
    // The constructor finds dates only through this list, so a new key has to be in it to outlast
    // the program.
    settings.SetString(kPrefix + "Keys", WriteNames(m_dates | std::views::keys));
    settings.SetString(kPrefix + key, ToText(now));
}

// Compares days, not hours: shown at 23:50, it may come again at 00:10.
bool PopupScheduler::WasShownToday(const std::string& key) const { return DateOf(GetPopupDate(key)) == Today(); }

} // namespace torvane
