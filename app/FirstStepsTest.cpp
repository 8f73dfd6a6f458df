#include "app/Program.h"
#include "app/preview/NewPlayer.h"
#include "backend/local/LocalBackend.h"
#include "core/events/EventService.h"
#include "core/scenes/ChangeScene.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Log.h"
#include "engine/ui/TextInput.h"
#include "onboarding/screens/Tutorial.h"
#include "onboarding/screens/TutorialGuide.h"
#include "player/progress/LevelUpService.h"
#include "ui/common/popups/PopupController.h"

#include <gmock/gmock.h>
#include <unistd.h>

namespace torvane {
namespace {

using enum TutorialState;

// A new player comes home from his first race, on a device that keeps its files.
class FirstSteps : public testing::Test {
protected:
    FirstSteps() {
        std::filesystem::remove_all(folder);
        Start();
    }
    ~FirstSteps() override {
        program.reset();
        std::filesystem::remove_all(folder);
    }

    void Start() {
        program.reset();
        program = std::make_unique<Program>(Program::Options{.data = folder, .size = {540, 1170}});
        program->world.Provide<OnboardingGuide>(std::make_shared<TutorialGuide>());
        System<Tutorial>();
        program->world.AdvanceFor(3);
    }
    UserService& Player() { return System<UserService>(); }

    void LeaveFirstRace() {
        Player().Inventory.Items.clear();
        Player().User.SetCurrency(Currency::Cash(206000));
        Player().SetTutorialStep(FIRSTRACE_END);
        System<EventService>().RemoveAll();
        System<ChangeScene>().GoHome(true);
    }
    void Press(const std::string& control) { taps.Press(control, 30); }
    void NameTeam(const std::string& name) {
        Press("SignInPopup/Decline");
        Press("TeamNamePopup/Input");
        program->world.FindObject("Input")->Get<TextInput>()->SetText(name);
        Press("TeamNamePopup/Confirm");
        taps.WaitUntil([&] { return program->world.scenes.IsLoaded("Boot"); }, "the restart", 60);
        taps.WaitUntil([&] { return taps.Obstacle("PlayButton").empty(); }, "the home", 60);
    }
    LocalBackend::Faults& Faults() { return System<LocalBackend>().faults; }

    static constexpr int kOutOfReach = 1000;
    NewPlayer taps;
    LogCapture log;
    std::filesystem::path folder = testing::TempDir() + "torvane-steps-" + std::to_string(getpid());
    std::unique_ptr<Program> program;
};

TEST_F(FirstSteps, LeadFromTheFirstPackToATeamThatIsKept) {
    Faults().failures = kOutOfReach;
    LeaveFirstRace();
    taps.FollowTo(HQ_FINAL_POPUP);
    EXPECT_EQ(Faults().failures, kOutOfReach) << "nobody has asked the backend";
    Faults() = {};
    taps.FollowTo(DONE);
    const int32_t cash = Player().User.GetCurrency(Currency::Type::Cash);
    const int32_t car = Player().Inventory.GetEquippedCar()->Id();
    NameTeam("Rust & Glory");

    const User& user = Player().User;
    EXPECT_EQ(user.username, "Rust & Glory");
    EXPECT_EQ(user.GetCurrency(Currency::Type::Cash), cash);
    EXPECT_EQ(Player().Inventory.GetEquippedCar()->Id(), car);
    EXPECT_EQ(Player().Inventory.GetItemById(2100)->Level, 2);
    EXPECT_EQ(Player().Inventory.GetEquipedItemsByType(InventoryItem::DRIVER, Subcategory::DRIVER).size(), 2u);

    for (const auto& [construction, xp] :
         {std::pair(HQ_FINISH_DRIVER_CONSTRUCTION, 200), std::pair(HQ_FINISH_MARKETING, 300)}) {
        System<LevelUpService>().AddXP(xp - user.XP);
        taps.FollowTo(construction);
        program->world.AdvanceFor(1900, 0.2);
    }
    taps.FollowTo(DONE_MARKETING);
    EXPECT_THAT(log.Texts(Log::Level::Error), testing::IsEmpty());
}

} // namespace
} // namespace torvane
