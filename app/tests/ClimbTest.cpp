/*
 * Plays the way from won races to the rewards of levels and leagues by taps through the running
 * program, and checks that a reward reaches the player once. The fixture compares two sums: what
 * he owns, and what the claimed milestones of both tracks have paid. Their difference has to stay
 * the same however claims are delayed, doubled or cut off by a new start. The last tests draw
 * faults, taps and arrivals by chance from fixed seeds, while a witness looks in each frame at
 * what covers the home.
 */
#include "app/preview/QuickStart.h"
#include "app/tests/RankedRacesFixture.h"
#include "app/tests/WithoutShop.h"
#include "backend/client/BackendContentService.h"
#include "backend/client/content/BoosterContent.h"
#include "cards/rules/PackQueue.h"
#include "cards/rules/RewardClaims.h"
#include "cards/screens/PackOpeningPanel.h"
#include "cards/screens/ProgressionItemController.h"
#include "core/events/EventService.h"
#include "core/scenes/ChangeScene.h"
#include "engine/ui/FirstLook.h"
#include "hq/rules/CreationService.h"
#include "player/cards/GarageMemory.h"
#include "player/money/EconomyService.h"
#include "player/progress/CareerMemory.h"
#include "player/progress/LeagueMilestones.h"
#include "player/progress/LevelMilestones.h"
#include "progression/rules/MilestoneClaims.h"
#include "progression/screens/celebrations/DivisionUpScreen.h"
#include "progression/screens/celebrations/LevelUpScreen.h"
#include "progression/screens/tracks/MilestoneTrack.h"
#include "ui/common/popups/PopupController.h"

#include <numeric>

namespace torvane {
namespace {

using testing::Contains;

// Sees in every frame what lies over the home.
class Witness : public WorldSystem, public Tracked {
public:
    // Cards that the test queues before Forget are wiped from this count again; what is added
    // later raises the number of pack openings that Arrivals allows.
    Witness() {
        System<PackQueue>().added.Add(*this, [this] { ++collected; });
    }
    // Leaves m_shown as it is: a screen that already lies there when counting starts adds to
    // mostAtOnce, but isn't counted in times as newly come.
    void Forget() {
        mostAtOnce = 0;
        collected = 0;
        times.clear();
    }
    // Gathers the names of what is shown into a set, so two screens whose objects bear the same
    // name count as one. The size of that set goes into mostAtOnce, and the comparison with the
    // last frame into times.
    void EndFrame() override {
        std::set<std::string> shown;
        const auto look = [&](const auto& screens) {
            for (const auto* screen : screens) shown.insert(screen->Object().Name());
        };
        const World& world = World::Current();
        look(world.FindAll<LevelUpScreen>());
        look(world.FindAll<DivisionUpScreen>());
        look(world.FindAll<PackOpeningPanel>());
        // Without a popup controller no popup counts. Of the popups only the one that Arrivals
        // queues is looked for; others may lie over the home uncounted.
        const auto* popups = FindSystem<PopupController>();
        if (popups && popups->OpenedPanel() == "DoubleXpDayPopup") shown.insert(popups->OpenedPanel());
        mostAtOnce = std::max(mostAtOnce, shown.size());
        // Adds 1 only if the name was missing in the frame before: a screen seen in frames 1, 2
        // and 5 has come twice. m_shown may therefore be replaced only after this loop.
        for (const std::string& name : shown) times[name] += !m_shown.contains(name);
        m_shown = std::move(shown);
    }

    size_t mostAtOnce = 0;
    // Packs that he has found himself meanwhile.
    int collected = 0;
    // How often a name has newly appeared since Forget. An entry of 0 belongs to something that
    // was there from the start.
    std::map<std::string, int> times;

private:
    std::set<std::string> m_shown;
};

// Levels and leagues from the race that brings them to all that the player has of them, through the whole program and
// by taps.
class Climb : public RankedRaces {
protected:
    Climb() : RankedRaces(true) {}

