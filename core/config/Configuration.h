#pragma once
#include "core/config/SerializableDictionary.h"
#include "core/config/TuningValues.h"
#include "core/kinds/BuildingType.h"
#include "core/kinds/CardRarity.h"
#include "engine/base/Color.h"
#include "engine/scene/Picture.h"
#include "engine/scene/SceneSystem.h"

namespace torvane {

// The game's fixed tuning and look, written on an object of the first scene. A newer one replaces it.
class Configuration : public SceneSystem, public TuningValues {
public:
    struct BuildingColors {
        BuildingType buildingType = BuildingType::EMPTY;
        std::vector<std::string> buildingColor;
        MEMBERS(buildingType, buildingColor)
    };
    struct RarityColor {
        CardRarity rarity = CardRarity::COMMON;
        std::string color;
        MEMBERS(rarity, color)
    };

    // White, with a warning, for a building without colours.
    static std::vector<Color> GetBuildingColors(BuildingType type);
    // White for a rarity without one.
    static Color GetRarityColor(CardRarity rarity);
    std::shared_ptr<const Picture> GetPlayerPicture(bool isVIP) const {
        return isVIP ? playerPictureVIP : playerPicture;
    }
    // How many cards a request to other players asks for.
    static int RarityToRequestAmount(CardRarity rarity);

    void OnCreated() override;

    std::vector<BuildingColors> buildingColors;
    std::vector<RarityColor> rarityColors;
    // A car's colour id is a place in this list.
    std::vector<Color> carPaintColors;
    // By tyre id - 1.
    std::vector<Color> tireColors;
    std::shared_ptr<const Picture> playerPicture;
    std::shared_ptr<const Picture> playerPictureVIP;
    // Rows of leaderboards: those of others, of the player, of friends, of full scores and of those that earn a reward.
    Color baseLeaderboardColor;
    Color playerLeaderboardColor;
    Color friendLeaderboardColor;
    Color highlightLeaderboardColor;
    Color topLeaderboardColor;
    Color baseLeaderboardRankColor;
    Color playerLeaderboardRankColor;
    Color friendLeaderboardRankColor;
    Color cashColor;
    Color shopCreditBackgroundColor;
    std::shared_ptr<const Picture> bonusBackgroundSprite;
    DERIVED_MEMBERS(TuningValues, buildingColors, rarityColors, carPaintColors, tireColors, playerPicture,
                    playerPictureVIP, baseLeaderboardColor, playerLeaderboardColor, friendLeaderboardColor,
                    highlightLeaderboardColor, topLeaderboardColor, baseLeaderboardRankColor,
                    playerLeaderboardRankColor, friendLeaderboardRankColor, cashColor, shopCreditBackgroundColor,
                    bonusBackgroundSprite)
};

} // namespace torvane
