/*
 * Runs QuestsService against a small content of stories, daily and weekly quests, with a clock
 * that the tests set in days from a Monday. Publish writes that content as offline resources, Load
 * starts the game on a given day, and PlayOnTo lets time pass without a start. The tests follow
 * quests from the draw through progress and claim to the pack of the week, and go on to exchanges
 * and content with parts missing. Most expectations rest on the order of places: 0 is the story, 1
 * is RACE, 2 is TEAM, and 3 and 4 are LONG.
 */
#include "engine/device/Notifications.h"
#include "engine/platform/Settings.h"
#include "player/PlayerFixture.h"
#include "player/money/EconomyService.h"
#include "player/progress/LeagueUpService.h"
#include "player/progress/LevelUpService.h"
#include "player/races/RaceMemory.h"
#include "player/time/TimeService.h"
#include "progression/rules/QuestsService.h"

namespace torvane {
namespace {

using enum QuestObjective;
using std::chrono::days;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

// A player of the lowest league with small content of his own.
class Quests : public PlayerTest {
protected:
    // One list of themes for each place. AFTER belongs to no place and serves only once the story
    // has ended.
    static constexpr const char* kThemes = R"({"Thematics": {"data": {
        "daily": [{"array": ["STORY"]}, {"array": ["RACE"]}, {"array": ["TEAM"]}],
        "weekly": [{"array": ["LONG"]}, {"array": ["LONG"]}], "storyFallbackThemes": ["AFTER"], "firstStoryId": "S1"}}})";

    // Each theme has more quests than its places need, except AFTER with its single one: RACE has
    // three for one place, TEAM two for one, LONG four for two. So a new draw has something else
    // to choose.
    Quests() {
        Add({.id = "S1", .Daily = true, .thematic = "STORY", .objective = "FINISH_ONBOARDING", .nextQuestId = "S2"});
        Add({.id = "S2", .Daily = true, .thematic = "STORY", .objective = "UPGRADE_CARD", .nextQuestId = "none"});
        for (const auto& [id, theme, objective] :
             {std::tuple("D1", "RACE", "FINISH_RACE"), std::tuple("D2", "RACE", "WIN_RACE"),
              std::tuple("D3", "RACE", "FINISH_SPRINT"), std::tuple("D4", "TEAM", "COLLECT_CARD"),
              std::tuple("D5", "TEAM", "COLLECT_XP"), std::tuple("D6", "AFTER", "OPEN_BOOSTER"),
              std::tuple("W1", "LONG", "COLLECT_SOFT"), std::tuple("W2", "LONG", "COLLECT_CUPS"),
              std::tuple("W3", "LONG", "BEST_LAP"), std::tuple("W4", "LONG", "PASS_TIER")}) {
            Add({.id = id, .Daily = id[0] == 'D', .thematic = theme, .objective = objective});
        }
        // The first Monday from the clock's present day on, at most six days ahead. Day 0 is thus
        // the start of a week, days 1 to 6 belong to it, and day 7 begins the next.
        monday = world.clock.UtcNow();
        while (std::chrono::weekday(DateOf(monday)) != std::chrono::Monday) monday += days{1};
    }
    // Gives every quest the same 10 to do, 100 cash and 90 points, so tests can reckon with fixed
    // sums. A weight below 1 is raised to 1; larger ones, such as 30 or 999, stay.
    void Add(QuestsContent quest) {
        quest.ObjectiveCount = 10;
        quest.League = 5;
        quest.Weight = std::max(1, quest.Weight);
        quest.reward = "CASH";
        quest.RewardCount = 100;
        quest.QuestPoints = 90;
        content.push_back(std::move(quest));
    }
    // The game's start on that day.
    void Load(int day = 0) {
        // The clock is set before anything starts, since loading the quests asks it whether the
        // day is new.
        world.clock.SetUtcNow(monday + days{day});
        System<GameClock>().Start();
        Publish();
        Start();
        LoadQuests();
        Arrive();
    }
    // Quests stay as they were: only a load or GoOnToToday exchanges them.
    void PlayOnTo(int day) {
        world.clock.SetUtcNow(monday + days{day});
        System<GameClock>().Start();
        System<TimeService>().GenerateConstants();
    }
    void LoadQuests() {
        const Task<> load = quests.Load();
        world.AdvanceFor(5);
        load.Result();
    }
    // Writes the quests as one object with their ids as keys. The backend's documents are emptied
    // after each change of content and before the next load, here or in the test itself.
    void Publish() {
        JsonValue::Object all;
        for (const QuestsContent& quest : content) all.emplace_back(quest.id, ToJson(quest));
        Put("metadata.quests", JsonValue(all).Write());
        Put("questsConstants.questsThematics", themes);
        backend->documents = {};
    }
    void Put(const std::string& file, const std::string& text) {
        const std::string path = "OfflineContents/" + file;
        System<Resources>().Put(path, std::make_shared<const TextResource>(path, text));
    }
    std::vector<std::string> Ids() const {
        std::vector<std::string> ids;
        for (const Quest& quest : quests.GetQuests()) ids.push_back(quest.ID);
        return ids;
    }
    // Puts a record in place without a draw. Unless the day is new, the next load keeps each entry
    // whose id the content knows.
    void Hold(std::vector<QuestSaveData> saved) { player.Part<QuestMemory>().QuestsProgress = std::move(saved); }
    // The quest must be among the player's; there is no answer for one that isn't.
    int32_t ProgressOf(const std::string& id) const { return quests.GetQuest(id)->Progress; }
    // Lets a second of the world pass before it asks for the result, so the task must be done by
    // then.
    template <class T>
    T Wait(const Task<T>& task) {
        world.AdvanceFor(1);
        return task.Result();
    }

    std::vector<QuestsContent> content;
    std::string themes = kThemes;
    DateTime monday;
    QuestsService& quests = System<QuestsService>();
    QuestCalendar& calendar = System<QuestCalendar>();
};

