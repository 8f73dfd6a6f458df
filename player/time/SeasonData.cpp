#include "player/time/SeasonData.h"

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/scene/World.h"

namespace torvane {

SeasonData::SeasonData(const SeasonsContent& content, const std::string& startDate)
    : Id(content.ID),
      StartDate(ParseDate(startDate).value_or(DateTime::min())),
      EndDate(ParseDate(content.EndDate).value_or(DateTime::max())),
      Color(torvane::Color::FromHex(content.Color).value_or(Color)),
      ColorText(torvane::Color::FromHex(content.ColorText).value_or(ColorText)),
      DisplayID(content.DisplayID) {}

std::string SeasonData::LocalizedName() const {
    const Texts& texts = System<Texts>();
    const std::chrono::year_month_day start{std::chrono::floor<std::chrono::days>(StartDate)};
    if (!DisplayID.empty()) return texts.Get("Season.DisplayFullName", static_cast<int>(start.year()), DisplayID);
    return texts.Get(Format("Month.{0}", static_cast<unsigned>(start.month())));
}

} // namespace torvane
