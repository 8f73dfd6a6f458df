/*
 * Checks the timer's formats, its end and its restart on a label in a test scene. The tests share
 * a fixture that puts the timer on the label itself and makes end dates relative to the current
 * time.
 */
#include "player/time/TimeService.h"
#include "ui/common/ScreenFixture.h"
#include "ui/common/TimerRefresher.h"
#include "ui/common/widgets/DetailedTimerRefresher.h"

namespace torvane {
namespace {

class Countdown : public ScreenTest {
protected:
    // The layout names no textContainer, so OnCreated has to find the label on the same object.
    // The label's colour is what the clock's picture is expected to take.
    TimerRefresher& ShowTimer(const std::string& attributes) {
        Show("<Label name='Time' size='600 60' color='#FF8000'><TimerRefresher " + attributes + "/></Label>");
        return The<TimerRefresher>("Time");
    }
    DateTime In(std::chrono::seconds time) { return Now() + time; }
};

TEST_F(Countdown, WritesTheTimeThatIsLeft) {
    using namespace std::chrono_literals;
    // `words` comes last, so that cases with the plain "{0}" can leave it out.
    struct Case {
        std::string mode;
        std::chrono::seconds left;
        std::string expected;
        std::string words = "{0}";
    };
    // One second short of 24 h must read "23h 59m", which shows that the seconds are cut and the
    // days vanish below one. 27 h in the Detailed mode must read 03, without its day.
    for (const auto& [mode, left, expected, words] :
         std::vector<Case>{{"FullString", 24h, "1d 00h 00m"},
                           {"FullString", 24h - 1s, "23h 59m"},
                           {"Timer", 26h + 3min + 4s, "1d 02h 03m 04s"},
                           {"Timer", 5h + 7min + 4s, "05h 07m 04s"},
                           {"Detailed", 27h + 5min, "03:05", "{0}:{1}"},
                           {"OnlyTime", 3min + 9s, "<sprite name=CHRONO color=#FF8000> 03m 09s"},
                           {"OnlyTime", 7h, "<sprite name=CHRONO color=#FF8000> In 07h 00m", "In {0}"}}) {
        TimerRefresher& timer = ShowTimer("formatMode='" + mode + "' stringFormatText='" + words + "'");
        timer.SetEndDate(In(left));
        // Read before the world moves on, since SetEndDate draws at once; otherwise the seconds
        // could differ.
        std::string text = The<Label>("Time").text;
        for (const std::string_view tag : {"<mspace=0.45em>", "</mspace>"}) {
            // The tags of fixed width are taken out, so that the expected texts stay readable.
            for (size_t at = text.find(tag); at != text.npos; at = text.find(tag)) text.erase(at, tag.size());
        }
        EXPECT_EQ(text, expected) << mode;
        // The next case makes another label called "Time", so this one has to be gone before it is
        // looked up.
        DestroyNow(*timer.Object().Parent());
        world.Advance(kFrame);
    }
}

TEST_F(Countdown, CallsOnceWhenTheTimeIsUp) {
    TimerRefresher& timer = ShowTimer("formatMode='Timer'");
    int calls = 0;
    timer.Callback = [&] { ++calls; };
    timer.SetEndDate(In(std::chrono::seconds{3}));
    const std::string before = The<Label>("Time").text;
    world.AdvanceFor(2);
    EXPECT_NE(The<Label>("Time").text, before);
    EXPECT_EQ(calls, 0);
    // Seven seconds have passed for a timer of three; a callback that ran at each refresh would be
    // counted more than once.
    world.AdvanceFor(5);
    EXPECT_EQ(calls, 1);

    // The end has cancelled the repeated calls, so this also checks that SetEndDate starts them
    // anew.
    timer.SetEndDate(In(std::chrono::seconds{9}));
    const std::string again = The<Label>("Time").text;
    world.AdvanceFor(2);
    EXPECT_NE(The<Label>("Time").text, again) << "it counts on to the next end";
}

TEST_F(Countdown, TellsHowLongItTakesInAll) {
    using namespace std::chrono_literals;
    Show("<Copy name='Time' of='Prefabs/UI/DetailedTimer'/>");
    // The time left and the whole duration appear side by side, each with its two largest units:
    // 26 h become "1d 02h".
    The<DetailedTimerRefresher>("Time").SetDetails(In(3h + 5min), 26h);
    EXPECT_EQ(The<Label>("Time").text, "03h 05m / 1d 02h");
}

} // namespace
} // namespace torvane
