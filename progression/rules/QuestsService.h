#pragma once
#include "cards/rules/RewardClaims.h"
#include "player/PlayerEvents.h"
#include "progression/rules/QuestManager.h"
#include "progression/rules/QuestMemory.h"

namespace torvane {

// The player's quests: new ones each day and each week, what he has done for them, and the pack to which the points of
// a week lead. They hear by themselves what happens in the game, but for races. The record has all of it; the content
// tells the rest by id.
class QuestsService : public Tracked {
public:
    struct WeekPack {
        std::string booster;
        // Quest points that it takes.
        int32_t need = 0;
        int32_t points = 0;
        bool isCollected = false;

        bool CanCollect() const { return points >= need && !isCollected; }
    };
    // In credits, when a change isn't free.
    static constexpr int32_t kRerollPrice = 15;

    QuestsService();

    // Behind the player: draws what is due. Whatever content is missing, the player's other quests stay, and the load
    // ends well.
    Task<> Load();

    // Those of the day, then those of the week. There may be fewer than five.
    std::vector<Quest> GetQuests() const;
    // When others come for those of the day, and for those of the week: now, where that waits for the game's next
    // start.
    DateTime NextDay() const;
    DateTime NextWeek() const;
    std::optional<Quest> GetQuest(const std::string& id) const;
    // Counts nothing before the main tutorial is done.
    void UpdateQuestProgress(const std::string& id, int32_t progress);
    // One can be collected.
    bool IsCollectable() const;
    // False, and nothing, unless it is done and not collected yet.
    Task<bool> ClaimQuestReward(std::string id);
    // Of the day, for quests that name no other.
    static std::string GetTodaysDefaultBooster();
    // Some bring nothing but their points.
    static std::optional<Reward> RewardOf(const Quest& quest);

    // None when the content has none for this week.
    std::optional<WeekPack> GetWeekPack() const;
    Task<bool> CollectWeekPack();

    // Every second day one change is free.
    Currency GetRerollPrice() const;
    // Puts another quest in its place. False, and nothing, when it can't be exchanged or paid.
    bool RerollQuest(const std::string& id);

    // Quests or points are others than before.
    Signal<> changed;

private:
    using Objectives = std::initializer_list<QuestObjective>;

    Task<> LoadQuests();
    Task<> LoadWeekPacks();
    void BeginDay();
    bool IsNewDay(DateTime now) const;
    bool IsNewWeek(DateTime now) const;
    void ResetDailyQuests();
    void ResetAllQuests();
    // Draws those in [from, to) anew.
    void DrawPlaces(size_t from, size_t to);
    void ReplaceUnknown();
    std::vector<std::string> IdsWithout(size_t place) const;
    void Change();
    void Remind();

    QuestSaveData* FindSaved(std::string_view id);
    bool AreLoaded() const { return m_manager && m_record == m_player.RecordNumber(); }
    bool MarkClaimed(const std::string& id);
    void Count(Objectives objectives, int32_t amount = 1);
    void CountCard(const Item& card, int32_t amount);

    void HearCardAcquired(const OnCardAcquired& news) { CountCard(*news.item, news.item->Count()); }
    void HearCardAdded(const OnCardAdded& news) { CountCard(*news.item, news.amount); }
    void HearCardUpgraded(const OnCardUpgraded& news);
    void HearPackOpened(const OnPackOpened&) { Count({QuestObjective::OPEN_BOOSTER}); }
    void HearCarObtained(const OnCarObtained&) { Count({QuestObjective::GET_NEW_CAR}); }
    void HearXP(const OnXPChanged& news);
    void HearLeaguePoints(const OnLeaguePointsChanged& news);
    void HearMilestone(const OnMilestoneClaimed& news);
    void HearCurrency(const OnCurrencyChanged& news);
    void HearRacePoints(const OnRacePointsAdded& news);
    void HearResearchStarted(const OnResearchStarted&) { Count({QuestObjective::LAUNCH_RESEARCH}); }
    void HearResearchHurried(const OnResearchHurried&) { Count({QuestObjective::FAST_RESEARCH}); }
    void HearResearchCollected(const OnResearchCollected& news);
    void HearIncome(const OnDailyIncomeCollected&) { Count({QuestObjective::COLLECT_DAILY_INCOME}); }
    void HearTutorial();

    UserService& m_player = System<UserService>();
    std::optional<QuestManager> m_manager;
    std::vector<std::string> m_boosterCycle;
    std::map<std::string, int32_t> m_pointsToBooster;
    // Of the daily wins; none when it can't be had.
    std::optional<int32_t> m_winRewards;
    // Whose quests are there.
    int m_record = -1;
    bool m_isReminded = false;
};

} // namespace torvane
