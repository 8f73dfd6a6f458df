/*
 * Fills the tile of the day's test drive from the player's TestDriveMemory. SetRace draws it at
 * each enabling and again after a claim. The race's flags, completed and collected, lead through
 * three stages: drive, collect, and a look at tomorrow. The last one overwrites parts of what
 * SetRace has just drawn, so it starts at the very end.
 */
#include "events/screens/racing/DailyRaceController.h"

#include "core/content/RacingContent.h"
#include "core/events/EventService.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/base/LetterCase.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Theme.h"
#include "events/looks/ObjectiveText.h"
#include "events/rules/EventPopups.h"
#include "garage/cars/CarResourcesLoader.h"
#include "player/record/UserService.h"
#include "player/time/ActivitiesService.h"
#include "player/time/TestDriveMemory.h"
#include "race/entry/rules/RaceRequests.h"
#include "race/entry/rules/Tickets.h"
#include "ui/common/CircuitPlate.h"
#include "ui/common/PriceText.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(DailyRaceController)

void DailyRaceController::OnCreated() { m_vipOutline = vipOutline->borderColor; }

void DailyRaceController::OnEnabled() { SetRace(); }

void DailyRaceController::SetRace() {
    const std::optional<ChallengeRace>& race = System<UserService>().Part<TestDriveMemory>().TestDriveChallenge;
    // Drawing one may have failed.
    if (!race) return Object().SetActive(false);
    const bool isVip = HasVipLook();
    vipOutline->Object().SetActive(isVip);
    // This overwrites the outline's own colour, which is why OnCreated saves it first.
    vipOutline->borderColor = race->collected || !HasCorrectCar(*race) ? vipOutlineGreyed : m_vipOutline;
    light->color = isVip ? vipTestDriveColor : normalTestDriveColor;
    kind->SetKey("TestDrive.Title");
    ShowCar(race->carRestriction);
    ShowPlace(*race);
    reward->Show(RewardOf(*race));
    ShowButton(*race);
    if (race->collected) Forget(ShowNextTestDrive());
}

void DailyRaceController::ShowCar(int32_t car) {
    carName->SetText(ToUpperCase(System<RacingContent>().cars.Get(car).DisplayName()));
    carImage->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, car);
    carLogo->picture = CarResourcesLoader::GetLogo(car);
}

void DailyRaceController::ShowPlace(const ChallengeRace& race) {
    const CircuitVO& circuit = System<RacingContent>().circuits.Get(race.circuitID);
    Object().Get<CircuitPlate>()->Show(circuit);
    location->SetKey("TestDrive.Place", LocalizationHelpers::Localize("RaceName." + circuit.Detail.Name),
                     circuit.LapNb);
}

void DailyRaceController::ShowButton(const ChallengeRace& race) {
    const RaceTicket ticket = TicketForChallenge(race);
    // The prize waits between the two flags: completed is true and collected still false. Once
    // both are true the button is disabled.
    const bool isWaiting = race.completed && !race.collected;
    const bool mayDrive = HasCorrectCar(race);
    carNotPossessed->SetActive(!mayDrive);
    objective->Object().SetActive(!race.completed);
    SetObjective(*objective, race);
    play->Object().SetActive(!race.collected);
    play->color = mayDrive ? System<Theme>().GetColor("accent") : quietColor;
    playText->SetKey(isWaiting ? "ProgressPopup.COLLECT" : "TestDrive.Drive");
    entryFee->Object().SetActive(!race.completed);
    SetPrice(*entryFee, ticket.fee);
    button->isInteractable = !race.collected;
    // Asked before the car is, so a prize already won can be claimed without owning that car.
    if (isWaiting) {
        button->SetListener(*this, [this] { Forget(ClaimReward()); });
    } else if (mayDrive) {
        // The listener runs long after this call, so it keeps its own copy of the ticket.
        button->SetListener(*this, [ticket] { EventService::Raise(OnRaceWanted{ticket}); });
    } else {
        button->SetListener(*this,
                            [car = race.carRestriction] { System<PopupController>().Open(DailyRacesNoCar{car}); });
    }
}

Task<> DailyRaceController::ShowNextTestDrive() {
    TestDriveMemory& memory = System<UserService>().Part<TestDriveMemory>();
    const User& user = System<UserService>().User;
    light->color = dimmedColor;
    kind->SetKey("TestDrive.Tomorrow");
    if (!memory.NextTestDriveCar) co_return Log::Error("Next test drive car is not set!");
    ShowCar(*memory.NextTestDriveCar);
    // Only the car and the prize of tomorrow are announced, so the flag and the place of today's
    // race have to go.
    Object().Get<CircuitPlate>()->flag->Object().SetActive(false);
    location->Object().SetActive(false);
    // The prize is tomorrow's, so the weekday is too: on a Thursday with an active subscription
    // this is true, on the Friday itself it is false.
    const bool isVip = ActivitiesService::IsTomorrowFriday() && user.IsVipSubscriptionActive();
    const ChallengeRace next = co_await ActivitiesService::FindTestDrive(*memory.NextTestDriveCar);
    // Until the search is done, the prize that SetRace put there stays. The tile may be gone by
    // then.
    if (Exists()) reward->Show(RewardOf(next, isVip));
}

Task<> DailyRaceController::ClaimReward() {
    // Stops a second press while the claim runs. SetRace then sets the button anew, so a prize
    // that is still uncollected can be claimed again.
    button->isInteractable = false;
    co_await ClaimTestDrive();
    if (Exists()) SetRace();
}

} // namespace torvane
