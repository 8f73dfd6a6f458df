#pragma once
#include "backend/client/records/SmallPlayerDataStruct.h"
#include "cards/items/Item.h"
#include "engine/base/Random.h"
#include "race/model/RacePlayer.h"

namespace torvane {

// Other players' teams as they race against the player, made from what the backend knows of them.
class OpponentTeams {
public:
    // Everybody races a car of that category, or the best one below; with a `forcedCar`, everybody races that one.
    OpponentTeams(int category, int forcedCar, Random& random);
    // From now on they all race the same one of the category.
    void AgreeOnCar();

    RacePlayer Make(const SmallPlayerDataStruct& data) const;
    // Nobody's team, with fresh cards.
    RacePlayer MakeGuest() const;
    static bool IsGuest(std::string_view id) { return id.starts_with(kGuest); }

private:
    static constexpr std::string_view kGuest = "Guest";

    std::shared_ptr<Item> ChooseCar(const ItemList& cards) const;
    std::shared_ptr<Item> DrawCar() const;
    ItemList ChooseDrivers(const ItemList& cards) const;
    void FitOut(RacePlayer& team, const ItemList& cards) const;

    int m_category;
    int m_forcedCar;
    Random& m_random;
    // Of all who haven't chosen their paints.
    std::vector<int> m_colors;
};

// Nobody but the rival would stand out: unless somebody already does, one of them gets a special livery. In a daily
// race all have the same car, and everybody in its standard livery draws one.
void VaryLiveries(std::span<RacePlayer> opponents, const std::string& rivalId, bool isDaily, Random& random);

} // namespace torvane
