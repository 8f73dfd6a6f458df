#pragma once

namespace torvane {

// The tips of the races between the tutorial and the first racing crew. Each comes in two races at most; the device
// remembers how often it has.
namespace PostTutorialManager {

// Their names are those of the stored settings.
enum class PostTutoStep {
    FAST_TRACK,
    ZOOM,
    SECOND_DRIVER,
    FAST_TRACK_HOLD,
    LAST_LAP,
    FUEL,
    RELIABILITY0,
    RELIABILITY1,
    TIRE,
    WEATHER
};
// Stored as numbers. In the two in the middle the race that showed the tip is still on.
enum class PostTutoState { NEVER_SEEN, FIRST_TIME, SEEN_ONCE, SECOND_TIME, DONE };

// No more tips: a racing crew, which knows better, has its building or is about to, or the player has learnt them all.
bool IsDone();
void SetDone();

PostTutoState GetState(PostTutoStep step);
void SetStep(PostTutoStep step, PostTutoState state);
// The tip was shown in this race, and the player hasn't followed it yet.
bool IsOpen(PostTutoStep step);

// Whether the tip may come now. That about the weather belongs to a message, and comes whenever that does.
bool MayShow(PostTutoStep step);
void HearShown(PostTutoStep step);
void HearRaceCompleted();

} // namespace PostTutorialManager

} // namespace torvane
