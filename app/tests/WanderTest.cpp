#include "app/preview/NewPlayer.h"
#include "app/tests/DeviceFixture.h"
#include "app/tests/WayBack.h"
#include "backend/local/LocalBackend.h"
#include "core/time/GameClock.h"
#include "engine/base/FindIn.h"
#include "engine/platform/Settings.h"
#include "player/money/EconomyService.h"
#include "player/progress/CareerMemory.h"
#include "player/progress/LeagueMilestones.h"
#include "player/progress/LevelMilestones.h"
#include "player/record/UserService.h"
#include "race/model/RaceModel.h"
#include "ui/common/OnboardingGuide.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {
namespace {

using std::chrono::hours;
using testing::AnyOf;
using testing::Each;
using testing::HasSubstr;

// Players who tap wherever chance has them, through all that comes by itself. `--gtest_random_seed=…` sends others.
class Wanderers : public DeviceTest, protected ScriptedPlayer {
protected:
    // Somewhere on both ladders, with something to spend.
    void Begin(Random& random) {
        std::filesystem::remove_all(folder);
        Start();
        System<Settings>().SetInt("IntroShown", 1);
        NewPlayer().SkipLessons();
        world.AdvanceFor(3);
        System<UserService>().SetTutorialStep(TutorialState::DONE_MARKETING);
        User& user = System<UserService>().User;
        std::vector<std::string>& claimed = System<UserService>().Part<CareerMemory>().ReachedMilestones;
        claimed.clear();
        const auto climb = [&](const auto& ladder, int32_t least) {
            const auto place = static_cast<size_t>(random.Range(least, static_cast<int32_t>(ladder.size())));
            for (size_t i = 0; i < place; ++i) claimed.push_back(ladder[i].id);
            return ladder[place].pointsValue - 1;
        };
        user.XP = climb(System<LevelMilestones>().GetMilestones(), 12);
        user.SetLeaguePoints(climb(System<LeagueMilestones>().GetMilestones(), 4));
        for (const Currency& money : {Currency::Cash(500000), Currency::Credits(3000), Currency::Tradetokens(4)})
            System<EconomyService>().AddCash(money);
        world.AdvanceFor(4);
        StartAgain();
    }
    void StartAgain(hours later = {}) {
        Start(world.clock.UtcNow() + later);
        world.AdvanceFor(12);
    }
    void Wander(int32_t seed, double seconds) {
        // Races take too long, and the settings change the language.
        for (const char* way : {"PlayButton", "OptionsButton"}) {
            if (SceneObject* button = world.FindObject(way)) button->SetActive(false);
        }
        PlayAtRandom(seed, seconds);
        // He has deleted his account, and another one comes.
        if (!world.IsQuitting()) return;
        Random random(seed);
        Begin(random);
    }
    void StayAway(hours time) {
        world.SetFocus(false);
        world.clock.SetUtcNow(world.clock.UtcNow() + time);
        world.SetFocus(true);
        world.AdvanceFor(12);
    }
    void PlayOverMidnight() {
        world.clock.SetUtcNow(std::chrono::ceil<std::chrono::days>(world.clock.UtcNow()) + std::chrono::seconds{1});
        System<GameClock>().Start();
        world.AdvanceFor(5);
    }
    // Where a single button leads on: a question after a lost connection or by another team, a popup that wants to be
    // confirmed, a race's tyres, a story, a lesson, the levels whose rewards he collects before he goes.
    bool PressWhatIsAsked() {
        std::vector<std::string> controls{"AlertDisplay/First", "ReceiveFriendRequestPopup/Decline", "StartRace",
                                          "Return"};
        const PopupController& popups = System<PopupController>();
        if (!popups.isClosablePopUp()) controls.push_back(popups.OpenedPanel() + "/Confirm");
        if (System<OnboardingGuide>().IsLifting()) controls.push_back("Tutorial_MeteorologistSlot");
        for (const auto& level : System<LevelMilestones>().GetMilestones()) controls.push_back(level.id + "/Collect");
        const auto* control = FindWhere(controls, [this](const std::string& each) {
            const std::string obstacle = Obstacle(each);
            return obstacle.empty() || obstacle.ends_with("scrolled to it");
        });
        if (!control) return false;
        Press(*control);
        return true;
    }
    // As anybody does who wants to get home: back, on, or whatever can be pressed.
    void GetHome(int32_t seed) {
        for (int i = 0; i < 150; ++i) {
            world.AdvanceFor(1, kFrame);
            if (CanPress("BottomPanel/HQ")) return;
            // The day's races are open to him.
            if (System<RaceModel>().phase == RacingState::RACE) System<RaceModel>().SkipRace();
            if (PressWhatIsAsked()) continue;
            // Several times in a row, or the tap opens again what he has just closed.
            if (i % 5 < 3) {
                GoBackOrGiveJoker(*this);
            } else if (i % 5 == 3) {
                Tap(world.screen.Size() / 2);
            } else {
                Wander(seed + i, 1);
            }
        }
        ADD_FAILURE() << "There is no way home: " << Obstacle("BottomPanel/HQ");
    }
};

TEST_F(Wanderers, AlwaysGetHome) {
    constexpr int32_t kRounds = 8;
    const int32_t first = 10 * testing::GTEST_FLAG(random_seed);
    for (int32_t seed = first + 1; seed <= first + 2; ++seed) {
        Random random(seed);
        Begin(random);
        for (int32_t round = 0; round < kRounds; ++round) {
            SCOPED_TRACE(Format("player {0}, round {1}", seed, round));
            if (seed % 2 == 0) {
                Faults() = {.isOffline = random.Range(0, 4) == 0,
                            .failures = random.Range(0, 5),
                            .lostAnswers = random.Range(0, 3),
                            .delay = random.Range(0.0f, 2.0f)};
            }
            Wander(1000 * seed + round, 20);
            Faults() = {};
            switch (random.Range(0, 5)) {
                case 0: StayAway(hours{random.Range(1, 40)}); break;
                case 1: StayAway(hours{24 * 35}); break;
                case 2: PlayOverMidnight(); break;
                case 3: StartAgain(hours{random.Range(0, 30)}); break;
                default: break;
            }
            GetHome(1000 * seed + 100);
        }
    }
    // What a lost connection costs is told.
    EXPECT_THAT(
        log.Texts(Log::Level::Error),
        Each(AnyOf(HasSubstr("MSCallHelper"), HasSubstr("timeout"), HasSubstr("answers"), HasSubstr("doesn't answer"),
                   HasSubstr("Nothing came of"), HasSubstr("can't be had"), HasSubstr("Publicdata is null"))));
}

} // namespace
} // namespace torvane
