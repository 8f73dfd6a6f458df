/*
 * Builds a season from its number and the content, falling back to calendar dates and default
 * colours where the content has nothing usable. Both dates come from one helper, so neighbouring
 * seasons share their boundary without gap or overlap.
 */
#include "player/time/SeasonData.h"

#include "backend/client/ContentDocuments.h"
#include "engine/base/FindIn.h"
#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/scene/World.h"

namespace torvane {

namespace {

DateTime EndOf(int32_t season, const std::vector<SeasonsContent>& contents) {
    const auto* own = FindIn(contents, season, &SeasonsContent::ID);
    const auto date = own ? ParseDate(own->EndDate) : std::nullopt;
    // Without an entry of exactly this number, or with a date that can't be read, the season ends
    // where the next one starts by the calendar.
    return date.value_or(SeasonStart(season + 1));
}

} // namespace

SeasonData::SeasonData(int32_t season, const std::vector<SeasonsContent>& contents)
    : Id(season), StartDate(EndOf(season - 1, contents)), EndDate(EndOf(season, contents)) {
    const SeasonsContent* content = SeasonsContent::Find(contents, season);
    if (!content) return;
    Color = torvane::Color::FromHex(content->Color).value_or(Color);
    ColorText = torvane::Color::FromHex(content->ColorText).value_or(ColorText);
    DisplayID = content->DisplayID;
}

std::string SeasonData::LocalizedName() const {
    const Texts& texts = System<Texts>();
    const std::chrono::year_month_day start{DateOf(StartDate)};
    // The stored name needs the year with it; otherwise the start's month picks the text,
    // "Month.3" for a start in March.
    if (!DisplayID.empty()) return texts.Get("Season.DisplayFullName", static_cast<int>(start.year()), DisplayID);
    return texts.Get(Format("Month.{0}", static_cast<unsigned>(start.month())));
}

} // namespace torvane
