#pragma once
#include "backend/client/records/ChallengeRaceStruct.h"
#include "engine/ui/Icon.h"
#include "events/looks/EventTitle.h"
#include "race/entry/rules/RaceSettlement.h"

namespace torvane {

// What the player's race is about when it has no rival: an event and his points there, or a challenge with its car and
// its objective. It hides in ranked races. Layouts leave out what they have no room for.
class SpecialRaceInfo : public Component {
public:
    void OnCreated() override { Show(); }
    // Once the race is over. The keys of the texts that say how it went and what comes next.
    struct Words {
        const char* outcome;
        const char* next;
    };
    Words ShowResult(const RaceGains& gains);

    Ref<SceneObject> event;
    Ref<EventTitle> eventTitle;
    Ref<Label> score;
    // The points are those of the whole event, not of this race.
    bool showsWholeEvent = false;
    Ref<SceneObject> challenge;
    // Behind the objective, in one colour for the day's featured race and in another for the rest.
    Ref<Image> plate;
    Color featuredColor;
    Color normalColor;
    Ref<Label> carName;
    Ref<Image> carLogo;
    Ref<Image> carPicture;
    Ref<Label> objective;
    // Of the objective, after the race.
    Ref<Icon> verdict;
    Ref<Label> verdictText;
    Color metColor;
    Color failedColor;
    MEMBERS(event, eventTitle, score, showsWholeEvent, challenge, plate, featuredColor, normalColor, carName, carLogo,
            carPicture, objective, verdict, verdictText, metColor, failedColor)

private:
    void Show();
    void ShowEvent(const RacingEvents::EventRace& race);
    void ShowChallenge(const ChallengeRaceStruct& race);
};

} // namespace torvane
