/*
 * Makes notifications from text keys: the id is hashed from a key, while title and body are mostly
 * looked up in Texts. The public functions choose keys and arguments, Make creates the
 * notification and fills it in, and MakeByKey serves those whose texts lie under the id's own key.
 * Since the id depends on the key alone, a change of language or wording keeps it, but a renamed
 * key no longer reaches what is already scheduled. The delivery time isn't set here.
 */
#include "analytics/GameNotificationsFactory.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Texts.h"
#include "player/time/ActivitiesService.h"

namespace torvane::GameNotificationsFactory {
namespace {

template <class... Arguments>
std::string Text(const std::string& key, const Arguments&... arguments) {
    return System<Texts>().Get(key, arguments...);
}

// The same number in every version of the game, for what older ones have scheduled. Keys are plain ASCII.
int32_t IdOf(std::string_view key) {
    std::array<uint32_t, 2> hashes{5381, 5381};
    // Characters at even places go into the first hash, those at odd places into the second, and
    // unsigned overflow wraps. For the key "a" the first becomes 5381 * 33 ^ 97 = 177604 and the
    // second stays 5381. A character beyond ASCII is negative where char is signed, and would give
    // another id there than elsewhere.
    for (size_t i = 0; i < key.size(); ++i) {
        uint32_t& hash = hashes[i % 2];
        hash = hash * 33 ^ static_cast<uint32_t>(key[i]);
    }
    return static_cast<int32_t>(hashes[0] + hashes[1] * 1566083941u);
}

MaybeNotification Make(std::string_view key, std::string title = {}, std::string body = {}) {
    MaybeNotification notification = System<Notifications>().Create();
    // Title and body have been looked up by now even if the device has no notifications; the empty
    // result is passed on.
    if (!notification) return notification;
    notification->Id = IdOf(key);
    notification->Title = std::move(title);
    notification->Body = std::move(body);
    return notification;
}

// With its title and text under "<key>.Title" and "<key>.Text".
template <class... Arguments>
MaybeNotification MakeByKey(const std::string& key, const Arguments&... arguments) {
    return Make(key, Text(key + ".Title", arguments...), Text(key + ".Text", arguments...));
}

std::string StarterPack() { return Text("Shop.SpecialOffer.starterpack"); }

std::string DivisionPack(LeagueType league, int32_t division) {
    return Text("Shop.LeagueSpecialPack", LocalizationHelpers::GetDivisionFullName(league, division));
}

// Both overloads of each division pack function use the same key, so the one without a league has
// the id of the one scheduled for whichever league and division.
constexpr std::string_view kNewDivisionPack = "Notification.NewDivisionPack";
constexpr std::string_view kDivisionPackEnd = "Notification.DivisionPackOfferEnd";

} // namespace

MaybeNotification CreateNewBuildingNotification(BuildingType type) {
    const std::string name = Text("BuildingNameFull." + std::string(EnumName(type)));
    // The type is part of the key, so each building has its own id, while the text keys are shared
    // and only the name put in differs.
    return Make("Notification.NewBuilding." + std::string(EnumName(type)), Text("Notification.NewBuilding.Title", name),
                Text("Notification.NewBuilding.Text", name));
}

MaybeNotification CreateResearchCompletedNotification() { return MakeByKey("Notification.ResearchCompleted"); }
MaybeNotification CreateRecyclingCompletedNotification() { return MakeByKey("Notification.RecyclingCompleted"); }

MaybeNotification CreateNewStarterPackOfferNotification() {
    // The title is the same as for a new division pack; the separate keys keep the two from
    // replacing each other.
    return Make("Notification.NewOffer.StarterPack", Text("Notification.NewOffer.Title"),
                Text("Notification.NewOffer.Text", StarterPack()));
}

MaybeNotification CreateStarterPackOfferEndNotification() {
    return Make("Notification.OfferEnd.StarterPack", Text("Notification.OfferEnd.Title"),
                Text("Notification.OfferEnd.StarterPack.Text", StarterPack()));
}

MaybeNotification CreateNewCROfferNotification() { return MakeByKey("Notification.CROffer"); }

MaybeNotification CreateNewDivisionPackOfferNotification() { return Make(kNewDivisionPack); }

MaybeNotification CreateNewDivisionPackOfferNotification(LeagueType league, int32_t division) {
    return Make(kNewDivisionPack, Text("Notification.NewOffer.Title"),
                Text("Notification.NewOffer.Text", DivisionPack(league, division)));
}

MaybeNotification CreateDivisionPackOfferEndNotification() { return Make(kDivisionPackEnd); }

MaybeNotification CreateDivisionPackOfferEndNotification(LeagueType league, int32_t division) {
    return Make(kDivisionPackEnd, Text("Notification.OfferEnd.Title"),
                Text("Notification.OfferEnd.Text", DivisionPack(league, division)));
}

MaybeNotification CreateNewDayNotification() { return MakeByKey("Notification.NewDay"); }

MaybeNotification CreateNewSeasonStartNotification() {
    const DateTime start = System<ActivitiesService>().CurrentSeasonData.StartDate;
    const std::chrono::year_month_day day{DateOf(start)};
    // Month arithmetic wraps round, so a season that starts in December gives 1 and the text
    // "Month.1".
    const auto next = static_cast<unsigned>((day.month() + std::chrono::months(1)));
    return MakeByKey("Notification.NewSeasonStart", Text("Month." + std::to_string(next)));
}

MaybeNotification CreateTwoDaysLeftSeasonNotification() { return MakeByKey("Notification.TwoDaysLeftSeason"); }
MaybeNotification CreateOneWeekLeftSeasonNotification() { return MakeByKey("Notification.OneWeekLeftSeason"); }

MaybeNotification CreateOnboardingHookNotification() { return MakeByKey("Notification.OnboardingHook"); }

MaybeNotification CreateDXNotification(int32_t day) {
    // For day 3 the id comes from "Notification.D3Notification" and the title from
    // "Notification.D3NotificationToken.Title".
    const std::string name = "Notification.D" + std::to_string(day) + "Notification";
    return Make(name, Text(name + "Token.Title"), Text(name + "Token.Text"));
}

MaybeNotification CreateChallengeHookNotification() { return MakeByKey("Notification.ChallengeHook"); }
MaybeNotification CreateAdsStreakNearlyResetNotification() { return MakeByKey("Notification.AdsStreakNearlyReset"); }

MaybeNotification CreateTestNotification() {
    // Fixed words that don't go through Texts.
    return Make("Notification.Test", "Test Notification", "This test notification from Torvane.");
}

} // namespace torvane::GameNotificationsFactory
