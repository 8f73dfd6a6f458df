/*
 * Keeps the player's five quests in QuestMemory, by id and progress, and joins them with the
 * content's Quest whenever somebody asks. Load fetches the content, then BeginDay empties the
 * places whose time is over and FillPlaces draws for those that hold no known quest. Progress,
 * claims and exchanges look a quest up by id, change its record and end in Change, which sets the
 * reminder and then tells the listeners. Until the content is there for the current player record,
 * AreLoaded is false and the quests read as none.
 */
#include "progression/rules/QuestsService.h"

#include "analytics/AnalyticsService.h"
#include "analytics/GameEventFactory.h"
#include "analytics/GameNotificationsFactory.h"
#include "analytics/GameNotificationsManager.h"
#include "backend/client/BackendContentService.h"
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
#include "player/time/TimeService.h"
#include "progression/rules/DailyWins.h"
#include "progression/rules/QuestRewards.h"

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
    // Dropped first, so that AreLoaded is false while the new content is on its way, and stays so
    // if it doesn't come.
    m_manager.reset();
    const std::array<std::pair<const char*, Task<>>, 3> loads{{{"The quests", LoadQuests()},
                                                               {"The packs of the week", m_packs.Load()},
                                                               {"The rewards for wins", System<DailyWins>().Load()}}};
    // Each load has its own catch, so one that fails doesn't keep the others from being waited
    // for.
    for (const auto& [what, load] : loads) {
        try {
            co_await load;
        } catch (...) {
            // The player comes home all the same.
            LogFailure(what, std::current_exception());
        }
    }
    m_record = m_player.RecordNumber();
    // Without content BeginDay must not run: it would empty places that nothing could fill. The
    // saved quests stay as they are until a later load.
    if (!m_manager) co_return;
    FillPlaces(BeginDay());
    // Makes Remind ask for the notice again after a load if a quest of the day is half done.
    m_isReminded = false;
    Change();
}

Task<> QuestsService::LoadQuests() {
    BackendContentService& content = System<BackendContentService>();
    const auto themes =
        co_await content.GetContent<QuestsThematicsContent>("questsConstants.questsThematics.Thematics");
    // Load catches this, and m_manager stays empty.
    if (!themes) throw std::runtime_error("Nobody knows what they are about");
    m_manager.emplace(themes->data, co_await content.GetContents<QuestsContent>("metadata.quests."));
}

std::vector<std::string> QuestsService::BeginDay() {
    // A record without entries is a new player's: he gets all five places whatever the calendar
    // says, and no streak of his is ended.
    const bool isFirst = m_memory.QuestsProgress.empty();
    if (!isFirst && !m_calendar.IsNewDay()) return {};
    DailyWins& wins = System<DailyWins>();
    if (!isFirst) wins.EndStreak();
    const bool isNewWeek = isFirst || m_calendar.IsNewWeek();
    // One or the other: when a week begins, the wins' BeginDay isn't called.
    isNewWeek ? m_packs.BeginWeek() : wins.BeginDay();
    Log::Information(isNewWeek ? "[Quests Service] Reset All Quests" : "[Quests Service] Reset Daily Quests");
    m_memory.QuestDays.Add(Now());
    m_memory.LastQuestResetDate = ToText(Now());
    m_memory.FeaturedDailyRacesIndex = 0;

    std::vector<std::string> former;
    m_memory.QuestsProgress.resize(QuestManager::kPlaces);
    // On a plain new day this empties places 0 to 2, and the week's quests in 3 and 4 keep their
    // progress. A new week empties all five.
    for (size_t place = 0; place < (isNewWeek ? QuestManager::kPlaces : QuestManager::kDailyPlaces); ++place) {
        former.push_back(std::exchange(m_memory.QuestsProgress[place], {}).QuestId);
    }
    m_player.RequestSaveUser();
    return former;
}

void QuestsService::GoOnToToday() {
    // A pack that can be collected holds the old day back just as a finished quest does, since
    // BeginDay could take either away.
    const std::optional<WeekPack> pack = GetWeekPack();
    if (!AreLoaded() || !m_calendar.IsNewDay() || IsCollectable() || (pack && pack->CanCollect())) return;
    // Comes before Change, because Remind takes its time from the TimeService.
    System<TimeService>().GenerateConstants();
    FillPlaces(BeginDay());
    Change();
}

void QuestsService::FillPlaces(const std::vector<std::string>& former) {
    std::vector<QuestSaveData>& saved = m_memory.QuestsProgress;
    saved.resize(QuestManager::kPlaces);
    for (size_t place = 0; place < saved.size(); ++place) {
        // A known quest keeps its place and progress, so a second load on the same day draws
        // nothing.
        if (m_manager->Find(saved[place].QuestId)) continue;
        // The other ids are gathered anew for each place, so what was just drawn for place 0 is
        // already ruled out for place 1.
        const Quest* quest = m_manager->Draw(place, IdsWithout(place), former, World::Current().random);
        // What isn't known may come back.
        if (!quest) continue;
        saved[place] = {.QuestId = quest->ID, .IsDaily = QuestManager::IsDaily(place)};
        m_player.RequestSaveUser();
    }
}

