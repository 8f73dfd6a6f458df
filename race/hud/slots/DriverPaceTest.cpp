#include "race/hud/slots/DriverPace.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

using enum DriverState;
using testing::ElementsAre;

class Pace : public testing::Test {
protected:
    enum Place { Road, Boost, Lane };
    void Drive(float seconds, Place place = Road) {
        for (float time = 0; time < seconds; time += 0.1f) {
            if (const auto order = m_pace.Update(place == Lane, place == Boost, 0.1f)) m_orders.push_back(*order);
        }
    }

    DriverPace m_pace;
    std::vector<DriverState> m_orders;
};

TEST_F(Pace, OnlyTheLastChoiceOfHalfASecondIsOrdered) {
    for (const DriverState mode : {ONE, TWO, MINUSONE}) m_pace.Choose(mode);
    Drive(2);
    EXPECT_THAT(m_orders, ElementsAre(MINUSONE));
}

TEST_F(Pace, ABoostGivesBackThePaceFromBefore) {
    m_pace.Choose(ONE);
    Drive(1);
    Drive(1, Boost);
    EXPECT_EQ(m_pace.Shown(), TWO);
    m_pace.Choose(MINUSTWO);
    // Prolonged by another push, it forgets nothing.
    Drive(1, Boost);
    Drive(1);
    EXPECT_EQ(m_pace.Shown(), ONE) << "a choice during the boost is dropped";
    EXPECT_THAT(m_orders, ElementsAre(ONE, TWO, ONE));
}

TEST_F(Pace, LeavingThePitsHeGoesOnAsThePlayerWants) {
    m_pace.Choose(TWO);
    // Chosen too late to be ordered, it must not speed him up in the lane. A boost may end there.
    Drive(0.2f, Boost);
    Drive(3, Lane);
    EXPECT_TRUE(m_pace.IsLocked());
    EXPECT_EQ(m_pace.Shown(), MINUSTWO);
    EXPECT_THAT(m_orders, ElementsAre());
    Drive(0.1f);
    EXPECT_THAT(m_orders, ElementsAre(TWO)) << "at once";
    // What a lesson chose for him doesn't outlast the next stop.
    m_pace.Choose(MINUSTWO, false);
    Drive(1);
    Drive(3, Lane);
    Drive(0.1f);
    EXPECT_EQ(m_orders.back(), TWO);
}

} // namespace
} // namespace torvane