    // Cards and jokers share one number, because Collected knows a booster only by its total and
    // not by what lies in it.
    struct Belongings {
        int32_t cash = 0;
        int32_t credits = 0;
        int32_t cardsAndJokers = 0;
        bool operator==(const Belongings&) const = default;
    };
    // The sum over the jokers starts from the number of cards: 10 cards and jokers of {1, 0, 2}
    // give 13.
    static Belongings Count() {
        const std::vector<int32_t>& jokers = Player().Part<GarageMemory>().JokersPerCarCategory;
        return {Cash(), Credits(), std::accumulate(jokers.begin(), jokers.end(), CountCards())};
    }
    // What those rewards add up to that the player has collected.
    static Belongings Collected() {
        Belongings sum;
        const auto add = [&](const NewMilestoneContent& milestone) {
            // Milestones without a consumable are left out altogether, their currency too.
            if (!milestone.isClaimed || !milestone.isConsumable) return;
            sum.cash += milestone.softCurrency;
            sum.credits += milestone.hardCurrency;
            // One entry in the list of categories is one joker. Two entries and a booster with a
            // total of 5 add 7.
            sum.cardsAndJokers += static_cast<int32_t>(milestone.consumable.jokerCategories.size());
            for (const std::string& booster : milestone.consumable.boosters) sum.cardsAndJokers += SizeOf(booster);
        };
        std::ranges::for_each(System<LevelMilestones>().GetMilestones(), add);
        std::ranges::for_each(System<LeagueMilestones>().GetMilestones(), add);
        return sum;
    }
    // What is left came from elsewhere, so it mustn't change by a claim. With 900 cash, 700 of it
    // collected, 200 remain; a claim of 300 makes it 1200 - 1000, again 200. A reward that is
    // marked but not paid makes the rest smaller, one that is paid twice makes it larger.
    static Belongings Without(const Belongings& all, const Belongings& part) {
        return {all.cash - part.cash, all.credits - part.credits, all.cardsAndJokers - part.cardsAndJokers};
    }
    static bool IsBuilding(BuildingType type) { return System<CreationService>().FindConstruction(type).has_value(); }
    // What waits on either track.
    static std::vector<std::string> Waiting() {
        // Asks the rules anew for both tracks, levels first, so the answer shrinks as claims
        // succeed. Whoever walks through it while collecting needs a copy.
        std::vector<std::string> waiting;
        const auto look = [&](const NewMilestoneContent& milestone) {
            if (System<MilestoneClaims>().CanClaim(milestone.id)) waiting.push_back(milestone.id);
        };
        std::ranges::for_each(System<LevelMilestones>().GetMilestones(), look);
        std::ranges::for_each(System<LeagueMilestones>().GetMilestones(), look);
        return waiting;
    }
    static bool IsTrackOpen() { return !World::Current().FindAll<MilestoneTrack>().empty(); }

    // The track of the levels lets nobody go before all is collected.
    bool IsKeptOnLevels() { return world.FindObject("LevelTrack") && !CanPress("LevelTrack/Close"); }
    // What it opens leads him there.
    void EndLastClaim() {
        // The limit is wide, since the draws behind a claim may fail several times or come late
        // before it ends.
        WaitUntil([] { return !System<RewardClaims>().IsClaiming(); }, "the end of the last claim", 60);
        LookAtAll();
    }
    // Any of what waits where he is.
    std::string ChooseWaiting(Random& random) {
        // Comes first, because a claim that is still running can change what waits.
        EndLastClaim();
        std::vector<std::string> waiting = Waiting();
        // The track of the levels can't be closed now, so a league's milestone would be out of
        // reach. Ids that begin with "Level" remain. An empty answer means that nothing can be
        // collected here, and the callers end their loops on it.
        if (IsKeptOnLevels()) std::erase_if(waiting, [](const std::string& id) { return !id.starts_with("Level"); });
        if (waiting.empty()) return {};
        return random.Pick(waiting);
    }
    void CollectAt(const std::string& milestone) {
        // Two claims never overlap through this method: the last one is awaited before the next
        // tap on "Collect". The method itself doesn't wait for the claim that it starts, which
        // lets the tests disturb it.
        EndLastClaim();
        const bool isLevel = milestone.starts_with("Level");
        // The fitting track is left and entered anew if it lets him go. If it keeps him it stays
        // open, and then both the way to the HQ and the tap on the top panel are skipped.
        if (IsTrackOpen() && CanPress(isLevel ? "LevelTrack/Close" : "LeagueTrack/Close")) PressBack();
        const char* way = isLevel ? "TopPanel/Level" : "TopPanel/League";
        // Jokers that he has kept lead him away again.
        for (int i = 0; i < 10 && !IsTrackOpen() && !CanPress(way); ++i) GoToHQ();
        if (!IsTrackOpen()) Press(way);
        LookAtAll();
        PressInRow(milestone, "Collect");
    }
    void LeaveAndComeBack() {
        // Doesn't wait for a running claim, so its answer may arrive while another scene stands in
        // place of the home.
        world.scenes.Load("MainView_Extend", LoadMode::Single);
        world.AdvanceFor(0.5);
        System<ChangeScene>().GoHome(false);
        AwaitHome();
    }