std::vector<std::string> QuestsService::IdsWithout(size_t place) const {
    const std::vector<QuestSaveData>& saved = m_memory.QuestsProgress;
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
    // Half is reckoned without fractions: of 10, progress 5 to 9 counts, but neither 4 nor 10; of
    // 3, only 2 does. The 64 bits keep the doubling from overflowing.
    const bool isHalfDone = std::ranges::any_of(m_memory.QuestsProgress, [this](const QuestSaveData& saved) {
        const Quest* quest = saved.IsDaily ? m_manager->Find(saved.QuestId) : nullptr;
        return quest && saved.Progress < quest->ObjectiveCount && 2 * int64_t{saved.Progress} >= quest->ObjectiveCount;
    });
    // Only a change of the answer reaches the notifications, not every step of progress.
    if (isHalfDone == std::exchange(m_isReminded, isHalfDone)) return;
    GameNotificationsManager& notices = System<GameNotificationsManager>();
    const auto notice = GameNotificationsFactory::CreateChallengeHookNotification();
    const DateTime time = System<TimeService>().NextDailyReset - std::chrono::hours{1};
    // In the day's last hour the time for the notice has passed, so it is cancelled instead of
    // scheduled.
    const bool isDue = isHalfDone && time > Now();
    isDue ? notices.ScheduleNotification(notice, time) : notices.CancelNotification(notice);
}

// Points into the record's own vector, so it must not be kept over a resize of QuestsProgress.
QuestSaveData* QuestsService::FindSaved(std::string_view id) {
    return FindIn(m_memory.QuestsProgress, id, &QuestSaveData::QuestId);
}

std::vector<Quest> QuestsService::GetQuests() const {
    std::vector<Quest> quests;
    if (!AreLoaded()) return quests;
    for (const QuestSaveData& saved : m_memory.QuestsProgress) {
        // A saved quest that the content doesn't know is left out, so an index in this list need
        // not be its place in the record.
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
    // Read before the sum, so that completion is recorded once: with 10 to do, going from 8 to 12
    // records it, and from 12 to 13 doesn't. Progress isn't cut off at the objective.
    const bool wasDone = saved->Progress >= quest->ObjectiveCount;
    saved->Progress = LimitedSum(saved->Progress, progress);
    if (!wasDone && saved->Progress >= quest->ObjectiveCount) RecordCompletion(*quest);
    m_player.RequestSaveUser();
    Change();
}

Task<bool> QuestsService::ClaimQuestReward(std::string id) {
    const std::optional<Quest> quest = GetQuest(id);
    if (!quest || !quest->CanClaim()) co_return false;
    Rewards rewards;
    if (auto reward = RewardOf(*quest)) rewards.push_back(std::move(*reward));
    // The claim may take a while, so the quest is looked up and tested again in MarkClaimed. Of
    // two claims that both passed the test above, the second then gets false. The callback has its
    // own copy of the id.
    co_return co_await System<RewardClaims>().Claim(std::move(rewards), [this, id] { return MarkClaimed(id); });
}

bool QuestsService::MarkClaimed(const std::string& id) {
    const std::optional<Quest> quest = GetQuest(id);
    if (!quest || !quest->CanClaim()) return false;
    // Never null here: GetQuest has just found the same id in the same record.
    FindSaved(id)->RewardClaimed = true;
    m_memory.QuestPoints = LimitedSum(m_memory.QuestPoints, quest->Points);
    if (quest->IsStory()) m_memory.LastClaimedStoryQuestId = id;
    // Such quests are also noted in the Settings, outside the player's record, under a key like
    // "D1IsDone".
    if (ToUpperCase(quest->Thematic) == "ONE TIME") {
        System<Settings>().SetInt(id + "IsDone", 1);
        System<Settings>().Save();
    }
    m_player.RequestSaveUser();
    Change();
    return true;
}

std::optional<WeekPack> QuestsService::GetWeekPack() const { return AreLoaded() ? m_packs.Current() : std::nullopt; }

Task<bool> QuestsService::CollectWeekPack() {
    const std::optional<WeekPack> pack = GetWeekPack();
    if (!pack || !pack->CanCollect()) {
        Log::Error("Player doesn't have enough quest points to collect this reward. This shouldn't happen.");
        co_return false;
    }
    co_return co_await System<RewardClaims>().Claim({Reward::Booster(pack->booster)}, [this] {
        // The old value comes back as the new one is set: the first call gets false and goes on, a
        // second gets true and refuses. Points aren't spent.
        if (std::exchange(m_memory.HasCollectedQuestWeeklyBooster, true)) return false;
        Change();
        return true;
    });
}

Currency QuestsService::GetRerollPrice() const {
    // Dates are compared, not hours: after a free change on Monday, Tuesday's costs 15 credits and
    // Wednesday's is free again.
    const auto today = Today();
    const auto last = DateOf(m_memory.LastFreeChallenge);
    // One that was noted by a clock that was ahead counts as none.
    return Currency::Credits(today - last > days{1} || last > today ? 0 : kRerollPrice);
}

bool QuestsService::RerollQuest(const std::string& id) {
    const std::optional<Quest> old = GetQuest(id);
    if (!old || !old->CanReroll()) return false;
    std::vector<QuestSaveData>& saved = m_memory.QuestsProgress;
    const auto place = static_cast<size_t>(FindSaved(id) - saved.data());
    std::vector<std::string> others = IdsWithout(place);
    // The old quest goes with `others`, not with `former`, because a former one may be drawn again
    // when nothing else suits.
    others.push_back(id);
    const Quest* quest = m_manager->Draw(place, others, {}, World::Current().random);
    const Currency price = GetRerollPrice();
    // Drawn before it is paid, so no credits go when there is nothing to exchange for.
    if (!quest || !System<EconomyService>().Pay(price)) return false;
    // Only a free change moves the date; a paid one leaves the wait for the next free one as it
    // is.
    if (price.Value == 0) {
        m_memory.LastFreeChallenge = Now();
    } else {
        System<AnalyticsService>().RecordEvent(GameEventFactory::PurchaseItem("Quest reset", price));
    }
    // Starts from zero progress.
    saved[place] = {.QuestId = quest->ID, .IsDaily = true};
    m_player.RequestSaveUser();
    Change();
    return true;
}

} // namespace torvane
