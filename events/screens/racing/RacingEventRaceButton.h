#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Icon.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "events/rules/RacingEvent.h"

namespace torvane {

// One race of an event: where it is, what the player has reached there, and what another try costs. A tap begins it.
class RacingEventRaceButton : public Component {
public:
    using RacingEvent = RacingEvents::RacingEvent;
    using EventRace = RacingEvents::EventRace;

    // `isNext`: the one that he should drive now.
    void SetRace(std::shared_ptr<const RacingEvent> event, const EventRace& race, bool isNext);
    void LaunchRace();

    void OnCreated() override;

    Ref<Label> raceNumber;
    Ref<Label> points;
    Ref<Image> price;
    Ref<Label> priceText;
    Ref<SceneObject> lock;
    Ref<Icon> lockIcon;
    Ref<Label> lockText;
    Color enabledColor;
    Color disabledColor;
    Color nextColor;
    Color quietColor;
    MEMBERS(raceNumber, points, price, priceText, lock, lockIcon, lockText, enabledColor, disabledColor, nextColor,
            quietColor)

private:
    Button& Tap() const { return *Object().Get<Button>(); }
    void ShowScore(const EventRace& race);
    void ShowPrice(const EventRace& race, bool isNext);
    void ShowLock(const EventRace& race);
    // Staff's shortcut.
    void SkipRaceForEvent() const;

    std::shared_ptr<const RacingEvent> m_event;
    const EventRace* m_race = nullptr;
};

} // namespace torvane
