#pragma once
#include "engine/scene/ContentSource.h"
#include "engine/scene/Template.h"
#include "race/model/RaceModel.h"
#include "race/model/RacingContentLoader.h"

namespace torvane {

// For tests and benches: a game with its own content, ready for races without a window, a player's record or a backend.
class RaceFixture {
public:
    RaceFixture() {
        UseContent(OpenContent());
        Copy(*m_world.System<Resources>().Load<Template>("Prefabs/Configuration"));
        PrepareRacesAlone().Result();
    }

    World m_world;
    RaceModel& m_model = m_world.System<RaceModel>();
    PlayerModel& m_player = m_world.System<PlayerModel>();
};

} // namespace torvane