    // Of some level and some division; all below is his.
    static void StandBefore(Random& random) {
        User& user = Player().User;
        // Both lists are taken by reference, so the changes below land in the services themselves.
        auto& levels = System<LevelMilestones>().GetMilestones();
        auto& divisions = System<LeagueMilestones>().GetMilestones();
        const auto choose = [&](auto& milestones) {
            // The place stays below the size, so there is a milestone left to reach, and it is at
            // least 2, so the first two are already claimed.
            const auto place = static_cast<size_t>(random.Range(2, static_cast<int32_t>(milestones.size()) - 1));
            for (size_t i = 0; i < milestones.size(); ++i) {
                // A claim is noted in two places, on the milestone and in the player's memory.
                // Both have to agree, or the rules would see a lower milestone as his in one and
                // as waiting in the other.
                milestones[i].isClaimed = i < place;
                if (i < place) Player().Part<CareerMemory>().ReachedMilestones.push_back(milestones[i].id);
            }
            // One point short: for a milestone at 300 he stands at 299, and the 5 points that
            // Arrivals adds carry him to 304.
            return milestones[place].pointsValue - 1;
        };
        // Has to come before both calls of choose, as each appends its ids to this one list.
        Player().Part<CareerMemory>().ReachedMilestones.clear();
        user.XP = choose(levels);
        user.SetLeaguePoints(choose(divisions));
        // The points were set directly, so the league is brought in line with them afterwards.
        System<LeagueUpService>().RefreshLeague();
    }
    // Collects what keeps him on a track, and closes whatever is open.
    void ComeToRest(Random& random) {
        LookAtAll();
        // "Facilities" can be pressed only when nothing covers the home, which makes it the sign
        // of rest. The limit of 20 ends the loop if something never gives way; the caller's own
        // tap then fails.
        for (int i = 0; i < 20 && !CanPress("Facilities"); ++i) {
            // Going back doesn't help on a track that keeps him, so there something is collected
            // instead. In any other place, or when nothing can be chosen, he goes back.
            if (const std::string kept = IsKeptOnLevels() ? ChooseWaiting(random) : ""; !kept.empty()) {
                CollectAt(kept);
            } else {
                GoBack();
            }
            LookAtAll();
        }
    }

private:
    static int32_t SizeOf(const std::string& name) {
        const auto all = System<BackendContentService>().GetContents<BoosterContent>(BoosterContent::kContentType);
        while (!all.IsDone()) World::Current().Advance(kFrame);
        // A name alone isn't enough, since boosters of the same name may differ by league. The
        // player's league of this moment decides.
        const auto league = LeagueLadder::RankOf(static_cast<int32_t>(System<LeagueUpService>().PlayerLeague()));
        for (const BoosterContent& booster : all.Result()) {
            if (booster.Name == name && LeagueLadder::RankOf(booster.League) == league) return booster.Total;
        }
        // Fails loudly, because a size of 0 would make the sums of Collected wrong without saying
        // why.
        throw std::runtime_error("There is no booster " + name);
    }
};

// Both levels are reached before either is collected, and their rewards are taken once in each
// order. Either way two buildings must be under construction, and a new start may neither add a
// job nor celebrate again.
TEST_F(Climb, TwoWonRacesBringTwoBuildingsInEitherOrder) {
    for (const auto& [first, second] : {std::pair("Level 3", "Level 2"), std::pair("Level 2", "Level 3")}) {
        SCOPED_TRACE(first);
        // Constructions left from the first order would make IsBuilding true in the second, even
        // if its claims had started nothing.
        for (const TimedEvent& job : System<TimedJobs>().GetTimedEvents("")) System<TimedJobs>().ClearEvent(job);
        ReturnToFirstLevel();
        BeginWith(0);
        for (int race = 0; race < 2; ++race) {
            Race(true);
            Collect();
            const auto isChoosing = [this] { return CanPress("CardDraftPopup/Collect"); };
            // The draft of cards may or may not come after a race, so whichever appears first ends
            // the wait.
            WaitUntil([&] { return isChoosing() || world.scenes.IsLoaded("HQ"); }, "the way home", 30);
            if (isChoosing()) Press("CardDraftPopup/Collect");
            AwaitHome();
        }
        EXPECT_EQ(Player().User.XP, 300);
        Press("LevelUp/Anywhere");
        // With a level still to collect, something has to stand in the way of closing the track.
        EXPECT_NE(Obstacle("LevelTrack/Close"), "");
        Press(std::string(first) + "/Collect");
        // The first claim has led him off the track, so he opens it again for the second.
        Press("TopPanel/Level");
        Press(std::string(second) + "/Collect");
        world.AdvanceFor(3);
        EXPECT_FALSE(System<HomeStage>().IsTaken()) << "it was celebrated once";
        const auto jobs = System<TimedJobs>().GetTimedEvents("");
        EXPECT_TRUE(IsBuilding(BuildingType::DRIVER) && IsBuilding(BuildingType::MARKETING));
        BeginAnew(true);
        EXPECT_TRUE(System<LevelMilestones>().AreAllMilestonesClaimed());
        EXPECT_THAT(System<TimedJobs>().GetTimedEvents(""), testing::SizeIs(jobs.size()));
        EXPECT_FALSE(System<HomeStage>().IsTaken());
    }
}

// Follows one win from the race over the celebration to the track, then collects what waits there
// and compares the sums before and after, and once more after a new start.
TEST_F(Climb, AWinLeadsUpALeagueWhoseWayPaysOnce) {
    Player().User.XP = 0;
    BeginWith(480);
    Race(true);
    Collect();
    AwaitHome();
    WaitUntil([this] { return world.FindObject("LeagueUp") != nullptr; }, "the new league", 20);
    EXPECT_EQ(world.FindAll<ProgressionItemController>().size(), 12u);
    Press("LeagueUp/Anywhere");
    EXPECT_EQ(Popup(), "RateUsPopup");
    EXPECT_TRUE(IsTrackOpen());
    LookAtAll();
    EXPECT_TRUE(System<LeagueMilestones>().IsCarCategoryUnlocked(1));

    // Taken before the first of the claims; the comparisons below rest on it.
    const Belongings others = Without(Count(), Collected());
    const std::vector<std::string> steps = Waiting();
    EXPECT_THAT(steps, testing::SizeIs(8));
    // Walks through the list taken before, as a fresh one would lose an entry with each claim.
    for (const std::string& step : steps) {
        CollectAt(step);
        LookAtAll();
        EXPECT_FALSE(IsTrackOpen());
    }
    EXPECT_THAT(Waiting(), testing::IsEmpty());
    EXPECT_EQ(Without(Count(), Collected()), others);
    BeginAnew(true);
    EXPECT_EQ(Without(Count(), Collected()), others);
}

TEST_F(Climb, ANewLeagueIsToldOfInFullWhereverTheGameEnds) {
    const auto hasCome = [this] { return world.FindObject("LeagueUp") != nullptr; };
    BeginWith(480);
    Race(true);
    Press("GoToRewards", 200);
    world.AdvanceFor(3);
    // Three new starts, and after each the celebration has to come again, as it hasn't been tapped
    // away yet. Only the third text begins with 'a', so only in that round he taps it and goes on
    // to the popups.
    for (const char* end : {"before the way home", "before he has looked", "at the first question"}) {
        BeginAnew();
        WaitUntil(hasCome, end, 20);
        if (end[0] == 'a') Press("LeagueUp/Anywhere");
    }
    EXPECT_EQ(Popup(), "RateUsPopup");
    System<PopupController>().ClosePopup();
    EXPECT_EQ(Popup(), "NewTrackPopup");
    world.AdvanceFor(3);
    // Now all has been seen, so this start has to stay quiet.
    BeginAnew();
    world.AdvanceFor(10);
    EXPECT_FALSE(hasCome());
}

// Draws fail, come late or lose their answer, he taps twice, leaves in between, and the program ends at any moment.
TEST_F(Climb, WhatIsCutOffIsHisOnceOrStillWaits) {
    Player().User.XP = 15550;
    BeginWith(480);
    const Belongings others = Without(Count(), Collected());
    // A fixed seed makes the same draws in each run of the test, so a failure can be repeated with
    // the number in the trace.
    Random random(5);
    for (int run = 0; run < 40; ++run) {
        SCOPED_TRACE(run);
        for (int claim = random.Range(1, 4); claim > 0; --claim) {
            const std::string milestone = ChooseWaiting(random);
            if (milestone.empty()) break;
            // Set as a whole before each claim, so what the last one hasn't used up doesn't add to
            // it.
            Faults() = {
                .failures = random.Range(0, 7), .lostAnswers = random.Range(0, 3), .delay = random.Range(0.0f, 2.0f)};
            CollectAt(milestone);
            // The pointer still lies where "Collect" was tapped; the further taps mustn't claim
            // again.
            for (int tap = 0; tap < 3; ++tap) Tap(world.input.PointerPosition());
            if (random.Range(0, 3) == 0) LeaveAndComeBack();
            world.AdvanceFor(random.Range(0.0f, 4.0f), kFrame);
        }
        // May cut off a claim at any stage. Whether it then counts as collected or still waits is
        // left open, but mark and payment have to agree.
        BeginAnew(random.Range(0, 3) == 0);
        EXPECT_EQ(Without(Count(), Collected()), others);
        for (const NewLevelMilestonesContent& level : System<LevelMilestones>().GetMilestones()) {
            for (const BuildingType building : level.unlocks.buildings) {
                // A building counts as received while it is being built and when it stands. The
                // check binds only claimed levels; an unclaimed one may lack its buildings.
                const bool isThere = IsBuilding(building) || Player().GetBuildingLevel(building) > 0;
                EXPECT_TRUE(isThere || !level.isClaimed) << level.id;
            }
        }
    }
    // What the interruptions have left waiting has to be collectable after all, until nothing can
    // be chosen.
    for (std::string next = ChooseWaiting(random); !next.empty(); next = ChooseWaiting(random)) CollectAt(next);
    EXPECT_EQ(Without(Count(), Collected()), others);
    StayAtHQ();
    Press("Facilities");
}

// Two hundred in all, in groups that are played beside each other.
class Arrivals : public Climb, public testing::WithParamInterface<int32_t> {};

// The end isn't included: the groups start at 1, 26, 51 and so on up to 176, eight in all, and
// each plays 25 arrivals, the last one 176 to 200.
INSTANTIATE_TEST_SUITE_P(From, Arrivals, testing::Range(1, 201, 25), testing::PrintToStringParamName());

// Experience, cups, a popup and cards come home together, and he taps wherever chance has it.
TEST_P(Arrivals, BringEverythingOnceAndAlone) {
    Witness& witness = System<Witness>();
    // The seed is the first number of the group, so a group plays the same whether it runs alone
    // or beside others.
    Random random(GetParam());
    for (int32_t arrival = GetParam(); arrival < GetParam() + 25; ++arrival) {
        SCOPED_TRACE(arrival);
        // Everything is handed out away from home, so that it is all waiting at the moment he
        // arrives.
        world.scenes.Load("MainView_Extend", LoadMode::Single);
        world.AdvanceFor(0.3);
        StandBefore(random);
        System<LevelUpService>().AddXP(5);
        System<LeagueUpService>().AddLeaguePoints(5);
        System<PopupController>().AddPopupToQueue("DoubleXpDayPopup");
        System<PackQueue>().AddIndividualCardsToQueue({2100, 4003});
        System<ChangeScene>().GoHome(false);
        WaitUntil([] { return !System<ChangeScene>().IsLoading(); }, "the home");
        // Only from here on does the witness count, after the home has loaded and the cards above
        // have been queued.
        witness.Forget();
        CloseRaces();
        PlayAtRandom(arrival, 6);
        EXPECT_LE(witness.mostAtOnce, 1u);
        for (const auto& [name, times] : witness.times) {
            // One opening is due for the cards queued above and one more for each pack added
            // since; with 2 of those, 3 are allowed. Anything else may come once.
            EXPECT_LE(times, name.starts_with("PackOpening") ? 1 + witness.collected : 1) << name;
        }
        // What had to wait comes now.
        do {
            // Closing one thing can make room for the next, so this repeats until neither the
            // stage nor a popup is taken.
            ComeToRest(random);
            // The last tap has closed something: he sees the home, unless more comes.
            world.AdvanceFor(FirstLook::kSeconds, kFrame);
        } while (System<HomeStage>().IsTaken() || !Popup().empty());
        Press("Facilities");
        // The buildings that have risen meanwhile.
        LookAtAll();
        // Nothing may be left in a queue, or it would come up in the next arrival and be counted
        // there.
        EXPECT_FALSE(System<PopupController>().PopupQueueContainsPanel("DoubleXpDayPopup"));
        EXPECT_TRUE(System<PackQueue>().IsEmpty());
        EXPECT_FALSE(System<HomeStage>().IsTaken());
    }
}

} // namespace
} // namespace torvane
