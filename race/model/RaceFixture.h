#pragma once
#include "backend/client/BackendContentService.h"
#include "backend/client/content/CloudCodeConstantsContent.h"
#include "engine/base/Json.h"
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
        m_world.System<BackendContentService>().OfflineMode = true;
        ServiceLocator::Initialize();
        const auto cards = std::make_shared<DatabaseService>(MakeLevels(), std::make_shared<BundleService>());
        ServiceLocator::Current()->Register(cards);
        cards->Init().Result();
        LoadRacingContents().Result();
    }

    World m_world;
    RaceModel& m_model = m_world.System<RaceModel>();
    PlayerModel& m_player = m_world.System<PlayerModel>();

private:
    template <class T>
    T ReadConstants(const char* name) {
        const std::string id = std::string("metadata.cloudCodeConstants.") + name;
        return ParseJson<T>(
            m_world.System<BackendContentService>().GetContent<CloudCodeConstantsContent>(id).Result()->data);
    }
    std::shared_ptr<ItemLevelingService> MakeLevels() {
        auto stats = ReadConstants<std::map<std::string, std::vector<float>>>("cardUpgradeStats");
        auto blueprints = ReadConstants<std::map<std::string, std::vector<int32_t>>>("blueprintsForCar");
        const auto levels = std::make_shared<ItemLevelingService>();
        levels->upgradeStats = {{CardRarity::COMMON, stats["COMMON"]},
                                {CardRarity::RARE, stats["RARE"]},
                                {CardRarity::EPIC, stats["EPIC"]}};
        for (const char* category : {"GR300", "GR400", "GR600", "GR700", "HYP"}) {
            levels->BlueprintsPerCar.push_back(blueprints[category]);
        }
        return levels;
    }
};

} // namespace torvane
