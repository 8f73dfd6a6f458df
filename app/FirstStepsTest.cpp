/*
 * Plays the tutorial of a new player, from the first race to the lessons of the buildings, on a
 * program that keeps its files, so that a test can end it and begin anew. NewPlayer does the
 * tapping, either straight to a wanted step or at random. A test usually leaves the first race,
 * follows the steps to DONE, where the sign-in popup waits, and may then name the team, which
 * restarts the program, or go on to the lessons. The program can be replaced within a test, so the
 * helpers look up its systems at each call.
 */
#include "app/Program.h"
#include "app/preview/NewPlayer.h"
#include "backend/local/LocalBackend.h"
#include "core/config/DebugOptions.h"
#include "core/events/EventService.h"
#include "core/scenes/ChangeScene.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Log.h"
#include "engine/ui/TextInput.h"
#include "player/progress/LevelUpService.h"
#include "ui/common/popups/PopupController.h"

#include <gmock/gmock.h>
#include <unistd.h>

namespace torvane {
namespace {

using enum TutorialState;

// A new player on a device that keeps its files.
class FirstSteps : public testing::Test, protected Tracked {
protected:
    FirstSteps() {
        // Files left in the folder would make him a player who has begun already.
        std::filesystem::remove_all(folder);
        Start();
    }
    ~FirstSteps() override {
        // Ends the program before its folder goes, so that it can't write into it afterwards.
        program.reset();
        std::filesystem::remove_all(folder);
    }

    void Start() {
        // The old program must be gone first: make_unique alone would build the new one while the
        // old one still holds the same folder.
        program.reset();
        program = std::make_unique<Program>(Program::Options{.data = folder, .size = {540, 1170}});
        program->world.AdvanceFor(3);
    }
    UserService& Player() { return System<UserService>(); }

    // Without driving it.
    void LeaveFirstRace() {
        Press("Accept");
        program->world.AdvanceFor(0.1);
        // Set by hand, as the race that would bring money isn't driven. The test of the staff's
        // way expects the same sum.
        Player().User.SetCurrency(Currency::Cash(206000));
        Player().SetTutorialStep(FIRSTRACE_END);
        System<EventService>().RemoveAll();
        System<ChangeScene>().GoHome(true);
    }
    void Press(const std::string& control) { taps.Press(control, 30); }
    // Needs the sign-in popup to be open. The confirmed name restarts the program, so it waits for
    // the boot scene first: the button of the old home could otherwise be taken for that of the
    // new one.
    void NameTeam(const std::string& name) {
        Press("SignInPopup/Decline");
        Press("TeamNamePopup/Input");
        program->world.FindObject("Input")->Get<TextInput>()->SetText(name);
        Press("TeamNamePopup/Confirm");
        taps.WaitUntil([&] { return program->world.scenes.IsLoaded("Boot"); }, "the restart", 60);
        taps.WaitUntil([&] { return taps.Obstacle("PlayButton").empty(); }, "the home", 60);
    }
    // The first two levels bring a building each.
    void TakeLessons() {
        for (const auto& [construction, xp] :
             {std::pair(HQ_FINISH_DRIVER_CONSTRUCTION, 200), std::pair(HQ_FINISH_MARKETING, 300)}) {
            // The table holds totals, not steps: with 50 XP the first round adds 150 to reach 200,
            // and the second adds what is then missing to 300.
            System<LevelUpService>().AddXP(xp - Player().User.XP);
            taps.FollowTo(construction);
            program->world.AdvanceFor(1900, 0.2);
        }
        taps.FollowTo(DONE_MARKETING);
    }
    LocalBackend::Faults& Faults() { return System<LocalBackend>().faults; }

