#pragma once
#include "core/content/Currency.h"
#include "core/kinds/LeagueType.h"
#include "core/kinds/TutorialState.h"
#include "engine/base/JsonValue.h"

namespace torvane {

// Who the player is, how far he has come and what he can pay. All else that his document has belongs to features, each
// with a part of its own (PlayerDocument.h). Every load begins with a new one.
class User {
public:
    int32_t GetCurrency(Currency::Type type) const { return m_balances[static_cast<size_t>(type)]; }
    // From now on he has this much of it; a negative amount counts as 0.
    void SetCurrency(const Currency& amount) {
        m_balances[static_cast<size_t>(amount.CurrencyType)] = std::max(0, amount.Value);
    }
    // By the backend's codes; others are no money.
    void SetCurrencies(const std::map<std::string, int32_t>& amounts);

    int32_t LeaguePoints() const { return m_leaguePoints; }
    void SetLeaguePoints(int32_t points) { m_leaguePoints = std::max(0, points); }

    bool IsVipSubscriptionActive() const { return hasPurchasedVipSubscriptionBool; }
    bool IsRacePassActive() const { return hasPurchasedRacePass || IsVipSubscriptionActive(); }
    bool IsMainTutorialDone() const { return TutoState >= TutorialState::DONE; }

    // The document has some of these under other names.
    JsonValue WriteJson() const;
    void ReadFromJson(const JsonValue& document);

    std::string PlayerId;
    std::string username;
    std::string UserLogo;
    std::string teamId;
    std::string selectedFlag = "GB";
    std::string countryCode;
    std::string languageCode;
    std::string pictureUploadID;

    TutorialState TutoState = TutorialState::LOAD_FIRSTRACE;
    int32_t Level = 1;
    int32_t XP = -1;
    bool hasPurchasedRacePass = false;
    bool hasPurchasedVipSubscriptionBool = false;
    // His money is still in the backend's own purse.
    bool HasMigratedCurrencies = false;

    // Not stored: the account can be found again by one that the player has elsewhere.
    bool hYAuthentified = false;
    // Nor that he belongs to the game's makers, who see their tools.
    bool IsDebugWhitelisted = false;
    torvane::LeagueType LeagueType = LeagueType::LEAGUE_4;

private:
    // By Currency::Type.
    std::array<int32_t, 3> m_balances{};
    int32_t m_leaguePoints = 0;
};

} // namespace torvane
