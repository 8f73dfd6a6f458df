/*
 * Decides from the season's dates and the player's memory which popups are due and what is said of
 * the next season. `TakeDuePopups` reads the `NewSeason` flag without clearing it, but asking for
 * the announcement also records it, so a second call in the same season leaves that one out.
 */
#include "progression/rules/SeasonNews.h"

#include "core/time/GameClock.h"
#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/platform/Settings.h"
#include "player/time/SeasonMemory.h"

namespace torvane {

std::vector<std::string> SeasonNews::TakeDuePopups() {
    SeasonMemory& memory = System<UserService>().Part<SeasonMemory>();
    std::vector<std::string> popups;
    if (memory.NewSeason) popups.emplace_back("SeasonRewardsPopup");
    if (memory.NewSeason && memory.PrevSeasonInfo.SeasonId > 0) popups.emplace_back("NewSeasonPopup");
    if (TakeAnnouncement()) popups.emplace_back("SeasonComingSoonPopup");
    return popups;
}

int32_t SeasonNews::DaysLeft() const {
    return static_cast<int32_t>((DateOf(m_seasons.CurrentSeasonData.EndDate) - Today()).count());
}

bool SeasonNews::TakeAnnouncement() {
    constexpr const char* kAnnounced = "SeasonComingSoonPopup.SeasonId";
    constexpr int32_t kLastDays = 7;
    const int32_t days = DaysLeft();
    const int32_t season = m_seasons.CurrentSeasonData.Id;
    Settings& settings = System<Settings>();
    // Tests for equality, not order, so a later season's id stored while the clock was ahead can't
    // silence this one.
    if (days <= 0 || days >= kLastDays || settings.GetInt(kAnnounced) == season) return false;
    settings.SetInt(kAnnounced, season);
    return true;
}

std::string SeasonNews::NextDescription() const {
    const Texts& texts = System<Texts>();
    // Texts tell of two years; those after them repeat the months.
    for (int32_t season = m_seasons.CurrentSeasonData.Id + 1; season > 0; season -= 12) {
        // Season 27 tries the keys 27, 15 and 3, in that order; the loop ends before zero.
        const std::string key = Format("Season.Description.{0}", season);
        if (texts.Has(key)) return texts.Get(key);
    }
    return {};
}

} // namespace torvane