TEST_F(Quests, ComeEachDayAndEachWeek) {
    QuestMemory& memory = player.Part<QuestMemory>();
    Load();
    EXPECT_THAT(Ids(), SizeIs(5));
    EXPECT_EQ(Ids().front(), "S2") << "the tutorial is done";
    EXPECT_EQ(quests.GetWeekPack()->booster, "THEMATIC_DRIVER") << "the second of the cycle";
    memory.QuestsProgress[3].Progress = 4;
    memory.QuestPoints = 50;

    // Ends the game and starts it again on that day. The points show whether a new week has begun,
    // since they go back to 0 only then.
    const auto reload = [&](int day) {
        Keep();
        Load(day);
        return memory.QuestPoints;
    };
    auto before = Ids();
    EXPECT_EQ(reload(0), 50);
    EXPECT_EQ(Ids(), before);
    EXPECT_EQ(reload(1), 50);
    // Not left to chance: RACE has three quests, and the one just taken is avoided while another
    // suits.
    EXPECT_NE(Ids()[1], before[1]);
    EXPECT_EQ(Ids()[3], before[3]);
    EXPECT_EQ(memory.QuestsProgress[3].Progress, 4);
    // The quests of day 1 came with the last reload, so the next day is still ahead. On day 2 it
    // is due at that very moment, and on day 7 so is the week.
    PlayOnTo(1);
    EXPECT_GT(calendar.NextDay(), Now());
    PlayOnTo(2);
    EXPECT_EQ(calendar.NextDay(), Now());
    EXPECT_GT(calendar.NextWeek(), Now());
    PlayOnTo(7);
    EXPECT_EQ(calendar.NextWeek(), Now());
    before = Ids();
    // Days 0 and 1 are not later than the last one with new quests, and -20000 puts the clock more
    // than 54 years back. Coming from there to day 1 must not count as new either.
    for (const int day : {0, 1, -20000, 1}) EXPECT_EQ(reload(day), 50) << day;
    EXPECT_EQ(Ids(), before) << "none of these days is new, and a clock without its time knows none";
    // Day 8 is a Tuesday. The week changes though the player never came on its Monday.
    EXPECT_EQ(reload(8), 0) << "another week";
    EXPECT_EQ(quests.GetWeekPack()->booster, "GOLD");
    EXPECT_EQ(reload(14), 0);
    EXPECT_EQ(quests.GetWeekPack()->booster, "SILVER");
}

