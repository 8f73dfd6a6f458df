/*
 * Keeps three daily races in the player's record: drops those whose time is up, draws new ones and
 * pays the prizes of those that were won. Arrivals, claimed milestones, resets, collected prizes
 * and the frame check all lead to SetupRaces, which loads the reward lists if need be and lets
 * Replace change the stored list. m_record and m_nextSetup tell the frame check when another run
 * is due, so both are set before the first wait.
 */
#include "events/rules/DailyRaces.h"

#include "backend/client/BackendContentService.h"
#include "core/content/RacingContent.h"
#include "core/events/EventService.h"
#include "engine/base/FindIn.h"
#include "engine/base/LetterCase.h"
#include "events/rules/DailyPrizes.h"
#include "events/rules/EventMemory.h"
#include "player/progress/LevelMilestones.h"
#include "race/model/RaceTicket.h"

namespace torvane {
namespace {

using std::chrono::hours;
using std::chrono::minutes;
using std::chrono::seconds;

constexpr hours kDuration{12};
// So much longer one may last, by chance.
constexpr seconds kMostDelay{20};

} // namespace

DailyRaces::DailyRaces() {
    System<EventService>().AddLastingListener(*this, &DailyRaces::HearArrival);
    System<EventService>().AddLastingListener(*this, &DailyRaces::HearMilestone);
}

int32_t DailyRaces::UnlockLevel() { return System<LevelMilestones>().GetDailyRacesUnlockPlayerLevelFromMilestone(); }

bool DailyRaces::AreOpen() const { return System<LevelMilestones>().IsClaimed(UnlockLevel()); }

const DailyRaceData* DailyRaces::Find(int32_t id) const { return FindIn(GetRaces(), id, &DailyRaceData::ID); }

// One that ends later than any could was made while the clock was ahead.
bool DailyRaces::IsOver(const DailyRaceData& race) const {
    const DateTime now = Now();
    // A race with 12 hours and 15 seconds left is still good, while one with 13 hours left counts
    // as over.
    return race.endTime < now || race.endTime > now + kDuration + kMostDelay;
}

void DailyRaces::BeginFrame() {
    // m_nextSetup was worked out for m_record, so it says nothing about another record. At
    // DateTime::max() this stays quiet until something else calls SetupRaces.
    if (m_record == m_player.RecordNumber() && Now() > m_nextSetup) Forget(SetupRaces());
}

Task<> DailyRaces::SetupRaces() {
    constexpr minutes kPause{1};
    m_record = m_player.RecordNumber();
    m_nextSetup = DateTime::max();
    if (!AreOpen()) co_return;
    // Should this fail.
    m_nextSetup = Now() + kPause;
    if (!m_rewards) co_await LoadRewards();
    // The wait may have outlasted the record, and Replace would then write into one for which no
    // setup was begun. Without rewards, the frame check tries again after the pause.
    if (m_rewards && m_record == m_player.RecordNumber()) Replace();
}

Task<> DailyRaces::LoadRewards() {
    const auto content = co_await System<BackendContentService>().GetContent<DailyRaceRewardsContent>(
        "metadata.dailyRaceRewards.DailyRaceRewards");
    if (!content) co_return;
    m_rewards = *content;
    KeepKnown(m_rewards->rewards);
    KeepKnown(m_rewards->vipRewards);
}

void DailyRaces::Replace() {
    EventMemory& memory = m_player.Part<EventMemory>();
    std::vector<DailyRaceData>& races = memory.PlayerDailyRaces;
    // Collect and the race on the ticket still have to find theirs by ID, so those two stay. A
    // collected one isn't held and goes with its time.
    std::erase_if(races, [&](const DailyRaceData& race) {
        const bool isHeld =
            race.DRStatus == DailyRaceData::Status::Rewarding || race.ID == System<RaceTicket>().dailyRaceId;
        return IsOver(race) && !isHeld;
    });
    if (races.size() < kCount) {
        std::vector<CircuitVO> circuits = System<RacingContent>().circuits.GetList();
        std::erase_if(circuits, [](const CircuitVO& circuit) { return circuit.Available == 0; });
        const ItemList cars = System<DatabaseService>().GetAllActiveItemsByType(InventoryItem::CAR);
        while (races.size() < kCount) races.push_back(Draw(circuits, cars));
        std::ranges::stable_sort(races, {},
                                 [](const DailyRaceData& race) { return std::pair(race.VIP, race.endTime); });
        m_player.RequestSaveUser();
        changed();
    }
    m_nextSetup = DateTime::max();
    // Held races that are over are left out: their end lies in the past, and the frame check would
    // start a setup on every frame.
    for (const DailyRaceData& race : races) {
        if (!IsOver(race)) m_nextSetup = std::min(m_nextSetup, race.endTime);
    }
}

// Needs m_rewards, which SetupRaces makes sure of before it calls Replace.
DailyRaceData DailyRaces::Draw(const std::vector<CircuitVO>& circuits, const ItemList& cars) const {
    using Kind = DailyRaceData::Kind;
    constexpr const char* kChallenge = " CHALLENGE";
    Random& random = World::Current().random;
    DailyRaceData race{.ID = DrawId(), .RaceType = static_cast<Kind>(random.Range(0, 3)), .Duration = 2};
    // GetRaces is the very list that Replace is filling: from an empty one, the first draw is for
    // members and the next two aren't.
    race.VIP = std::ranges::none_of(GetRaces(), &DailyRaceData::VIP);
    race.Reward = random.Pick(race.VIP ? m_rewards->vipRewards : m_rewards->rewards);
    // IsOver relies on this upper bound. With a longer delay, a fresh race could count as over at
    // once.
    race.endTime = Now() + kDuration + seconds{random.Range(10, static_cast<int32_t>(kMostDelay.count()))};
    const CircuitVO& circuit = random.Pick(circuits);
    race.Track = circuit.Id;
    if (race.RaceType == Kind::Category) {
        // The lowest class has none.
        race.League = random.Range(1, 5);
        ItemList suitable;
        std::ranges::copy_if(cars, std::back_inserter(suitable),
                             [&](const auto& car) { return car->GTcategory() == race.League; });
        race.Car = random.Pick(suitable)->Id();
        race.Name = kChallenge;
        return race;
    }
    const Item& car = *random.Pick(cars);
    race.Car = car.Id();
    // A car shown as "Comet" gives "COMET CHALLENGE".
    race.Name = ToUpperCase(race.RaceType == Kind::Track ? circuit.SceneName : car.DisplayName()) + kChallenge;
    return race;
}

// Any number that no other race has; -1 stands for none.
int32_t DailyRaces::DrawId() const {
    constexpr std::chrono::sys_days kBegin{std::chrono::year{2024} / 1 / 1};
    const auto elapsed = static_cast<uint64_t>(std::chrono::floor<seconds>(Now() - kBegin).count());
    while (true) {
        const auto chance = static_cast<uint64_t>(World::Current().random.Range(0, 1000));
        // 100 seconds and a chance of 7 give 100007. After some 49 days the product outgrows 32
        // bits and only the low ones are kept, so numbers can come again or be negative; hence the
        // test below.
        const auto id = static_cast<int32_t>(static_cast<uint32_t>(elapsed * 1000 + chance));
        if (id != -1 && !Find(id)) return id;
    }
}

Task<bool> DailyRaces::Collect(int32_t id) {
    EventMemory& memory = m_player.Part<EventMemory>();
    const DailyRaceData* won = Find(id);
    const std::optional<Reward> prize = won ? RewardOf(won->Reward) : std::nullopt;
    if (!prize) co_return false;
    // The race is looked up again by its ID, as the list may have changed by the time this runs.
    // Only the step from Rewarding to Collected lets a claim through, so a second one gets
    // nothing.
    const bool isCollected = co_await System<RewardClaims>().Claim({*prize}, [&memory, id] {
        auto* race = FindIn(memory.PlayerDailyRaces, id, &DailyRaceData::ID);
        const bool isWaiting = race && race->DRStatus == DailyRaceData::Status::Rewarding;
        if (isWaiting) race->DRStatus = DailyRaceData::Status::Collected;
        return isWaiting;
    });
    if (!isCollected) co_return false;
    changed();
    // Its time may have been up for long.
    co_await SetupRaces();
    co_return true;
}

// Held races go too, with any prize that still waits. While the races are locked, the list stays
// empty.
void DailyRaces::ResetDR() {
    m_player.Part<EventMemory>().PlayerDailyRaces.clear();
    m_player.RequestSaveUser();
    Forget(SetupRaces());
}

} // namespace torvane
