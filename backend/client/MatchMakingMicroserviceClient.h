#pragma once
#include "backend/client/ServerCall.h"
#include "backend/client/records/DrawBoosterResponse.h"
#include "backend/client/records/MatchMakingResultStrings.h"
#include "backend/client/records/PublicData.h"
#include "backend/client/records/RaceReport.h"
#include "backend/client/records/ShopMicroserviceResult.h"
#include "backend/client/records/SmallPlayerDataStruct.h"

namespace torvane {

// Opponents, results, draws and the shop. Each call is sent through MSCallHelper.
struct MatchMakingMicroserviceClient {
    static constexpr const char* kService = "MatchMakingMicroservice";

    // `tutoRaceJson` is the number of the tutorial's race as a digit.
    static auto GetTutoMatchMakingOpponents(const std::string& tutoRaceJson) {
        return MakeCall<MatchMakingResultStrings>(kService, "GetTutoMatchMakingOpponents", true, tutoRaceJson);
    }
    static auto FindMatchmakePlayerData(const std::string& playerId) {
        return MakeCall<SmallPlayerDataStruct>(kService, "FindMatchmakePlayerData", true, playerId);
    }
    static auto GetMatchMakingOpponents(int requestedOpponentAmount, bool isDailyRace) {
        return MakeCall<MatchMakingResultStrings>(kService, "GetMatchMakingOpponents", true, requestedOpponentAmount,
                                                  isDailyRace);
    }
    static auto GetOpponentPublicData(const std::string& opponentId) {
        return MakeCall<PublicData>(kService, "GetOpponentPublicData", true, opponentId);
    }
    static auto UpdateShopWeek(const std::string& a_userId, const std::string& a_countryCode) {
        return MakeCall<ShopMicroserviceResult>(kService, "UpdateShopWeek", true, a_userId, a_countryCode);
    }
    static auto DrawBooster(int currentSeasonId, const std::string& bundleName, bool jokerless) {
        return MakeCall<DrawBoosterResponse>(kService, "DrawBooster", true, currentSeasonId, bundleName, jokerless);
    }
    // The first of the two lists has the cards.
    static auto DrawBlueprint(const std::string& _blueprintBundleId) {
        return MakeCall<std::vector<std::vector<int>>>(kService, "DrawBlueprint", false, _blueprintBundleId);
    }
    // Decides what a ranked race has earned, and puts it into the player's record. The last one is answered again when
    // it is asked for by the same id.
    static auto Draw(const RaceReport& race) {
        return MakeCall<JsonValue>(kService, "Draw", true, race.lastGRCategoryPlayed, race.playerPos1, race.playerPos2,
                                   race.sponsorMultiplier, race.objectiveIncome, race.leaguePointsDiff, race.raceType,
                                   race.rivalPos1, race.rivalPos2, race.bestLapBonusPoint, race.lastGRCategoryAvailable,
                                   race.userLpPerCat);
    }
};

} // namespace torvane