TEST_F(Quests, GoOnToTheNextDayOnceNothingWaitsToBeCollected) {
    Load();
    const auto before = Ids();
    quests.GoOnToToday();
    EXPECT_EQ(Ids(), before) << "it is still today";
    // 10 of 10 makes it collectable, and that alone holds the next day back until it is claimed
    // below.
    quests.UpdateQuestProgress(before[1], 10);
    PlayOnTo(1);
    quests.GoOnToToday();
    EXPECT_EQ(Ids(), before);
    EXPECT_TRUE(Wait(quests.ClaimQuestReward(before[1])));
    quests.GoOnToToday();
    EXPECT_NE(Ids()[1], before[1]);
    // Day 1 is in the same week, so the places of the week keep their quests.
    EXPECT_EQ(Ids()[3], before[3]);
    EXPECT_GT(calendar.NextDay(), Now());
}

TEST_F(Quests, EndAWinStreakWithItsDay) {
    Load();
    // A plain new day is enough to end the streak; no new week is needed.
    player.Part<RaceMemory>().RankedWinStreak = 2;
    Keep();
    Load(1);
    EXPECT_EQ(player.Part<RaceMemory>().RankedWinStreak, 0);
}

// Seven bundles, three to a day: progress moves on to the next multiple of three, so 0 and 2 both
// become 3, and 5 becomes 6. From 6 the next would be 9, beyond the seven, and it starts again at
// 0. The four days lie within one week, because BeginDay goes to DailyWins only on days that begin
// none.
TEST_F(Quests, EachDayHasThreePlacesInTheWeeksRewardsForWins) {
    Put("metadata.dailyWinsConstants",
        R"({"rewardBundles": {"data": "[\"A\", \"B\", \"C\", \"D\", \"E\", \"F\", \"G\"]"}})");
    Load();
    int day = 0;
    for (const auto& [before, after] : {std::pair(0, 3), std::pair(2, 3), std::pair(5, 6), std::pair(6, 0)}) {
        player.Part<QuestMemory>().WeeklyRewardsProgress = before;
        Keep();
        Load(++day);
        EXPECT_EQ(player.Part<QuestMemory>().WeeklyRewardsProgress, after) << before;
    }
}

TEST_F(Quests, AreDrawnByWeightFromWhatSuits) {
    // One level short of the 12 that D9 asks for.
    user.Level = 11;
    Add({.id = "D7", .Daily = true, .thematic = "RACE", .objective = "BEST_LAP", .Weight = 30});
    // From here on come quests that must never be drawn. Their weight of 999 would make them win
    // nearly every time if one slipped through.
    Add({.id = "D8", .Daily = true, .thematic = "RACE", .objective = "WIN_TYRES", .Weight = 999});
    Add({.id = "D0", .Daily = true, .thematic = "RACE", .objective = "BEST_LAP", .Weight = 999});
    content.back().reward = "FREE_LAPS";
    Add({.id = "D9",
         .Daily = true,
         .thematic = "RACE",
         .objective = "COLLECT_SOFT",
         .condition = "LEVEL_MAJOR",
         .keyCondition = "12",
         .Weight = 999});
    Add({.id = "DX",
         .Daily = true,
         .thematic = "RACE",
         .objective = "COLLECT_SOFT",
         .condition = "level_major",
         .keyCondition = "much",
         .Weight = 999});
    Add({.id = "DY",
         .Daily = true,
         .thematic = "RACE",
         .objective = "COLLECT_SOFT",
         .condition = "REACH_TOP",
         .Weight = 999});
    // Only place 0 has a theme here, and it is RACE instead of the story, so the draws below all
    // go to that place.
    const QuestManager manager(ParseJson<QuestsThematicsContent>(R"({"data": {"daily": [{"array": ["RACE"]}]}})").data,
                               content);
    Random random(5);
    std::map<std::string, int> drawn;
    // D1 is held and D2 has just gone, which leaves D7 with weight 30 and D3 with 1. Of 1100 draws
    // D7 should get 30 in 31, about 1065.
    for (int i = 0; i < 1100; ++i) ++drawn[manager.Draw(0, {"D1"}, {"D2"}, random)->ID];
    EXPECT_THAT(drawn, SizeIs(2));
    EXPECT_NEAR(drawn["D7"], 1065, 25) << "the other one is D3";
    // With D3 and D7 held as well, the former D2 is the only one left. In the next line it is held
    // too, and there is none.
    EXPECT_EQ(manager.Draw(0, {"D1", "D3", "D7"}, {"D2"}, random)->ID, "D2") << "rather the same again than none";
    EXPECT_EQ(manager.Draw(0, {"D1", "D2", "D3", "D7"}, {}, random), nullptr);
}

