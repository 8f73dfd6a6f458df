/*
 * Shows what a race without a rival is about, and later how it went. On creation it reads the
 * RaceTicket and switches on the part for the event, the one for the challenge, or hides itself
 * when there is neither. ShowResult reads the same ticket after the race, so the ticket must still
 * hold that race; it updates the score or the verdict and hands back text keys for the caller to
 * show.
 */
#include "race/entry/screens/SpecialRaceInfo.h"

#include "core/audio/SoundManager.h"
#include "core/content/RacingContent.h"
#include "engine/scene/ComponentClass.h"
#include "events/looks/ObjectiveText.h"
#include "events/rules/ChallengeRace.h"
#include "events/rules/RacingEventService.h"
#include "garage/cars/CarResourcesLoader.h"
#include "race/model/RaceTicket.h"

namespace torvane {

COMPONENT(SpecialRaceInfo)

void SpecialRaceInfo::Show() {
    const RaceTicket& race = System<RaceTicket>();
    Object().SetActive(race.eventRace || race.challenge);
    event->SetActive(race.eventRace != nullptr);
    challenge->SetActive(race.challenge.has_value());
    if (race.eventRace) ShowEvent(*race.eventRace);
    if (race.challenge) ShowChallenge(*race.challenge);
}

void SpecialRaceInfo::ShowEvent(const RacingEvents::EventRace& race) {
    eventTitle->Show(*race.RacingEvent);
    const int32_t points = showsWholeEvent ? race.RacingEvent->CurrentPoints() : race.Score;
    // A whole event without points yet hides its score, while a single race shows even a 0.
    score->Object().SetActive(points > 0 || !showsWholeEvent);
    score->SetKey("RacingEvent.Points", points, showsWholeEvent ? race.RacingEvent->MaxPoints() : race.MaxScore);
}

void SpecialRaceInfo::ShowChallenge(const ChallengeRace& race) {
    // These four may be left out of a layout and are tested first. The objective isn't tested, so
    // a layout that can show a challenge needs it.
    if (plate) plate->color = race.isFeatured ? featuredColor : normalColor;
    if (carName) carName->SetText(System<RacingContent>().cars.Get(race.carRestriction).DisplayName());
    if (carLogo) carLogo->picture = CarResourcesLoader::GetLogo(race.carRestriction);
    if (carPicture) {
        carPicture->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, race.carRestriction);
    }
    SetObjective(*objective, race);
}

SpecialRaceInfo::Words SpecialRaceInfo::ShowResult(const RaceGains& gains) {
    if (const auto& race = System<RaceTicket>().eventRace) {
        // Points above the maximum are cut: 120 of 100 reads as 100 of 100.
        score->SetKey("RacingEvent.Points", std::min(gains.playerRacePoints, race->MaxScore), race->MaxScore);
        if (System<RacingEventService>().HasPrize(*race->RacingEvent)) {
            System<SoundManager>().PlaySound("PrizeReached", 0.5f);
        }
    }
    if (!System<RaceTicket>().challenge) {
        // Equal points are no improvement. After 40, a 50 gives BetterResult and NextRound, and
        // another 40 gives WorseResult and TryAgain. A first 50 after 0 gives WorseResult but
        // still NextRound.
        const bool isBetter = gains.playerRacePoints > gains.formerScore;
        // The first result is no record, only the one to beat.
        const bool isRecord = isBetter && gains.formerScore > 0;
        return {isRecord ? "RacingEvent.BetterResult" : "RacingEvent.WorseResult",
                isBetter ? "WeeklyEvent.NextRound" : "Generic.TryAgain"};
    }
    // Reached in challenges only, as the branch above returns for the others.
    verdict->icon = gains.isWon ? "check" : "close";
    verdict->color = verdictText->color = gains.isWon ? metColor : failedColor;
    verdictText->SetKey(gains.isWon ? "RaceResult.ObjectiveComplete" : "RaceResult.ObjectiveFailed");
    return gains.isWon ? Words{"RaceResult.Victory", "RacingUI.Rewards"} : Words{"RaceResult.Defeat", "Generic.NEXT"};
}

} // namespace torvane
