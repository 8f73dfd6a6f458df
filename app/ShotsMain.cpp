// Plays a feature of the game and writes a picture of each moment:
//     shots [--language de] [--film] <feature> <folder> [width height] [wishes of that feature]
// As a film it also takes one each fifth of a second.
#include "app/preview/Languages.h"
#include "app/shots/Shots.h"
#include "engine/base/Log.h"
#include "engine/platform/Display.h"

#include <exception>
#include <iostream>
#include <map>

using namespace torvane;

namespace {

// The map sorts by name, so the usage text lists the features alphabetically, whatever their order
// here.
const std::map<std::string, void (*)(const Album::Order&)> kFeatures{
    {"cards", PhotographCards},      {"corners", PhotographCorners}, {"days", PhotographDays},
    {"entry", PhotographRaceEntry},  {"events", PhotographEvents},   {"garage", PhotographGarage},
    {"home", PhotographHome},        {"hour", PhotographFirstHour},  {"quests", PhotographQuests},
    {"race", PhotographRace},        {"ranking", PhotographRanking}, {"result", PhotographResult},
    {"seasons", PhotographSeasons},  {"seconds", PhotographSeconds}, {"shop", PhotographShop},
    {"steps", PhotographFirstSteps}, {"tracks", PhotographProgress}, {"trades", PhotographTrades},
};

} // namespace

int main(int count, char** arguments) {
    std::vector<std::string> given(arguments + 1, arguments + count);
    // The options are taken out before anything is read by its place, so they may stand anywhere:
    // "--film shop out" and "shop out --film" mean the same.
    const std::string language = TakeLanguage(given);
    const bool isFilm = std::erase(given, "--film") > 0;
    // A feature without a folder is treated like an unknown one and ends in the usage text.
    const auto feature = given.size() > 1 ? kFeatures.find(given[0]) : kFeatures.end();
    if (feature == kFeatures.end()) {
        std::cerr << "usage: shots [--language de] [--film] <feature> <folder> [width height] [wishes]\nfeatures:";
        for (const auto& [name, take] : kFeatures) std::cerr << ' ' << name;
        std::cerr << std::endl;
        return 2;
    }
    try {
        EnsureDisplay();
        Album::Order order{.folder = given[1], .language = language, .isFilm = isFilm};
        // Width and height count only together: "shop out 800" keeps the default size. A word that
        // isn't a number throws and ends with 1.
        if (given.size() > 3) order.size = {std::stof(given[2]), std::stof(given[3])};
        // Wishes begin at the fifth word, so they need a size before them: "shop out 800 600 x"
        // has the one wish x.
        if (given.size() > 4) order.wishes.assign(given.begin() + 4, given.end());
        feature->second(order);
        return 0;
    } catch (const std::exception& error) {
        Log::Error(error.what());
        return 1;
    }
}