TEST_F(Quests, TellAStory) {
    QuestMemory& memory = player.Part<QuestMemory>();
    Load();
    // With nothing claimed the story starts at S1, but its onboarding is done, so S2 comes, just
    // as after a claimed S1. S2 names no next quest that exists, and D6 is the only one of the
    // theme AFTER.
    for (const auto& [claimed, next] : {std::pair("", "S2"), std::pair("S1", "S2"), std::pair("S2", "D6")}) {
        memory.LastClaimedStoryQuestId = claimed;
        // An empty record counts as a first time, so all places are drawn again though the day is
        // the same.
        memory.QuestsProgress.clear();
        LoadQuests();
        EXPECT_EQ(Ids().front(), next);
    }
}

TEST_F(Quests, CountWhatHappens) {
    // What the deed should add to a quest with that objective; 0 for one that looks alike but must
    // not count.
    struct Case {
        const char* objective;
        int32_t progress;
        std::function<void()> deed;
    };
    Load();
    const auto card = player.GiveCard(4003);
    // Gives a rare card that the player doesn't have yet, cars aside, so each call finds another
    // one. Null when there is none left.
    const auto rare = [&](int32_t amount) {
        for (const auto& found : System<DatabaseService>().GetAllItems()) {
            const bool isRare = found->Rarity() == CardRarity::RARE && found->ItemType() != InventoryItem::CAR;
            if (isRare && !player.Inventory.HasItem(found->Id())) return player.GiveCard(found->Id(), amount);
        }
        return std::shared_ptr<Item>();
    };
    // Some deeds come in pairs to tell objectives apart: the same event with 400 and 2 counts 2
    // for PASS_TIER and 400 for COLLECT_RACEPOINT. Cash given back, credits and lost cups count
    // nothing.
    for (const Case& test :
         std::vector<Case>{{"COLLECT_CARD", 5, [&] { player.GiveCard(4003, 5); }},
                           {"COLLECT_CARD", 0, [&] { player.GiveCard(1014, 5); }},
                           {"COLLECT_CARD_RARE", 3, [&] { rare(3); }},
                           {"UPGRADE_CARD_DRIVER", 1, [&] { player.LevelUpItem(card); }},
                           {"COLLECT_SOFT", 500, [] { System<EconomyService>().AddCash(Currency::Cash(500)); }},
                           {"COLLECT_SOFT", 0, [] { System<EconomyService>().GiveBack(Currency::Cash(500)); }},
                           {"COLLECT_SOFT", 0, [] { System<EconomyService>().AddCash(Currency::Credits(500)); }},
                           // More than the last level takes.
                           {"COLLECT_XP", 900000, [] { System<LevelUpService>().AddXP(900000); }},
                           {"COLLECT_CUPS", 30, [] { System<LeagueUpService>().AddLeaguePoints(30); }},
                           {"COLLECT_CUPS", 0, [] { System<LeagueUpService>().AddLeaguePoints(-10); }},
                           {"PASS_TIER", 2, [] { EventService::Raise(OnRacePointsAdded{400, 2}); }},
                           {"COLLECT_RACEPOINT", 400, [] { EventService::Raise(OnRacePointsAdded{400, 2}); }},
                           {"OPEN_BOOSTER", 1, [] { EventService::Raise(OnPackOpened{"GOLD"}); }},
                           {"FIND_RARE_RESEARCH", 3, [] { EventService::Raise(OnResearchCollected{.rareCards = 3}); }},
                           {"COLLECT_DAILY_INCOME", 1, [] { EventService::Raise(OnDailyIncomeCollected{100}); }},
                           {"REACH_DIVISION_UP", 1, [] { EventService::Raise(OnMilestoneClaimed{"L1D3"}); }},
                           {"REACH_DIVISION_UP", 0, [] { EventService::Raise(OnMilestoneClaimed{"L1D3_step1"}); }},
                           {"FINISH_ONBOARDING", 1, [&] { player.SetTutorialStep(TutorialState::DONE); }}}) {
        content.resize(1);
        // Only 3 are to be done, yet larger numbers are expected: progress goes on past the
        // objective.
        content[0] = {.id = "D1", .objective = test.objective, .ObjectiveCount = 3};
        content[0].reward = "CASH";
        Publish();
        Hold({{.QuestId = "D1"}});
        LoadQuests();
        System<EventService>().RemoveAll();
        test.deed();
        EXPECT_EQ(ProgressOf("D1"), test.progress) << test.objective;
        // The same deed again, now in the middle of the tutorial, must leave the progress where it
        // was.
        user.TutoState = TutorialState::HQ_ENTER_FACTORY;
        test.deed();
        user.TutoState = TutorialState::DONE;
        // Its deed sets the tutorial to DONE itself, so its second run isn't one within the
        // tutorial.
        if (test.objective != std::string("FINISH_ONBOARDING")) {
            EXPECT_EQ(ProgressOf("D1"), test.progress) << "in the tutorial";
        }
    }
}

