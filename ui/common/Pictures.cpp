#include "ui/common/Pictures.h"

#include "engine/base/Format.h"
#include "engine/base/LetterCase.h"
#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "engine/scene/Resources.h"
#include "engine/scene/World.h"
#include "ui/common/SpritePackerService.h"

namespace torvane {
namespace {

std::shared_ptr<const Picture> LoadOr(const char* standIn, const std::string& path) {
    auto& resources = System<Resources>();
    const auto picture = resources.Find<Picture>(path);
    return picture ? picture : resources.Load<Picture>(standIn);
}

std::shared_ptr<const Picture> NamedOr(const char* standIn, const std::string& name) {
    const auto picture = SpritePackerService::GetSprite(name);
    return picture ? picture : System<Resources>().Load<Picture>(standIn);
}

const std::string kLeagues = "Images/LeagueProgressionSprites/";

std::string LeaguePath(LeagueType league) {
    // By LeagueType, the top league first.
    static constexpr std::array<const char*, 6> kNames{nullptr,     "LeagueHYP", "LeagueGTE",
                                                       "LeagueGT2", "LeagueGT3", "LeagueGT4"};
    // A negative value becomes a huge size_t, so one comparison covers both ends. Value 0 meets
    // the null entry and, like those out of range, gets the last name after an error in the log.
    const auto place = static_cast<size_t>(league);
    if (place < kNames.size() && kNames[place]) return kLeagues + kNames[place];
    Log::Error(Format("There is no picture of league {0}", static_cast<int>(league)));
    return kLeagues + kNames.back();
}

} // namespace

std::shared_ptr<const Picture> FlagPicture(std::string_view country) {
    return LoadOr("Flags/_generic", "Flags/" + std::string(country));
}

std::shared_ptr<const Picture> CardPicture(int id) { return NamedOr("Inventory/Unknown", std::to_string(id)); }

std::shared_ptr<const Picture> PersonPicture(int id) {
    return NamedOr("Inventory/Transparent/Unknown", std::to_string(id) + "_trans");
}

std::shared_ptr<const Picture> CutOutPicture(int id) {
    return SpritePackerService::GetSprite(std::to_string(id) + "_trans");
}

std::shared_ptr<const Picture> BoosterPicture(std::string_view booster) {
    return LoadOr("Pictures/Boosters/BRONZE", "Pictures/Boosters/" + ToUpperCase(booster));
}

// GOLD becomes Gold and asks for Shop.Gold_booster; BLUEPRINT_GR_400 asks for
// Shop.Blueprint_gr_400_booster. Only the first letter is raised again, and front() must not be
// called on an empty key.
std::string BoosterName(std::string_view booster) {
    std::string key = ToLowerCase(booster);
    if (!key.empty()) key.front() = ToUpperCase(key.substr(0, 1)).front();
    return System<Texts>().Get("Shop." + key + "_booster");
}

std::shared_ptr<const Picture> LeaguePicture(LeagueType league) {
    return System<Resources>().Load<Picture>(LeaguePath(league));
}

std::shared_ptr<const Picture> LeagueLogo(LeagueType league) {
    return System<Resources>().Load<Picture>(LeaguePath(league) + "_Badge");
}

// League values fall towards the top, so categories count up from LEAGUE_4: 0 gets its badge, 1
// that of the league one value lower. A category that leads past the top ends in LeaguePath's
// fallback.
std::shared_ptr<const Picture> CategoryBadge(int category) {
    constexpr auto kLowest = static_cast<int>(LeagueType::LEAGUE_4);
    return LeagueLogo(static_cast<LeagueType>(kLowest - category));
}

// Division 3 loads Division3 from the leagues' folder; 0 and anything below load LeagueLogo.
std::shared_ptr<const Picture> DivisionPicture(int division) {
    const std::string name = division < 1 ? "LeagueLogo" : "Division" + std::to_string(division);
    return System<Resources>().Load<Picture>(kLeagues + name);
}

} // namespace torvane
