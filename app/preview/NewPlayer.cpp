/*
 * Plays the tutorial through the screen, or passes it by. On the first way the step kept in the
 * player's record decides which control is pressed; the game moves the record on in answer, and
 * the loop follows until the wanted step is reached. On the second, SkipLessons writes the
 * finished state straight into the record and goes home. Whatever lies in front of a control is
 * tapped or closed by ReadOn, which both FollowTo and Reach rely on.
 */
#include "app/preview/NewPlayer.h"

#include "app/preview/QuickStart.h"
#include "backend/client/BackendContentService.h"
#include "core/scenes/ChangeScene.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Format.h"
#include "engine/ui/FirstLook.h"
#include "player/account/FirstRunHandOver.h"
#include "player/record/UserService.h"
#include "social/screens/TeamComparePanel.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {
namespace {

using enum TutorialState;

// What he presses; none where a tap anywhere leads on.
const char* ControlOf(TutorialState step) {
    // A step that is not listed has no control, and Do then reads on instead. A control that is
    // renamed in a layout has to be renamed here too, or its step runs into the time limit of
    // FollowTo.
    switch (step) {
        case LOAD_FIRSTRACE:
        case FIRSTRACE_WELCOME: return "Accept";
        case FIRSTRACE_PROMPT_PUSH: return "Slot1/Mode4";
        case FIRSTRACE_PROMPT_BOOST_TO_PASS: return "Tutorial_Boost";
        case FIRSTRACE_PROMPT_TOPVIEW:
        case FIRSTRACE_EXIT_TOPVIEW: return "minimapRect";
        case FIRSTRACE_TIRE_GAUGE: return "Tutorial_TireGauge";
        case FIRSTRACE_PROMPT_PITSTOP: return "Tutorial_PitStop";
        case FIRSTRACE_PROMPT_TIRE_CHOICE: return "Tutorial_SoftTire";
        case FIRSTRACE_WAIT_AFTER_PITSTOP_2: return "Tutorial_SecondDriver";
        case FIRSTRACE_PITSTOP_2: return "Tutorial_PitStop2";
        case FIRSTRACE_PROMPT_TIRE_CHOICE_2: return "Tutorial_MediumTire2";
        case FIRSTRACE_PROMPT_TOPVIEW_RANK: return "m_raceRankingParent";
        case FIRSTRACE_PROMPT_ENGINE: return "Slot1/Mode0";
        case FIRSTRACE_END: return "GoToRewards";

        case HQ_ENTER_FACTORY: return "FACTORY";
        case HQ_EQUIP_CARPART_EMPTYSLOT:
        case HQ_GO_TO_INVENTORY: return "Tutorial_upgradeSlot";
        case HQ_UPGRADE_CARD: return "BigCard(Clone)/Upgrade";
        // Once he has opened its card.
        case FIRST_CAR_CHOICE: return World::Current().FindObject("Choose") ? "Choose" : "Card101401";
        case DONE:
        case DONE_DRIVER: return "LevelUp/Anywhere";
        case HQ_ON_LEVEL_2: return "Level 2/Collect";
        case HQ_ON_LEVEL_3: return "Level 3/Collect";
        case HQ_ENTER_DRIVER: return "DRIVER";
        case HQ_EQUIP_DRIVER1_EMPTYSLOT: return "Tutorial_firstDriverSlot";
        case HQ_EQUIP_DRIVER2_EMPTYSLOT: return "Tutorial_secondDriverSlot";
        case HQ_ENTER_MARKETING: return "MARKETING";
        case HQ_EQUIP_SPONSOR: return "Tutorial_Marketingslot";
        case HQ_OPEN_MARKETING_INVENTORY: return "Tutorial_MarketingsTab";
        case HQ_OPEN_MARKETER: return "FELIX HANDSHAKER";
        case HQ_EQUIP_MARKETER: return "BigCard(Clone)/Equip";
        case HQ_EQUIP_CARPART_SWAP:
        case HQ_EQUIP_DRIVER1_SWAP:
        case HQ_EQUIP_DRIVER2_SWAP:
        case HQ_EQUIP_SPONSOR_END:
        case HQ_EQUIP_MARKETER_END: return "CardChooser/Equip";
        case HQ_EXIT_FACTORY:
        case HQ_EXIT_DRIVER:
        case HQ_EXIT_MARKETING: return "Tutorial_quitButton/CancelButton";
        default: return nullptr;
    }
}

// Asked anew each time, since the step changes while the world advances.
TutorialState Step() { return System<UserService>().User.TutoState; }

} // namespace

