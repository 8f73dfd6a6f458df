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
    // White, with a warning, for a building without colours.
    static std::vector<Color> GetBuildingColors(BuildingType type);
    // White for a rarity without one.
    static Color GetRarityColor(CardRarity rarity);
    std::shared_ptr<const Picture> GetPlayerPicture(bool isVIP) const;
    // How many cards a request to other players asks for.
    static int RarityToRequestAmount(CardRarity rarity);

    void OnCreated() override;

    SerializableDictionary<BuildingType, std::vector<Color>> buildingColors;
    SerializableDictionary<CardRarity, Color> rarityColors;
    // A car's colour id is a place in this list.
    std::vector<Color> carPaintColors;
    // By tyre id - 1.
    std::vector<Color> tireColors;
    // "DEFAULT" and "VIP".
    SerializableDictionary<std::string, std::shared_ptr<const Picture>> playerPictures;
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
    DERIVED_MEMBERS(TuningValues, buildingColors, rarityColors, carPaintColors, tireColors, playerPictures,
                    baseLeaderboardColor, playerLeaderboardColor, friendLeaderboardColor, highlightLeaderboardColor,
                    topLeaderboardColor, baseLeaderboardRankColor, playerLeaderboardRankColor,
                    friendLeaderboardRankColor, cashColor, shopCreditBackgroundColor, bonusBackgroundSprite)
};

} // namespace torvane
