/*
 * Sets up the season and the daily test drive from the backend's content and the player's record.
 * LoadSeasons passes the dates of the running season on to TimeService and Season.
 * LoadTestDriveData lists the cars that suit the player, takes the one that was announced the last
 * time, announces another, and stores the finished challenge in TestDriveMemory. Content that
 * can't yield a test drive ends in an exception, which comes before the memory is changed.
 */
#include "player/time/ActivitiesService.h"

#include "backend/client/BackendContentService.h"
#include "backend/client/content/ChallengesContent.h"
#include "backend/client/content/NewLeagueMilestonesContent.h"
#include "core/content/Season.h"
#include "core/kinds/CarCategories.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Format.h"
#include "engine/base/LetterCase.h"
#include "engine/base/Log.h"
#include "player/time/SeasonMemory.h"
#include "player/time/TestDriveMemory.h"
#include "player/time/TimeService.h"

namespace torvane {
namespace {

// For whom any car may come.
constexpr int32_t kExperiencedLevel = 25;
constexpr int32_t kExperiencedXP = 74000;

BackendContentService& Content() { return System<BackendContentService>(); }

// Takes the first featured challenge for this car. Two circuits are the least, because
// LoadTestDriveData never draws the first one and would have nothing to choose from.
Task<ChallengesContent> FindChallenge(int32_t car) {
    for (const ChallengesContent& content :
         co_await Content().GetContents<ChallengesContent>(ChallengesContent::kContentType)) {
        const bool isTestDrive = content.featured == 1 && content.car_restriction == car;
        if (isTestDrive && content.circuits.size() >= 2) co_return content;
    }
    throw std::runtime_error(Format("There is no test drive for car {0}", car));
}

// An unknown reward throws, since the player would otherwise be promised something that can't be
// given. An unknown win condition is milder: MakeChallenge falls back to BEAT_OPP.
ChallengeReward KindOfReward(const std::string& name) {
    if (const auto kind = EnumFromName<ChallengeReward>(name)) return *kind;
    throw std::runtime_error("Nobody knows this reward of a test drive: " + name);
}

// The circuit is left open here; LoadTestDriveData fills it in after drawing one.
ChallengeRaceStruct MakeChallenge(const ChallengesContent& content) {
    return {
        .ID = content.ID,
        .carRestriction = content.car_restriction,
        .entryFee = content.entryFee,
        .rewardType = KindOfReward(content.rewardType),
        .rewardId = content.rewardId,
        .rewardAmount = content.rewardAmount,
        .vipRewardType = KindOfReward(content.vipRewardType),
        .vipRewardId = content.vipRewardId,
        .vipRewardAmount = content.vipRewardAmount,
        .winCon = EnumFromName<ChallengeWinCon>(ToUpperCase(content.win_condition)).value_or(ChallengeWinCon::BEAT_OPP),
        .winDetail = content.win_detail,
        .isFeatured = content.featured == 1,
        .testDrive = true};
}

// The category above the highest one that the league points have unlocked.
int32_t NextCategory(const std::vector<NewLeagueMilestonesContent>& milestones, int32_t leaguePoints) {
    // Stays empty until a milestone counts, which tells category 0 from none at all. With
    // milestones at 0, 400 and 900 points for the categories 0, 1 and 2, a player with 500 points
    // has unlocked 1 and gets 2.
    std::optional<int32_t> unlocked;
    for (const NewLeagueMilestonesContent& milestone : milestones) {
        if (milestone.carCategories.empty() || milestone.pointsValue > leaguePoints) continue;
        unlocked = std::max(unlocked.value_or(0), milestone.carCategories.front());
    }
    if (!unlocked) throw std::runtime_error("No league has opened a category of cars");
    // Who has the highest category already stays in it.
    return std::min(kCarCategories - 1, *unlocked + 1);
}

// The car that was announced, and the next one to announce.
std::pair<int32_t, int32_t> ChooseCars(const std::vector<int32_t>& cars, std::optional<int32_t> announced,
                                       bool isRandom) {
    if (cars.empty()) throw std::runtime_error("There is no car for a test drive");
    Random& random = World::Current().random;
    const auto count = static_cast<int32_t>(cars.size());
    const auto found = announced ? std::ranges::find(cars, *announced) : cars.end();
    auto chosen = static_cast<int32_t>(found - cars.begin());
    // Nothing was announced, or that car is no longer in the list: an experienced player gets a
    // random one, others the first.
    if (found == cars.end()) chosen = isRandom ? random.Range(0, count) : 0;
    int32_t next = isRandom ? random.Range(0, count) : chosen;
    // The next car must differ from today's. Without chance it starts out equal, so this steps
    // through the list: of three cars the last is followed by the first. With a single car the
    // remainder leads back to it, and it comes again.
    if (next == chosen) next = (next + 1) % count;
    return {cars[static_cast<size_t>(chosen)], cars[static_cast<size_t>(next)]};
}

} // namespace

Task<> ActivitiesService::LoadSeasons() {
    SeasonMemory& memory = m_player.Part<SeasonMemory>();
    const auto seasons = co_await Content().GetContents<SeasonsContent>(SeasonsContent::kContentType);
    // Without seasons the data from before stays as it is.
    if (seasons.empty()) co_return;
    // What the player has claimed carries this number, whatever the device's clock says.
    const int32_t running = memory.Season;
    const int32_t summedUp = memory.PrevSeasonInfo.SeasonId;
    CurrentSeasonData = SeasonData(running, seasons);
    // The season whose results were summed up comes first. Without one it is the season before: 11
    // when 12 is running.
    PreviousSeasonData = SeasonData(summedUp > 0 ? summedUp : running - 1, seasons);
    System<TimeService>().SetSeason(CurrentSeasonData.StartDate, CurrentSeasonData.EndDate);
    Season& season = System<Season>();
    season.id = CurrentSeasonData.Id;
    season.startDate = CurrentSeasonData.StartDate;
    season.endDate = CurrentSeasonData.EndDate;
    // Assigns only the base part of Season, so the id and the dates set above are kept.
    static_cast<SeasonPictures&>(season) = SeasonPictures::Of(season.id);
    Log::Information(Format("Current Season : {0}", CurrentSeasonData.Id));
}

Task<std::vector<int32_t>> ActivitiesService::FindTestDriveCars() {
    const User& user = m_player.User;
    // Either of the two is enough. Then the category stays empty, which below lets cars of all
    // categories in.
    const bool isExperienced = user.Level >= kExperiencedLevel || user.XP >= kExperiencedXP;
    std::optional<int32_t> category;
    if (!isExperienced) {
        category = NextCategory(
            co_await Content().GetContents<NewLeagueMilestonesContent>(NewLeagueMilestonesContent::kContentType),
            user.LeaguePoints());
    }
    const DateTime now = World::Current().clock.UtcNow();
    std::vector<int32_t> cars;
    for (const AllItemsContent& item : co_await Content().GetContents<AllItemsContent>(AllItemsContent::kContentType)) {
        // A date that is missing or can't be read counts as long past, so such a car is out. One
        // with a later date waits until then.
        const bool isOut = ParseDate(item.Date).value_or(DateTime{}) <= now;
        if (AllItemsContent::GetInventoryItemType(item.ItemType) != InventoryItem::CAR || item.Inactive || !isOut) {
            continue;
        }
        if (!category || item.Gtcategory == *category) cars.push_back(item.ID);
    }
    Log::Information(Format("Available Test Drive Cars : {0}", cars.size()));
    co_return cars;
}

// Only looks the challenge up: it draws no circuit and leaves the player's record alone.
Task<ChallengeRaceStruct> ActivitiesService::FindTestDrive(int32_t car) {
    co_return MakeChallenge(co_await FindChallenge(car));
}

bool ActivitiesService::IsVipRace() { return System<GameClock>().CurrentDayOfWeek() == std::chrono::Friday; }

bool ActivitiesService::IsTomorrowFriday() { return System<GameClock>().CurrentDayOfWeek() == std::chrono::Thursday; }

Task<> ActivitiesService::LoadTestDriveData() {
    TestDriveMemory& memory = m_player.Part<TestDriveMemory>();
    User& user = m_player.User;
    const bool isExperienced = user.Level >= kExperiencedLevel || user.XP >= kExperiencedXP;
    // The car announced the last time is kept if it is still in the list, so the player gets what
    // he was told.
    const auto [car, next] = ChooseCars(co_await FindTestDriveCars(), memory.NextTestDriveCar, isExperienced);
    const ChallengesContent challenge = co_await FindChallenge(car);
    // The first circuit is that of the car's own challenge.
    const int32_t place = World::Current().random.Range(1, static_cast<int32_t>(challenge.circuits.size()));
    // From here on nothing is awaited or looked up any more, so the challenge, its car and the
    // next one change together. If an earlier step throws, the previous test drive stays.
    memory.TestDriveChallenge = MakeChallenge(challenge);
    memory.TestDriveChallenge->circuitID = challenge.circuits[static_cast<size_t>(place)];
    memory.TestDriveCar = car;
    memory.NextTestDriveCar = next;
    const DateTime now = World::Current().clock.UtcNow();
    memory.TestDriveGenerationDate = ToText(now, "yyyy/MM/dd");
    memory.TestDriveDays.Add(now);
    m_player.RequestSaveUser();
}

} // namespace torvane
