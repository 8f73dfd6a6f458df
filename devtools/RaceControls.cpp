/*
 * Builds the list of things that can be tried in a race: a fixed block of named functions first,
 * then entries generated for the crew's radio and for the circuits. The functions for views and
 * messages look up their camera or screen at the moment of the press, so the list can be built
 * before any of these exist, and they do nothing where the lookup finds none. Switches keep no
 * flag of their own: each works out its state from the running game, and its action asks for the
 * opposite.
 */
#include "devtools/RaceControls.h"

#include "cards/items/BundleService.h"
#include "core/config/DebugOptions.h"
#include "core/events/EventService.h"
#include "devtools/ChooseTrack.h"
#include "devtools/RewardTables.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "player/money/Sponsorship.h"
#include "race/hud/RacingUI.h"
#include "race/hud/labels/CarCursor.h"
#include "race/hud/radio/HudEvents.h"
#include "race/model/RaceRewardGenerator.h"
#include "race/view/cameras/GlobalCamera.h"
#include "race/view/cameras/RacingCamera.h"
#include "race/view/cameras/SwitchCamera.h"
#include "race/view/cars/CarDisplay.h"

namespace torvane {
namespace {

// Whether or not anybody says it now.
void AddNews(StaffControls& controls) {
    using enum RaceMessageCondition;
    // Goes by the numbers of the enum, both ends included. A condition added between these two
    // gets its control without further work, one outside of them gets none.
    for (int number = static_cast<int>(TUTO_SECOND_DRIVER); number <= static_cast<int>(INT_FUEL); ++number) {
        const auto condition = static_cast<RaceMessageCondition>(number);
        // Weather news goes out with driver -1, all other conditions with driver 0, so nothing
        // here speaks for the second car.
        const int driver = condition == INT_WEATHER ? -1 : 0;
        controls.push_back({"Crew radio", std::string(EnumName(condition)), [condition, driver] {
                                // Some conditions are questions to the player and others plain
                                // news, and each kind has its own event. The choice is made at the
                                // press, from the captured condition.
                                if (IsTriggeredByPlayer(condition)) {
                                    EventService::Raise(OnCrewAsked{condition, driver});
                                } else {
                                    EventService::Raise(
                                        OnCrewNews{.condition = condition, .driver = driver, .detail = 1});
                                }
                            }});
    }
    for (const RaceMessageCondition question : {INT_ENGINE, INT_TIRE, INT_FUEL}) {
        controls.push_back({"Race notifications", "Force " + std::string(EnumName(question)),
                            [question] { EventService::Raise(OnForcedNotification{question}); }});
    }
    for (const int driver : {0, 1}) {
        controls.push_back({"Race notifications", "SendDriverMessage " + std::to_string(driver),
                            [driver] { EventService::Raise(OnDriverMessage{driver, "Box, box!"}); }});
    }
}

bool IsSeenFromAbove() {
    // Without a global camera the switch simply shows as off.
    const auto* above = FindSystem<GlobalCamera>();
    return above && above->overhead->IsActive();
}

void SeeFromAbove() {
    if (auto* above = FindSystem<GlobalCamera>()) above->DisplayGlobal(!IsSeenFromAbove());
}

void SwitchOverhead() {
    if (auto* overhead = World::Current().Find<SwitchCamera>()) overhead->Switch();
}

// The earlier distance is not kept, so this is a button without a way back: a second press sets
// the same 200 again.
void ShortenView() {
    constexpr float kShort = 200;
    if (const auto* camera = FindSystem<RacingCamera>()) camera->Object().Get<Camera>()->farClip = kShort;
}

void Focus() {
    if (auto* camera = FindSystem<RacingCamera>()) camera->Focus(0, 4);
}

// Asks for car 0, 1, 2 and so on until there is no object for the number, so a view's place in the
// list is also its car's index. ShowOneAlone relies on that. Without a car display the list is
// empty.
std::vector<ModelView*> CarsOnScreen() {
    std::vector<ModelView*> views;
    const auto* cars = FindSystem<CarDisplay>();
    for (int car = 0; SceneObject* object = cars ? cars->CarObject(car) : nullptr; ++car) {
        views.push_back(object->Get<ModelView>());
    }
    return views;
}

// One hidden car is enough. With no cars at all this is false, since all_of holds for an empty
// list.
bool IsOneAlone() { return !std::ranges::all_of(CarsOnScreen(), &ModelView::IsEnabled); }

void ShowOneAlone() {
    // Tells whether all cars shall be seen after this press. It must be read before the loop,
    // which changes the very views it is worked out from. With all 16 visible it is false and only
    // the followed car stays; at the next press 15 are hidden, so it is true and all come back.
    const bool areAllSeen = IsOneAlone();
    const std::vector<ModelView*> cars = CarsOnScreen();
    for (int car = 0; car < std::ssize(cars); ++car) {
        cars[static_cast<size_t>(car)]->SetEnabled(areAllSeen || car == System<RacingCamera>().TargetIndex());
    }
}

bool HasCursor() {
    const auto* cursor = World::Current().Find<CarCursor>();
    return cursor && cursor->IsOn();
}

void SwitchCursor() {
    if (auto* cursor = World::Current().Find<CarCursor>()) cursor->Enable(!cursor->IsOn());
}

// Any scale below 1 counts, whoever set it.
bool IsSlow() { return World::Current().clock.TimeScale() < 1; }

void SwitchSlowMotion() {
    constexpr float kSlow = 0.2f;
    // Starts from the scale of this moment rather than from a fixed one: at 1 the target is 0.2,
    // at 0.6 it is 1 again.
    EventService::Raise(OnSlowMotion{
        .time = 1, .targetScale = IsSlow() ? 1 : kSlow, .originScale = World::Current().clock.TimeScale()});
}

void ShowMessage() {
    if (auto* screen = World::Current().Find<RacingUI>())
        screen->topMessageBox->SetMessageBox("A message for you", "OK");
}

void ShowTimedMessage() {
    auto* screen = World::Current().Find<RacingUI>();
    if (screen) screen->bottomMessageBox->SetTimedMessageBox("A message that goes by itself", 5);
}

void OpenPopup() {
    if (auto* screen = World::Current().Find<RacingUI>()) screen->OpenPopup("LevelExplanationPopup");
}

void AddPlaces(StaffControls& controls) {
    constexpr const char* kPlaces = "Places of ranked races";
    // The id is copied into both functions, because they outlive the loop's reference to the
    // place.
    for (const CircuitDetailVO& place : ChooseTrack::Places()) {
        controls.push_back({kPlaces, place.Name,
                            [id = place.Id] { ChooseTrack::Choose(id, !ChooseTrack::IsChosen(id)); },
                            [id = place.Id] { return ChooseTrack::IsChosen(id); }});
    }
    // Empties the whole choice at once. It has no state to show and so is a button among switches.
    controls.push_back({kPlaces, "AllPlaces", [] { DebugOptions::Current().ChosenTracks.clear(); }});
}

void LogRaceReward() {
    // Only an empty table is filled here. One that was read before stays in use, even if the file
    // has been written anew since.
    if (System<BundleService>().LeagueRewardMap.empty()) ReadRewardTable();
    const EndOfGameReward reward = GenerateRewards(1, 5);
    for (const auto& item : reward.Items) Log::Information(item->Name());
    Log::Information(Format("The race brings {0} cash and {1} XP", reward.TotalCash, reward.TotalXP));
}

} // namespace

StaffControls GetRaceControls() {
    StaffControls controls{{"Race views", "DisplayGlobal", SeeFromAbove, IsSeenFromAbove},
                           {"Race views", "SwitchCamera", SwitchOverhead},
                           {"Race views", "ShortView", ShortenView},
                           {"Race views", "Focus", Focus},
                           {"Race views", "OnlyFollowedCar", ShowOneAlone, IsOneAlone},
                           {"Race views", "CarCursor", SwitchCursor, HasCursor},
                           {"Race views", "SlowMotion", SwitchSlowMotion, IsSlow},
                           {"Race screen", "Message box", ShowMessage},
                           {"Race screen", "Timed message box", ShowTimedMessage},
                           {"Race screen", "Popup", OpenPopup},
                           {"Rewards Modifiers", "LogRaceReward", LogRaceReward},
                           {"Rewards Modifiers", "WriteRewardTable", WriteRewardTable},
                           {"Rewards Modifiers", "ReadRewardTable", ReadRewardTable},
                           {"Rewards Modifiers", "EarnSponsorCash", [] { System<Sponsorship>().AddCash(1000); }}};
    AddNews(controls);
    AddPlaces(controls);
    return controls;
}

} // namespace torvane