// Steps are compared by their order in the enum. It stops on arriving at the last one, which is
// not carried out itself, and returns at once when the player is already there or further.
void NewPlayer::FollowTo(TutorialState last) {
    constexpr double kPatience = 120;
    while (Step() < last) {
        const TutorialState step = Step();
        // Raised once for a step, before its first press, so that a listener finds the screen
        // untouched.
        looking(step);
        // What has just opened comes to its place.
        World::Current().Advance(kFrame);
        // Each step has 120 seconds of its own on the world's clock, however many steps went
        // before.
        const double end = World::Current().clock.Time() + kPatience;
        while (Step() == step) {
            Do(step);
            if (World::Current().clock.Time() < end) continue;
            const char* control = ControlOf(step);
            throw std::runtime_error(
                Format("{0} lasts for ever: {1}", EnumName(step), control ? Obstacle(control) : "nothing happens"));
        }
    }
}

// Waits for the terms first, so that the start has come to its first screen before the record is
// changed. The start scene has to be gone before the way home begins, as nobody presses "Accept"
// to leave it.
void NewPlayer::SkipLessons() {
    World& world = World::Current();
    Await("Accept");
    PassLessons();
    GiveFirstTeam();
    world.scenes.Unload("Boot");
    WaitUntil([&] { return !world.scenes.IsLoaded("Boot"); }, "the end of the start");
    System<ChangeScene>().GoHome(false);
    WaitUntil([&] { return world.scenes.IsLoaded("MainView_Extend") && !System<ChangeScene>().IsLoading(); },
              "the home", 20);
    // Only in offline mode is there a first save to wait for here; otherwise being at home is
    // enough.
    if (!System<BackendContentService>().OfflineMode) return;
    const auto kept = System<FirstRunHandOver>().Run();
    WaitUntil([&] { return kept.IsDone(); }, "his first save", 60);
}

void NewPlayer::Reach(std::string_view control, double seconds) {
    const auto isFree = [&] { return CanPress(control); };
    WaitUntil(
        [&] {
            // A free control is looked at again after FirstLook::kSeconds, since something may
            // open over it in that time. Only if it is still free does the wait end; if not, the
            // next round clears the way.
            isFree() ? World::Current().AdvanceFor(FirstLook::kSeconds, kFrame) : ReadOn();
            return isFree();
        },
        control, seconds);
    Press(control);
}

// One attempt, not a whole step: FollowTo calls it again until the record has moved on.
void NewPlayer::Do(TutorialState step) {
    // The prize wheel may wait.
    if (CanPress("WheelScreen/Quit")) return Press("WheelScreen/Quit");
    const char* control = ControlOf(step);
    // An empty text means that nothing hinders the press. Otherwise its ending decides: a control
    // that must be scrolled to is pressed all the same, one that is covered has its cover read
    // away, and for any other obstacle just a frame passes.
    const std::string obstacle = control ? Obstacle(control) : "";
    if (control && (obstacle.empty() || obstacle.ends_with("scrolled to it"))) return Press(control);
    if (!control || obstacle.ends_with("covers it")) ReadOn();
    World::Current().Advance(kFrame);
}

// Goes back where a popup or the comparison of teams is open, and taps the screen otherwise. The
// tap is at half the width and two fifths of the height: on 720 by 1280 at 360, 512.
void NewPlayer::ReadOn() {
    const auto* popups = FindSystem<PopupController>();
    const bool isPopupOpen = popups && !popups->OpenedPanel().empty();
    // A tap on a result that is still rising may also have set both teams beside each other.
    isPopupOpen || World::Current().Find<TeamComparePanel>()
        ? PressBack()
        : Tap(World::Current().screen.Size() * Vector2{0.5f, 0.4f});
}

} // namespace torvane