TEST_F(Quests, PayOnceAndLeadToThePackOfTheWeek) {
    QuestMemory& memory = player.Part<QuestMemory>();
    Load();
    const int32_t cash = user.GetCurrency(Currency::Type::Cash);
    EXPECT_FALSE(Wait(quests.ClaimQuestReward("S2"))) << "it isn't done";
    quests.UpdateQuestProgress("S2", 12);
    EXPECT_TRUE(quests.IsCollectable());
    // Both claims are begun before either is waited for, so both can find the quest collectable.
    // Just one may succeed, and the cash and the points below show that it paid once.
    const Task<bool> first = quests.ClaimQuestReward("S2");
    const Task<bool> second = quests.ClaimQuestReward("S2");
    EXPECT_NE(Wait(first), Wait(second)) << "a double tap";
    EXPECT_FALSE(quests.IsCollectable());
    EXPECT_EQ(user.GetCurrency(Currency::Type::Cash), cash + 100);
    EXPECT_EQ(memory.QuestPoints, 90);
    EXPECT_EQ(memory.LastClaimedStoryQuestId, "S2");
    EXPECT_FALSE(quests.GetQuest("S2")->CanReroll());

    // 90 points are too few; 200, set next, are enough.
    EXPECT_FALSE(Wait(quests.CollectWeekPack()));
    memory.QuestPoints = 200;
    EXPECT_TRUE(quests.GetWeekPack()->CanCollect());
    // While the backend fails the pack must not be marked as collected, or the player would lose
    // it.
    backend->failures = 100;
    EXPECT_FALSE(Wait(quests.CollectWeekPack()));
    EXPECT_TRUE(quests.GetWeekPack()->CanCollect()) << "nothing came of it";
    backend->failures = 0;
    backend->answers["DrawBooster"] = R"({"DrawnItems": [4003]})";
    world.AdvanceFor(10);
    EXPECT_TRUE(Wait(quests.CollectWeekPack()));
    EXPECT_FALSE(quests.GetWeekPack()->CanCollect());
    // The pack doesn't use up the points. What bars a second one is
    // HasCollectedQuestWeeklyBooster.
    EXPECT_EQ(memory.QuestPoints, 200);
}

