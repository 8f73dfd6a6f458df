#pragma once
#include "engine/base/Format.h"
#include "engine/ui/ScriptedPlayer.h"
#include "garage/rules/JokerBlueprints.h"

#include <algorithm>

namespace torvane {

// Back from what the player has opened. Jokers lead him to the cars, where he gives them.
inline void GoBackOrGiveJoker(ScriptedPlayer& player) {
    std::vector<std::string> ways{"GiveJokers", "GiveJoker", "CloseJokerFx", "BigCard(Clone)/Cancel"};
    if (const auto category = System<JokerBlueprints>().FindCategory()) {
        const ItemList cars = System<JokerBlueprints>().GetCars(*category);
        ways.push_back(Format("Card{0}01", cars.front()->Id()));
    }
    const auto way = std::ranges::find_if(ways, [&](const std::string& control) { return player.CanPress(control); });
    way == ways.end() ? player.PressBack() : player.Press(*way);
    World::Current().AdvanceFor(2);
}

} // namespace torvane
