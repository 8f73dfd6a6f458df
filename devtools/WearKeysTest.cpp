/*
 * Presses keys in a small world with a running race and checks which car loses what, and that
 * nothing happens in another phase.
 */
#include "devtools/WearKeys.h"
#include "engine/base/Log.h"
#include "race/model/RaceFixture.h"

#include <gtest/gtest.h>

namespace torvane {
namespace {

TEST(WearKeys, EndOneOfThePlayersCarsInRacesAlone) {
    const LogCapture quiet;
    RaceFixture game;
    game.EnterRace();
    game.m_model.StartMultiRace();
    Race& race = game.m_model.race;
    game.m_world.scenes.Active().Create("Tools").Add<WearKeys>();
    const auto press = [&](int digit) {
        const Key key = static_cast<Key>(static_cast<int>(Key::Pad0) + digit);
        game.m_world.input.PressKey(key);
        // The frame has to pass between press and release, or the component would never see the
        // key go down.
        game.m_world.Advance(0.02);
        game.m_world.input.ReleaseKey(key);
    };
    const auto [first, second] = race.playerCars;
    game.m_model.phase = RacingState::FREEPRACTICE;
    press(2);
    EXPECT_EQ(race.reliability[second].currentAmount, 1) << "there the key belongs to a camera";

    game.m_model.phase = RacingState::RACE;
    game.m_model.StartRace();
    // Key 2 is for the second car's engine and key 4 for the first car's tank, so the other two
    // amounts must stay at 1.
    press(2);
    press(4);
    EXPECT_EQ(race.reliability[first].currentAmount, 1);
    EXPECT_EQ(race.gas[second].currentAmount, 1);
    game.m_model.Update();
    EXPECT_TRUE(race.reliability[second].carBroken);
    EXPECT_EQ(race.gas[first].currentCapacity, 0);
}

} // namespace
} // namespace torvane