TEST_F(Quests, CanBeExchanged) {
    Load(2);
    // Tries to exchange the RACE quest with that many credits. Gives the credits left, or -1 if
    // refused, and checks that the quest changed only if it succeeded.
    const auto reroll = [&](int32_t credits) {
        user.SetCurrency(Currency::Credits(credits));
        const std::string before = Ids()[1];
        const bool isDone = quests.RerollQuest(before);
        EXPECT_EQ(Ids()[1] != before, isDone);
        return isDone ? user.GetCurrency(Currency::Type::Credits) : -1;
    };
    EXPECT_FALSE(quests.RerollQuest(Ids()[0])) << "the story goes on as it is";
    EXPECT_FALSE(quests.RerollQuest(Ids()[3])) << "of the week";
    // The free change leaves all 7 credits and uses up the day's, so the next costs 15: 14 are
    // refused, and 15 leave 0.
    EXPECT_EQ(reroll(7), 7) << "free";
    EXPECT_EQ(reroll(14), -1);
    EXPECT_EQ(reroll(15), 0);
    // Days since the last free change: none or one costs 15, two are free. The last pair puts it
    // 300 days ahead of the clock, which is free too.
    for (const auto& [last, price] : {std::pair(1, 15), std::pair(2, 0), std::pair(0, 15), std::pair(-300, 0)}) {
        player.Part<QuestMemory>().LastFreeChallenge = world.clock.UtcNow() - days{last};
        EXPECT_EQ(quests.GetRerollPrice().Value, price) << last;
    }
}

TEST_F(Quests, SurviveBrokenContent) {
    QuestMemory& memory = player.Part<QuestMemory>();
    Load();
    // The day isn't new, so only the place of the unknown quest is drawn again, and the story's S2
    // comes there. The others keep their progress, 4 and 7, which makes 11.
    Hold({{.QuestId = "Gone", .Progress = 3, .IsDaily = true},
          {.QuestId = "D1", .Progress = 4, .IsDaily = true},
          {.QuestId = "D4", .IsDaily = true},
          {.QuestId = "W1", .Progress = 7},
          {.QuestId = "W2"}});
    LoadQuests();
    EXPECT_THAT(Ids(), ElementsAre("S2", "D1", "D4", "W1", "W2"));
    EXPECT_EQ(ProgressOf("D1") + ProgressOf("W1"), 11);

    themes = R"({"Thematics": {"data": {"daily": [{"array": []}, {"array": ["RACE"]}]}}})";
    // With no days noted, the next load counts as a new day and week and empties all five places.
    // Of these only place 1 has a theme, so one quest comes.
    memory.QuestDays = {};
    Publish();
    LoadQuests();
    EXPECT_THAT(Ids(), SizeIs(1)) << "no theme, no quest";

    // The packs lose their content while the quests still have theirs: each load may fail without
    // the other.
    Put("questsConstants.rewardBoosters", "{}");
    backend->documents = {};
    LoadQuests();
    EXPECT_THAT(Ids(), SizeIs(1));
    EXPECT_EQ(quests.GetWeekPack(), std::nullopt);
    Put("questsConstants.questsThematics", "{}");
    backend->documents = {};
    // Without themes the load stops before it touches the record, so the entries must be the same
    // afterwards though no quest is shown.
    const auto saved = memory.QuestsProgress;
    LoadQuests();
    EXPECT_THAT(Ids(), IsEmpty());
    EXPECT_EQ(ToJson(memory.QuestsProgress), ToJson(saved)) << "they wait for better days";
}

} // namespace
} // namespace torvane
