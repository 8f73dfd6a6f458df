#pragma once
#include "engine/base/FindIn.h"
#include "engine/base/Format.h"
#include "engine/ui/ScriptedPlayer.h"
#include "garage/rules/JokerBlueprints.h"

namespace torvane {

// Back from what the player has opened. Jokers lead him to the cars, where he gives them.
inline void GoBackOrGiveJoker(ScriptedPlayer& player) {
    std::vector<std::string> ways{"GiveJokers", "GiveJoker", "CloseJokerFx", "BigCard(Clone)/Cancel"};
    if (const auto category = System<JokerBlueprints>().FindCategory()) {
        const ItemList cars = System<JokerBlueprints>().GetCars(*category);
        ways.push_back(Format("Card{0}01", cars.front()->Id()));
    }
    const auto* way = FindWhere(ways, [&](const std::string& control) { return player.CanPress(control); });
    way ? player.Press(*way) : player.PressBack();
    World::Current().AdvanceFor(2);
}

} // namespace torvane
