/*
 * Lets two threads write to one capture at once and checks by the count, 2 * 100000, that no line
 * is lost.
 */
#include "engine/base/Log.h"

#include <gtest/gtest.h>
#include <thread>

namespace torvane {
namespace {

// Sounds are decoded beside the game.
TEST(Log, KeepsWhatAllThreadsTell) {
    constexpr size_t kLines = 100000;
    const LogCapture log;
    const auto tell = [] {
        for (size_t i = 0; i < kLines; ++i) Log::Warning("A sound can't be played");
    };
    std::thread other(tell);
    tell();
    other.join();
    EXPECT_EQ(log.Texts().size(), 2 * kLines);
}

} // namespace
} // namespace torvane
