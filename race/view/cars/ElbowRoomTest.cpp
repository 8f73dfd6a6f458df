/*
 * Moves two cars in small steps and checks how far ElbowRoom shifts them on the screen: while one
 * passes, when one stands, after they have crossed, and when they just follow each other.
 */
#include "race/view/cars/ElbowRoom.h"

#include <gtest/gtest.h>

namespace torvane {
namespace {

constexpr float kStep = 0.02f;

// Two cars on the same line, the second one behind.
class CarsOnOneLine : public testing::Test {
protected:
    void Drive(float speed, float secondSpeed, float seconds) {
        for (float time = 0; time < seconds; time += kStep) {
            m_cars[0].place.y += speed * kStep;
            m_cars[1].place.y += secondSpeed * kStep;
            m_room.Update(m_cars, kStep);
            const float along = std::abs(m_cars[0].place.y - m_cars[1].place.y);
            // Only counts while they overlap; it stays at 10 if they never meet.
            if (along < 6) m_leastAside = std::min(m_leastAside, std::abs(m_room.Of(0) - m_room.Of(1)));
        }
    }

    ElbowRoom m_room;
    std::array<ElbowRoom::Car, 2> m_cars{{{{0.2f, 30}, {0, 1}}, {{0, 0}, {0, 1}}}};
    float m_leastAside = 10;
};

TEST_F(CarsOnOneLine, PassBesideEachOther) {
    // The second car gains 20 m/s, so it is level after 1.5 s and 30 m ahead at the end.
    Drive(40, 60, 3);
    EXPECT_GT(m_leastAside, 2.2f);
    EXPECT_LT(m_leastAside, 10) << "they have met";
    EXPECT_NEAR(m_room.Of(0), 0, 0.01) << "and went back";
    EXPECT_NEAR(m_room.Of(1), 0, 0.01);
}

TEST_F(CarsOnOneLine, WhoStandsIsPassed) {
    // Level at the end. Room is shared by speed, so the standing car gives none.
    Drive(0, 15, 2);
    EXPECT_GT(std::abs(m_room.Of(1)), 2);
    EXPECT_EQ(m_room.Of(0), 0);
}

TEST_F(CarsOnOneLine, StayApartOnceOneHasCrossedTheOther) {
    Drive(40, 60, 1.5f);
    float& aside = m_cars[1].place.x;
    // One step of time for each 0.1 m to the side, at the same speed, so that they stay level
    // while one crosses the other.
    for (; aside < 4.5f; aside += 0.1f) Drive(50, 50, kStep);
    Drive(50, 50, 1);
    EXPECT_GT(std::abs(aside + m_room.Of(1) - m_cars[0].place.x - m_room.Of(0)), 2.2f);
}

TEST_F(CarsOnOneLine, FollowEachOtherAtADistance) {
    // They are 10 m apart, beyond the 9 m at which making room begins.
    m_cars[1].place.y = 20;
    Drive(50, 50, 2);
    EXPECT_EQ(m_room.Of(0), 0);
    EXPECT_EQ(m_room.Of(1), 0);
}

} // namespace
} // namespace torvane
