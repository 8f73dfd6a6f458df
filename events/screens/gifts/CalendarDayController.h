#pragma once
#include "backend/client/content/CalendarContent.h"
#include "cards/screens/GiftTile.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"

namespace torvane {

// One day of the calendar's week, with its gifts.
class CalendarDayController : public Component {
public:
    enum class State { Locked, Available, Collected };

    // `number` counts from 1. Throws for a day that it has no places for, or a gift that nobody knows.
    void Fill(const CalendarDay& day, int32_t number);
    void SetState(State state);

    Ref<Label> dayLabel;
    Ref<Button> button;
    Ref<SceneObject> checkmark;
    // Of the day itself; it breathes by itself.
    std::vector<Ref<SceneObject>> highlight;
    // Beside each other.
    std::vector<Ref<GiftTile>> rewardViews;
    // Where they stand, and how much higher they begin above the button.
    Ref<Rectangle> gifts;
    float roomForButton = 0;
    MEMBERS(dayLabel, button, checkmark, highlight, rewardViews, gifts, roomForButton)

private:
    bool m_hasRoom = false;
};

} // namespace torvane