    static constexpr int kOutOfReach = 1000;
    NewPlayer taps;
    LogCapture log;
    std::filesystem::path folder = testing::TempDir() + "torvane-steps-" + std::to_string(getpid());
    std::unique_ptr<Program> program;
};

TEST_F(FirstSteps, LeadFromTheTermsToATeamThatIsKept) {
    // A failure that is used up would lower this number. That it still stands at 1000 later shows
    // that no request was made.
    Faults().failures = kOutOfReach;
    taps.FollowTo(HQ_FINAL_POPUP);
    EXPECT_EQ(Faults().failures, kOutOfReach) << "nobody has asked the backend";
    Faults() = {};
    taps.FollowTo(DONE);
    // Cash and car are noted before the naming, so that the checks below show that both outlast
    // the restart.
    const int32_t cash = Player().User.GetCurrency(Currency::Type::Cash);
    EXPECT_GT(cash, 150000);
    const int32_t car = Player().Inventory.GetEquippedCar()->Id();
    NameTeam("Rust & Glory");

    const User& user = Player().User;
    EXPECT_EQ(user.username, "Rust & Glory");
    EXPECT_EQ(user.GetCurrency(Currency::Type::Cash), cash);
    EXPECT_EQ(Player().Inventory.GetEquippedCar()->Id(), car);
    EXPECT_EQ(Player().Inventory.GetItemById(2100)->Level, 2);
    EXPECT_EQ(Player().Inventory.GetEquipedItemsByType(InventoryItem::DRIVER, Subcategory::DRIVER).size(), 2u);

    TakeLessons();

    // The building is set by hand, without a lesson. Its bubble belongs to the facilities: it must
    // be missing at the headquarters before and after.
    Player().SetBuildingLevel(BuildingType::RACING_CREW, 1);
    Press("HQ");
    EXPECT_FALSE(program->world.FindObject("Bubble"));
    Press("Facilities");
    program->world.AdvanceFor(1);
    EXPECT_TRUE(program->world.FindObject("Bubble")) << "the new crew is pointed at";
    Press("HQ");
    program->world.AdvanceFor(0.1);
    EXPECT_FALSE(program->world.FindObject("Bubble"));
    EXPECT_THAT(log.Texts(Log::Level::Error), testing::IsEmpty());
}

TEST_F(FirstSteps, AreDoneByOneWhoDoesntListenToo) {
    for (int32_t seed = 1; seed <= 5; ++seed) {
        Start();
        LeaveFirstRace();
        // Each turn has a seed of its own: the fifth seed's turn 7 plays with 507, and with fewer
        // than a hundred turns no two rounds overlap. The message names the step and the seed, so
        // that a failing round can be played again.
        for (int i = 0; i < 100 && !Player().User.IsMainTutorialDone(); ++i) taps.PlayAtRandom(100 * seed + i, 10);
        EXPECT_TRUE(Player().User.IsMainTutorialDone()) << EnumName(Player().User.TutoState) << " " << seed;
        // He ends the game, and begins anew.
        program.reset();
        std::filesystem::remove_all(folder);
    }
}

// Whatever he does in a lesson of the buildings, he gets out of it.
TEST_F(FirstSteps, LockNobodyIn) {
    LeaveFirstRace();
    taps.FollowTo(DONE);
    program->world.AdvanceFor(1);
    System<PopupController>().ClosePopup();
    // Called for the steps on the way, it taps at random before the lesson goes on. The two
    // buttons are hidden first, since they would lead him away from the buildings. The step serves
    // as the seed, which makes a run repeatable. It is added after DONE, so that it disturbs the
    // lessons alone.
    taps.looking.Add(*this, [this](TutorialState step) {
        for (const char* way : {"PlayButton", "OptionsButton"}) {
            if (SceneObject* button = program->world.FindObject(way)) button->SetActive(false);
        }
        taps.PlayAtRandom(static_cast<int32_t>(step), 20);
    });
    TakeLessons();
}

TEST_F(FirstSteps, BeginAnewUntilTheTeamIsKept) {
    constexpr std::chrono::minutes kAway{3};
    for (const TutorialState step : {WELCOME_PACK, WELCOME_PACK_SPONSOR, HQ_PRESENTATION, HQ_EQUIP_CARPART_SWAP,
                                     HQ_UPGRADE_CARD, FIRST_CAR_CHOICE, FIRST_CAR_OBTAINED}) {
        for (const bool endsGame : {false, true}) {
            // Presses a button of the first race, and so also proves that the round before has led
            // back to the very start.
            LeaveFirstRace();
            taps.FollowTo(step);
            if (endsGame) {
                program->Close();
                Start();
            } else {
                // The other way to lose the beginning: the program lives on, but three minutes
                // have gone by when it gets the focus back.
                program->world.SetFocus(false);
                program->world.clock.SetUtcNow(program->world.clock.UtcNow() + kAway);
                program->world.SetFocus(true);
                program->world.AdvanceFor(5);
            }
            EXPECT_FALSE(program->world.scenes.IsLoaded("HQ")) << EnumName(step);
            EXPECT_TRUE(Player().User.purchasedCars.empty()) << EnumName(step);
        }
    }
    LeaveFirstRace();
    taps.FollowTo(DONE);
    const int32_t cash = Player().User.GetCurrency(Currency::Type::Cash);
    // The name is what makes the difference: the same ending that threw the progress away above
    // now keeps name and cash.
    NameTeam("Late Brakers");
    program->Close();
    Start();
    EXPECT_EQ(Player().User.username, "Late Brakers");
    EXPECT_EQ(Player().User.GetCurrency(Currency::Type::Cash), cash);
}

// From the first race and from the middle of the lessons.
TEST_F(FirstSteps, AreSkippedForStaffWithAllThatTheyGive) {
    for (const TutorialState step : {FIRSTRACE_PROMPT_PUSH, HQ_ENTER_FACTORY}) {
        Start();
        if (step > FIRSTRACE_END) LeaveFirstRace();
        // A step within the first race is just set, while a later one is reached by taps. The
        // comparison relies on the order of the enum's values.
        step > FIRSTRACE_END ? taps.FollowTo(step) : Player().SetTutorialStep(step);
        DebugOptions::Current().SkipTutorial = true;
        taps.WaitUntil([&] { return Player().User.TutoState == DONE; }, "the end", 30);
        program->world.AdvanceFor(1);
        // The program takes the option back itself once it has followed it.
        EXPECT_FALSE(DebugOptions::Current().SkipTutorial);
        // The sum that LeaveFirstRace sets. In the first round nobody has called it, so there the
        // skipping must bring the money.
        EXPECT_EQ(Player().User.GetCurrency(Currency::Type::Cash), 206000);
        EXPECT_EQ(Player().Inventory.GetEquippedCar()->Id(), 1016);
        EXPECT_EQ(Player().Inventory.GetItemById(2100)->Count(), 2);
        EXPECT_EQ(System<PopupController>().OpenedPanel(), "SignInPopup");
        program.reset();
        std::filesystem::remove_all(folder);
    }
}

} // namespace
} // namespace torvane
