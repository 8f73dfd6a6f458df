#pragma once
#include <concepts>
#include <functional>

namespace torvane {

// What a routine or task waits for, asked once in each of the given moments of the frame:
//
//     co_await NextFrame();
//     co_await Seconds(0.5);
//     co_await Until([&] { return curtain->CurtainIsClosed(); });
struct Wait {
    enum class Moment { Frame, FixedStep, FrameEnd };

    Moment moment = Moment::Frame;
    // Asked after at least one suspension; none means that the first moment will do.
    std::function<bool()> isOver;
    // Whether what is over already needs no suspension at all.
    bool mayBeOver = false;
};

Wait NextFrame();
Wait FixedStep();
Wait FrameEnd();
// Of the game's time, and of real time.
Wait Seconds(double seconds);
Wait UnscaledSeconds(double seconds);
Wait Until(std::function<bool()> isOver);

template <class T>
concept Finishing = requires(const T& operation) {
    { operation.IsDone() } -> std::convertible_to<bool>;
};

} // namespace torvane
