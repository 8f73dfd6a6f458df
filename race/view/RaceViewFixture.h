/*
 * Sets up a race with displayed cars for tests of the view, and lets them send events through
 * Tell. The participants are filled in before free practice starts, and the cars are created and
 * reset after it.
 */
#pragma once
#include "core/events/EventService.h"
#include "engine/base/Log.h"
#include "engine/scene/Template.h"
#include "race/model/RaceFixture.h"
#include "race/view/cars/CarDisplay.h"

#include <gmock/gmock.h>

namespace torvane {

// For tests: seven teams whose cars are on screen, without a circuit around them. The player's and his rival's come
// first.
class RaceViewFixture : public testing::Test, protected RaceFixture {
protected:
    RaceViewFixture() {
        // The bus comes first, so what is created later can register its listeners with it.
        Copy(Template("Bus", "<EventService name='Bus'/>"));
        m_player.Id = "player";
        m_player.OpponentId = "1";
        m_player.Cars = {{1014, 1}};
        m_player.Drivers = {{4001, 1, -1}, {4002, 1, -2}};
        m_player.SelectedCars = {1014, 1014};
        m_player.SelectedDrivers = {4001, 4002};
        m_model.CircuitId = 17;
        for (int team = 0; team < 7; ++team) {
            RacePlayer player = FillPlayerStruct(m_player, System<RacingContent>());
            player.index = team;
            // Team 3 gets the cars 6 and 7; seven teams make fourteen cars.
            player.Positions = {2 * team, 2 * team + 1};
            // Team 1 becomes "1", the OpponentId set above, while team 0 keeps the player's own
            // Id.
            if (team > 0) player.Id = std::to_string(team);
            if (team > 1) player.Type = RacePlayer::PlayerType::AI;
            m_model.Participants.push_back(player);
        }
        m_model.StartFreePractice();
        m_cars = Copy(Template("Cars", "<CarDisplay name='Cars'><CarEffects/></CarDisplay>")).Get<CarDisplay>();
        m_cars->Reset();
    }

    template <class Event>
    void Tell(const Event& event) {
        EventService::Raise(event);
    }

    const LogCapture m_log;
    CarDisplay* m_cars = nullptr;
};

} // namespace torvane
