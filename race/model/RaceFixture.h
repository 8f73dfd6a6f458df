#pragma once
#include "engine/scene/ContentSource.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "race/model/FakeOpponents.h"
#include "race/model/RaceModel.h"
#include "race/model/RacingContentLoader.h"

namespace torvane {

// For tests and benches: a game with its own content, ready for races without a window, a player's record or a backend.
class RaceFixture {
public:
    RaceFixture() {
        UseContent(OpenContent());
        Copy(*System<Resources>().Load<Template>("Prefabs/Configuration"));
        PrepareRacesAlone().Result();
    }

    // The player with two cars, against six teams; the first of them is his rival.
    void EnterRace(int circuit = 17) {
        m_player.Id = "player";
        m_player.GameMode = GameMode::RACE;
        m_player.Cars = {{1014, 1}};
        m_player.Drivers = {{4011, 1, -1}, {4010, 1, -2}};
        m_player.SelectedCars = {1014, 1014};
        m_player.SelectedDrivers = {4011, 4010};
        m_model.CircuitId = circuit;
        const RacingContent& content = System<RacingContent>();
        m_model.Participants = {FillPlayerStruct(m_player, content)};
        AddFakeOpponents(m_model.Participants, m_player, content, m_world.random);
    }

    World m_world;
    RaceModel& m_model = System<RaceModel>();
    PlayerModel& m_player = System<PlayerModel>();
};

} // namespace torvane
