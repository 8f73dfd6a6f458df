/*
 * Plays ten seconds of unchanging gauges at a time and compares the letters of what was said. The
 * fixture keeps one GaugeNotifications for a whole test, so each Hear goes on from the state that
 * the last one left.
 */
#include "race/hud/slots/GaugeNotifications.h"

#include <gtest/gtest.h>
#include <string>

namespace torvane {
namespace {

class Gauge : public testing::Test {
protected:
    // What the crew says within ten seconds: one letter for each message, a small one for good news.
    std::string Hear(const GaugeNotifications::Gauges& gauges) {
        std::string said;
        for (int step = 0; step < 100; ++step) {
            const auto messages = m_crew.Update(gauges, 0.1f);
            if (messages.engine) said += 'E';
            if (messages.engineIsWell) said += 'e';
            if (messages.tire) said += 'T';
            if (messages.fuel) said += 'F';
        }
        return said;
    }
    GaugeNotifications m_crew{{}};
};

TEST_F(Gauge, IsTalkedAboutOnceWhileItIsLow) {
    EXPECT_EQ(Hear({}), "");
    // Fuel at exactly 0.4 is low already, as its limit is included; that of the tyres isn't.
    EXPECT_EQ(Hear({.tire = 0.2f, .fuel = 0.4f}), "TF");
    EXPECT_EQ(Hear({.tire = 0.1f, .fuel = 0.3f}), "");
    m_crew.HearPitStop();
    // Full gauges clear the mark that HearPitStop sets; without this step the worn tyres below
    // would go unmentioned.
    EXPECT_EQ(Hear({}), "");
    EXPECT_EQ(Hear({.tire = 0.2f}), "T") << "new tyres wear out too";
}

TEST_F(Gauge, NeedsNoWordWhenAStopIsPlannedOrTooLate) {
    EXPECT_EQ(Hear({.tire = 0.2f, .fuel = 0.2f, .isStopPlanned = true}), "");
    EXPECT_EQ(Hear({.tire = 0.2f, .fuel = 0.2f, .isLastLap = true}), "");
    EXPECT_EQ(Hear({.tire = 0.2f, .fuel = 0.2f, .doTiresLast = true}), "F");
    EXPECT_EQ(Hear({.engine = 0.1f, .isLastMeters = true}), "");
    // Two of the three seconds pass, so a countdown is running when the stop is ordered.
    for (int step = 0; step < 20; ++step) m_crew.Update({.tire = 0.2f}, 0.1f);
    EXPECT_EQ(Hear({.tire = 0.2f, .isStopPlanned = true}), "") << "ordered while they hesitated";
}

TEST_F(Gauge, OnlyAnEngineInterruptsWhatHeListensTo) {
    // Tyres and fuel are held at their full three seconds here. In the next call the fuel's run
    // out, and full tyres drop theirs.
    EXPECT_EQ(Hear({.tire = 0.2f, .fuel = 0.2f, .engine = 0.2f, .isListening = true}), "E");
    EXPECT_EQ(Hear({.fuel = 0.2f, .engine = 0.2f}), "F") << "the tyres are new by now";
}

TEST_F(Gauge, TheEngineIsWorthAWordOnItsWayDownAndUp) {
    EXPECT_EQ(Hear({.engine = 0.3f}), "E");
    EXPECT_EQ(Hear({.engine = 0.5f, .isEngineRecovering = true}), "E");
    EXPECT_EQ(Hear({.engine = 0.7f, .isEngineRecovering = true}), "e");
    // The good news has reset the engine, and 0.5 is worth a word only after it was low.
    EXPECT_EQ(Hear({.engine = 0.5f}), "");
    EXPECT_EQ(Hear({.engine = 0.3f}), "E");
}

} // namespace
} // namespace torvane
