#pragma once
#include "cards/rules/RewardClaims.h"
#include "progression/rules/QuestCounter.h"
#include "progression/rules/QuestManager.h"
#include "progression/rules/QuestMemory.h"

namespace torvane {

// The player's quests: new ones each day and each week, what he has done for them, and the pack to which the points of
// a week lead. The record has all of it; the content tells the rest by id.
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

    // A run of wins has ended with its day, and hasn't brought its card. True for the first who asks: he tells the
    // player.
    bool TakeLostStreak() { return std::exchange(m_hasLostStreak, false); }

    // Quests or points are others than before.
    Signal<> changed;

private:
    Task<> LoadQuests();
    Task<> LoadWeekPacks();
    void BeginDay();
    void EndWinStreak();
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

    UserService& m_player = System<UserService>();
    std::optional<QuestManager> m_manager;
    std::vector<std::string> m_boosterCycle;
    std::map<std::string, int32_t> m_pointsToBooster;
    // Of the daily wins; none when it can't be had.
    std::optional<int32_t> m_winRewards;
    // Whose quests are there.
    int m_record = -1;
    bool m_isReminded = false;
    bool m_hasLostStreak = false;
    QuestCounter m_counter{*this};
};

} // namespace torvane
