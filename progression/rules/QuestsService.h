#pragma once
#include "cards/rules/RewardClaims.h"
#include "progression/rules/QuestCalendar.h"
#include "progression/rules/QuestCounter.h"
#include "progression/rules/QuestManager.h"
#include "progression/rules/WeekPacks.h"

namespace torvane {

// The player's quests: new ones each day and each week, what he has done for them, and the pack to which the points of
// a week lead. The record has all of it; the content tells the rest by id.
class QuestsService : public Tracked {
public:
    // In credits, when a change isn't free.
    static constexpr int32_t kRerollPrice = 15;

    // Behind the player: draws what is due. Whatever content is missing, the player's other quests stay, and the load
    // ends well.
    Task<> Load();

    // For a game that goes on over midnight: the next day's quests come as soon as nothing of the old ones waits to be
    // collected.
    void GoOnToToday();

    // Those of the day, then those of the week. There may be fewer than five.
    std::vector<Quest> GetQuests() const;
    std::optional<Quest> GetQuest(const std::string& id) const;
    // Counts nothing before the main tutorial is done.
    void UpdateQuestProgress(const std::string& id, int32_t progress);
    // One can be collected.
    bool IsCollectable() const;
    // False, and nothing, unless it is done and not collected yet.
    Task<bool> ClaimQuestReward(std::string id);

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
    Task<> LoadQuests();
    // Takes the quests whose day or week is over, and tells their ids.
    std::vector<std::string> BeginDay();
    // Draws for empty places, and in place of quests that a new version no longer has. `former` ones have just gone.
    void FillPlaces(const std::vector<std::string>& former);
    std::vector<std::string> IdsWithout(size_t place) const;
    void Change();
    void Remind();

    QuestSaveData* FindSaved(std::string_view id);
    bool AreLoaded() const { return m_manager && m_record == m_player.RecordNumber(); }
    bool MarkClaimed(const std::string& id);

    UserService& m_player = System<UserService>();
    QuestMemory& m_memory = m_player.Part<QuestMemory>();
    const QuestCalendar& m_calendar = System<QuestCalendar>();
    std::optional<QuestManager> m_manager;
    WeekPacks m_packs;
    // Whose quests are there.
    int m_record = -1;
    bool m_isReminded = false;
    QuestCounter m_counter{*this};
};

} // namespace torvane
