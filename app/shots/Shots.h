#pragma once
#include "app/preview/Album.h"

namespace torvane {

// Each plays one part of the game and writes a picture of every moment that is worth a look.
void PhotographCards(const Album::Order& order);
// The sample player goes to ranked races and comes back: one that he wins with a draft of cards, and one that he loses.
// Wishes, for one that he drives himself: the circuit, the weather, and the seconds after which it is cut short.
void PhotographRaceEntry(const Album::Order& order);
// What comes every day: the prize wheel, the calendar, and the races of "Today".
void PhotographDays(const Album::Order& order);
// Racing events: all dresses of tile, panel and results. Wishes: 1 for the races without a rival, from the way there to
// the result.
void PhotographEvents(const Album::Order& order);
void PhotographGarage(const Album::Order& order);
// The home with its views and its film, money that flies there, and all buildings from inside.
void PhotographHome(const Album::Order& order);
// What a new player sees in his first hour.
void PhotographFirstHour(const Album::Order& order);
void PhotographProgress(const Album::Order& order);
// A day's work: the laboratory and the recycler, the income of merchandise, and the quests.
void PhotographQuests(const Album::Order& order);
// The player among all other teams: boards, search, friends, comparison and his profile.
void PhotographRanking(const Album::Order& order);
// The race pass from its first step into the bank, and the change of a season.
void PhotographSeasons(const Album::Order& order);
// The shop from top to bottom, what its tiles open, and its banners at home.
void PhotographShop(const Album::Order& order);
// A new player from the terms on, then the tips in his races. Wishes: the circuit.
void PhotographFirstSteps(const Album::Order& order);
// A whole race with its cameras and screens. Wishes: the circuit, and the weather from 0 for sunny to 3.
void PhotographRace(const Album::Order& order);
// Each second of a race. Wishes: the same, the milliseconds between two pictures, and
// the second of the first one.
void PhotographSeconds(const Album::Order& order);
// A circuit without the screen in front of it. Wishes: the circuit, the degrees that the camera has gone around the
// car, and the seconds of the race to show.
void PhotographCorners(const Album::Order& order);
// Blueprints from friends, and for them.
void PhotographTrades(const Album::Order& order);
// The same without the race itself.
void PhotographResult(const Album::Order& order);

} // namespace torvane
