#include "progression/rules/QuestsService.h"

#include "analytics/AnalyticsService.h"
#include "analytics/GameEventFactory.h"
#include "analytics/GameNotificationsFactory.h"
#include "analytics/GameNotificationsManager.h"
#include "backend/client/BackendContentService.h"
#include "backend/client/content/DailyWinsConstantsContent.h"
#include "backend/client/content/PointsToBoosterContent.h"
#include "backend/client/content/RewardBoosters.h"
#include "cards/rules/PromisedReward.h"
#include "core/time/GameClock.h"
#include "engine/base/Contains.h"
#include "engine/base/EnumNames.h"
#include "engine/base/FindIn.h"
#include "engine/base/Format.h"
#include "engine/base/LetterCase.h"
#include "engine/base/Log.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Failure.h"
#include "player/money/EconomyService.h"
#include "player/races/RaceMemory.h"
#include "player/time/TimeService.h"

namespace torvane {
namespace {

using std::chrono::days;

void RecordCompletion(const Quest& quest) {
    System<AnalyticsService>().RecordEvent(
        TRVGameEvent("challenge_completed")
            .AddParam("challengecomp_level", quest.Level)
            .AddParam("challengecomp_objective", std::string(EnumName(quest.Objective)))
            .AddParam("challengecomp_pointswon", quest.Points)
            .AddParam("challengecomp_id", quest.ID)
            .AddParams({Attribute::UserId, Attribute::DeviceName, Attribute::PlayerAttributes}));
}

} // namespace

Task<> QuestsService::Load() {
    m_manager.reset();
    const std::array<std::pair<const char*, Task<>>, 2> loads{
        {{"The quests", LoadQuests()}, {"The packs of the week", LoadWeekPacks()}}};
    for (const auto& [what, load] : loads) {
        try {
            co_await load;
        } catch (...) {
            // The player comes home all the same.
            LogFailure(what, std::current_exception());
        }
    }
    m_record = m_player.RecordNumber();
    if (!m_manager) co_return;
    BeginDay();
    ReplaceUnknown();
    // The cycle begins again, also when it has become shorter.
    int32_t& turn = m_player.Part<QuestMemory>().QuestPointsRewardProgress;
    if (turn < 0 || turn >= std::ssize(m_boosterCycle)) turn = 0;
    m_isReminded = false;
    Change();
}

Task<> QuestsService::LoadQuests() {
    BackendContentService& content = System<BackendContentService>();
    const auto themes =
        co_await content.GetContent<QuestsThematicsContent>("questsConstants.questsThematics.Thematics");
    if (!themes) throw std::runtime_error("Nobody knows what they are about");
    m_manager.emplace(themes->data, co_await content.GetContents<QuestsContent>("metadata.quests."));
}

Task<> QuestsService::LoadWeekPacks() {
    constexpr int32_t kFirstLeague = 500;
    const std::string cycle = "questsConstants.rewardBoosters.rewardBoosters";
    BackendContentService& content = System<BackendContentService>();
    m_boosterCycle.clear();
    m_pointsToBooster.clear();
    m_winRewards.reset();
    std::shared_ptr<const RewardBoosters> boosters;
    if (m_player.User.LeaguePoints() < kFirstLeague) {
        boosters = co_await content.GetContent<RewardBoosters>(cycle + "GT4");
    }
    if (!boosters) boosters = co_await content.GetContent<RewardBoosters>(cycle);
    const auto points =
        co_await content.GetContent<PointsToBoosterContent>("questsConstants.PointsToBooster.pointsToBooster");
    if (boosters) m_boosterCycle = boosters->data;
    if (points) {
        for (const PointsToBoosterValue& booster : points->data) m_pointsToBooster.emplace(booster.type, booster.value);
    }
    const auto wins =
        co_await content.GetContent<DailyWinsConstantsContent>("metadata.dailyWinsConstants.rewardBundles");
    if (wins) m_winRewards = static_cast<int32_t>(ParseJson<std::vector<std::string>>(wins->data).size());
}

// Each date counts once, in whatever order the clock shows them, and one that has lost its time counts for nothing.
void QuestsService::BeginDay() {
    QuestMemory& memory = m_player.Part<QuestMemory>();
    const DateTime now = Now();
    const bool isFirst = memory.QuestsProgress.empty();
    if (!isFirst && !IsNewDay(now)) return;
    if (!isFirst) EndWinStreak();
    isFirst || IsNewWeek(now) ? ResetAllQuests() : ResetDailyQuests();
    memory.QuestDays.Add(now);
    memory.LastQuestResetDate = ToText(now);
    memory.FeaturedDailyRacesIndex = 0;
    m_player.RequestSaveUser();
}

void QuestsService::EndWinStreak() {
    constexpr int32_t kWinsForCard = 3;
    const int32_t streak = std::exchange(m_player.Part<RaceMemory>().RankedWinStreak, 0);
    m_hasLostStreak = streak > 0 && streak < kWinsForCard;
}

bool QuestsService::IsNewDay(DateTime now) const {
    constexpr DateTime kFirstDay = std::chrono::sys_days(std::chrono::year{2026} / 1 / 1);
    return now >= kFirstDay && !m_player.Part<QuestMemory>().QuestDays.Contains(now);
}

// None of its days has brought quests before.
bool QuestsService::IsNewWeek(DateTime now) const {
    const auto monday = MondayOf(DateOf(now));
    for (int day = 0; day < 7; ++day) {
        if (m_player.Part<QuestMemory>().QuestDays.Contains(monday + days{day})) return false;
    }
    return true;
}

void QuestsService::ResetDailyQuests() {
    QuestMemory& memory = m_player.Part<QuestMemory>();
    constexpr int32_t kWinsADay = 3;
    Log::Information("[Quests Service] Reset Daily Quests");
    DrawPlaces(0, QuestManager::kDailyPlaces);
    memory.DailyWinsProgress = memory.DailyRewardsProgress = 0;
    memory.WeeklyRewardsProgress = (memory.WeeklyRewardsProgress / kWinsADay + 1) * kWinsADay;
    if (m_winRewards && memory.WeeklyRewardsProgress >= *m_winRewards) memory.WeeklyRewardsProgress = 0;
}

void QuestsService::ResetAllQuests() {
    QuestMemory& memory = m_player.Part<QuestMemory>();
    Log::Information("[Quests Service] Reset All Quests");
    DrawPlaces(0, QuestManager::kPlaces);
    memory.HasCollectedQuestWeeklyBooster = false;
    memory.QuestPoints = 0;
    ++memory.QuestPointsRewardProgress;
}

void QuestsService::DrawPlaces(size_t from, size_t to) {
    std::vector<QuestSaveData>& saved = m_player.Part<QuestMemory>().QuestsProgress;
    saved.resize(QuestManager::kPlaces);
    std::vector<std::string> former;
    for (size_t place = from; place < to; ++place) former.push_back(std::exchange(saved[place], {}).QuestId);
    for (size_t place = from; place < to; ++place) {
        const Quest* quest = m_manager->Draw(place, IdsWithout(place), former, World::Current().random);
        saved[place] = {.QuestId = quest ? quest->ID : "", .IsDaily = QuestManager::IsDaily(place)};
    }
}

// Places that were left empty, and quests that a new version no longer has. Where there is no other, it may come back.
void QuestsService::ReplaceUnknown() {
    std::vector<QuestSaveData>& saved = m_player.Part<QuestMemory>().QuestsProgress;
    saved.resize(QuestManager::kPlaces);
    for (size_t place = 0; place < saved.size(); ++place) {
        if (m_manager->Find(saved[place].QuestId)) continue;
        const Quest* quest = m_manager->Draw(place, IdsWithout(place), {}, World::Current().random);
        if (!quest) continue;
        saved[place] = {.QuestId = quest->ID, .IsDaily = QuestManager::IsDaily(place)};
        m_player.RequestSaveUser();
    }
}

std::vector<std::string> QuestsService::IdsWithout(size_t place) const {
    const std::vector<QuestSaveData>& saved = m_player.Part<QuestMemory>().QuestsProgress;
    std::vector<std::string> ids;
    for (size_t i = 0; i < saved.size(); ++i) {
        if (i != place) ids.push_back(saved[i].QuestId);
    }
    return ids;
}

void QuestsService::Change() {
    Remind();
    changed();
}

// An hour before the day ends, as long as one of its quests is half done.
void QuestsService::Remind() {
    const bool isHalfDone =
        std::ranges::any_of(m_player.Part<QuestMemory>().QuestsProgress, [this](const QuestSaveData& saved) {
            const Quest* quest = saved.IsDaily ? m_manager->Find(saved.QuestId) : nullptr;
            return quest && saved.Progress < quest->ObjectiveCount &&
                   2 * int64_t{saved.Progress} >= quest->ObjectiveCount;
        });
    if (isHalfDone == std::exchange(m_isReminded, isHalfDone)) return;
    GameNotificationsManager& notices = System<GameNotificationsManager>();
    const auto notice = GameNotificationsFactory::CreateChallengeHookNotification();
    const DateTime time = System<TimeService>().NextDailyReset - std::chrono::hours{1};
    const bool isDue = isHalfDone && time > Now();
    isDue ? notices.ScheduleNotification(notice, time) : notices.CancelNotification(notice);
}

QuestSaveData* QuestsService::FindSaved(std::string_view id) {
    QuestMemory& memory = m_player.Part<QuestMemory>();
    return FindIn(memory.QuestsProgress, id, &QuestSaveData::QuestId);
}

DateTime QuestsService::NextDay() const {
    const DateTime now = Now();
    return IsNewDay(now) ? now : System<TimeService>().NextDailyReset;
}

DateTime QuestsService::NextWeek() const {
    const DateTime now = Now();
    return IsNewDay(now) && IsNewWeek(now) ? now : System<TimeService>().NextWeeklyReset;
}

std::vector<Quest> QuestsService::GetQuests() const {
    std::vector<Quest> quests;
    if (!AreLoaded()) return quests;
    for (const QuestSaveData& saved : m_player.Part<QuestMemory>().QuestsProgress) {
        const Quest* quest = m_manager->Find(saved.QuestId);
        if (!quest) continue;
        quests.push_back(*quest);
        quests.back().IsDailyQuest = saved.IsDaily;
        quests.back().Progress = saved.Progress;
        quests.back().IsRewardClaimed = saved.RewardClaimed;
    }
    return quests;
}

std::optional<Quest> QuestsService::GetQuest(const std::string& id) const {
    for (Quest& quest : GetQuests()) {
        if (quest.ID == id) return std::move(quest);
    }
    return std::nullopt;
}

bool QuestsService::IsCollectable() const { return std::ranges::any_of(GetQuests(), &Quest::CanClaim); }

void QuestsService::UpdateQuestProgress(const std::string& id, int32_t progress) {
    if (progress <= 0 || !AreLoaded() || !m_player.User.IsMainTutorialDone()) return;
    QuestSaveData* saved = FindSaved(id);
    const Quest* quest = m_manager->Find(id);
    if (!saved || !quest) return;
    const bool wasDone = saved->Progress >= quest->ObjectiveCount;
    saved->Progress = LimitedSum(saved->Progress, progress);
    if (!wasDone && saved->Progress >= quest->ObjectiveCount) RecordCompletion(*quest);
    m_player.RequestSaveUser();
    Change();
}

std::string QuestsService::GetTodaysDefaultBooster() {
    const std::chrono::weekday today = System<GameClock>().CurrentDayOfWeek();
    return today == std::chrono::Saturday || today == std::chrono::Sunday ? "SILVER" : "BRONZE";
}

std::optional<Reward> QuestsService::RewardOf(const Quest& quest) {
    const int32_t count = quest.RewardCount;
    switch (quest.Reward) {
        case QuestReward::CARD: return PromisedCard(quest.RewardID, count);
        case QuestReward::BOOSTER:
            return Reward::Booster(quest.RewardID == "DEFAULT" ? GetTodaysDefaultBooster() : quest.RewardID, count);
        case QuestReward::CASH: return Reward::Money(Currency::Cash(count));
        case QuestReward::CREDITS: return Reward::Money(Currency::Credits(count));
        case QuestReward::TRADETOKEN: return Reward::Money(Currency::Tradetokens(count));
        case QuestReward::EPICDAILYOFFER: return std::nullopt;
    }
    return std::nullopt;
}

Task<bool> QuestsService::ClaimQuestReward(std::string id) {
    const std::optional<Quest> quest = GetQuest(id);
    if (!quest || !quest->CanClaim()) co_return false;
    Rewards rewards;
    if (auto reward = RewardOf(*quest)) rewards.push_back(std::move(*reward));
    co_return co_await System<RewardClaims>().Claim(std::move(rewards), [this, id] { return MarkClaimed(id); });
}

bool QuestsService::MarkClaimed(const std::string& id) {
    QuestMemory& memory = m_player.Part<QuestMemory>();
    const std::optional<Quest> quest = GetQuest(id);
    if (!quest || !quest->CanClaim()) return false;
    FindSaved(id)->RewardClaimed = true;
    memory.QuestPoints = LimitedSum(memory.QuestPoints, quest->Points);
    if (quest->IsStory()) memory.LastClaimedStoryQuestId = id;
    if (ToUpperCase(quest->Thematic) == "ONE TIME") {
        System<Settings>().SetInt(id + "IsDone", 1);
        System<Settings>().Save();
    }
    m_player.RequestSaveUser();
    Change();
    return true;
}

std::optional<QuestsService::WeekPack> QuestsService::GetWeekPack() const {
    QuestMemory& memory = m_player.Part<QuestMemory>();
    if (!AreLoaded() || m_boosterCycle.empty()) return std::nullopt;
    const std::string& booster = m_boosterCycle[static_cast<size_t>(memory.QuestPointsRewardProgress)];
    const auto need = m_pointsToBooster.find(booster);
    if (need == m_pointsToBooster.end()) return std::nullopt;
    return WeekPack{booster, need->second, memory.QuestPoints, memory.HasCollectedQuestWeeklyBooster};
}

Task<bool> QuestsService::CollectWeekPack() {
    const std::optional<WeekPack> pack = GetWeekPack();
    if (!pack || !pack->CanCollect()) {
        Log::Error("Player doesn't have enough quest points to collect this reward. This shouldn't happen.");
        co_return false;
    }
    co_return co_await System<RewardClaims>().Claim({Reward::Booster(pack->booster)}, [this] {
        if (std::exchange(m_player.Part<QuestMemory>().HasCollectedQuestWeeklyBooster, true)) return false;
        Change();
        return true;
    });
}

Currency QuestsService::GetRerollPrice() const {
    const auto today = Today();
    const auto last = DateOf(m_player.Part<QuestMemory>().LastFreeChallenge);
    // One that was noted by a clock that was ahead counts as none.
    return Currency::Credits(today - last > days{1} || last > today ? 0 : kRerollPrice);
}

bool QuestsService::RerollQuest(const std::string& id) {
    QuestMemory& memory = m_player.Part<QuestMemory>();
    const std::optional<Quest> old = GetQuest(id);
    if (!old || !old->CanReroll()) return false;
    std::vector<QuestSaveData>& saved = memory.QuestsProgress;
    const auto place = static_cast<size_t>(FindSaved(id) - saved.data());
    std::vector<std::string> others = IdsWithout(place);
    others.push_back(id);
    const Quest* quest = m_manager->Draw(place, others, {}, World::Current().random);
    const Currency price = GetRerollPrice();
    if (!quest || !System<EconomyService>().Pay(price)) return false;
    if (price.Value == 0) {
        memory.LastFreeChallenge = Now();
    } else {
        System<AnalyticsService>().RecordEvent(GameEventFactory::PurchaseItem("Quest reset", price));
    }
    saved[place] = {.QuestId = quest->ID, .IsDaily = true};
    m_player.RequestSaveUser();
    Change();
    return true;
}

} // namespace torvane
