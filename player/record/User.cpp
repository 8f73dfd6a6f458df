/*
 * Turns a user into JSON and back. Members that are simply copied go through VisitNamed in both
 * directions; the tutorial state, league points, race pass and currencies need more than a copy,
 * so WriteJson and ReadFromJson handle them by themselves. What a document lacks keeps its
 * default.
 */
#include "player/record/User.h"

#include "engine/base/Json.h"

namespace torvane {
namespace {

// One list serves both ways, so the names can't drift apart: AnyUser is a const User when writing
// and a changeable one when reading.
template <class AnyUser, class Visitor>
void VisitNamed(AnyUser& user, Visitor visit) {
    visit("PlayerId", user.PlayerId);
    visit("Name", user.username);
    visit("Logo", user.UserLogo);
    visit("TeamId", user.teamId);
    visit("SelectedFlag", user.selectedFlag);
    visit("CountryCode", user.countryCode);
    visit("LanguageCode", user.languageCode);
    visit("PictureUploadID", user.pictureUploadID);
    visit("Level", user.Level);
    visit("Xp", user.XP);
    visit("HasPurchasedVipSubscription", user.hasPurchasedVipSubscriptionBool);
    visit("HasMigratedCurrencies", user.HasMigratedCurrencies);
}

} // namespace

void User::SetCurrencies(const std::map<std::string, int32_t>& amounts) {
    for (const auto& [code, amount] : amounts) {
        // Codes without a currency type are skipped, and the rest is still taken.
        if (const auto type = Currency::FindType(code)) SetCurrency({amount, *type});
    }
}

JsonValue User::WriteJson() const {
    JsonValue::Object document;
    VisitNamed(*this, [&](const char* name, const auto& member) { document.emplace_back(name, ToJson(member)); });
    document.emplace_back("TutorialProgression", std::string(EnumName(TutoState)));
    document.emplace_back("LeaguePoints", LeaguePoints());
    // Others see it, whatever has brought it.
    document.emplace_back("HasPurchasedRacePass", IsRacePassActive());
    std::map<std::string, int32_t> amounts;
    for (const auto type : Currency::kTypes) amounts.emplace(Currency(0, type).CurrencyId(), GetCurrency(type));
    document.emplace_back("Currencies", ToJson(amounts));
    return document;
}

void User::ReadFromJson(const JsonValue& document) {
    const auto read = [&](const char* name, auto& member) {
        const JsonValue* value = document.Find(name);
        if (!value) return;
        try {
            ReadJson(*value, member);
        } catch (JsonError& error) {
            throw error.Inside(name);
        }
    };
    *this = {};
    // The reset above keeps values of an earlier load from surviving where the new document has no
    // such member.
    VisitNamed(*this, read);
    if (selectedFlag.empty()) selectedFlag = "GB";
    std::string progression;
    read("TutorialProgression", progression);
    // Covers a missing name as well as an unknown one: both give LOAD_FIRSTRACE.
    TutoState = EnumFromName<TutorialState>(progression).value_or(TutorialState::LOAD_FIRSTRACE);
    read("LeaguePoints", m_leaguePoints);
    SetLeaguePoints(m_leaguePoints);
    read("HasPurchasedRacePass", hasPurchasedRacePass);
    std::map<std::string, int32_t> amounts;
    read("Currencies", amounts);
    SetCurrencies(amounts);
}

} // namespace torvane
