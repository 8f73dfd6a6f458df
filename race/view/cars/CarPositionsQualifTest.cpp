/*
 * Plays the garage show of the player's two cars in a whole race view: the end of the
 * qualification starts it, and the end of the matchmaking sends the cars off. The tests step the
 * world's clock and read the camera and the cars' places from the copied template.
 */
#include "race/view/RaceViewFixture.h"
#include "race/view/cars/CarPositionsQualif.h"

namespace torvane {
namespace {

struct Arrivals : Tracked {
    void Hear(const OnAllCarsArrived&) { ++count; }
    int count = 0;
};

TEST_F(RaceViewFixture, WhoeverTakesHisTimeSeesHisCarsFromTheFront) {
    const auto& show = *Copy(*System<Resources>().Load<Template>("Prefabs/Race/GarageShow")).Get<CarPositionsQualif>();
    Tell(OnQualificationFinished{});
    // Looks 26 times, from 0 to 125 s, before each advance. The sign of the angle may differ, so
    // only its size counts: 178 to 258 degrees.
    for (int second = 0; second < 130; second += 5) {
        EXPECT_NEAR(std::abs(show.cam->horizontal), 218, 40) << second << " s";
        m_world.AdvanceFor(5);
    }
}

TEST_F(RaceViewFixture, BothCarsLeaveTheirBoxOneBehindTheOther) {
    m_model.Participants[0].LiveryItemID = 101404;
    const auto& show = *Copy(*System<Resources>().Load<Template>("Prefabs/Race/GarageShow")).Get<CarPositionsQualif>();
    Arrivals arrivals;
    System<EventService>().AddListener(arrivals, &Arrivals::Hear);
    // Reads the place anew at each call, so that it follows the car.
    const auto place = [&](size_t car) { return show.playerCars[car]->Object().WorldPose().position; };
    Tell(OnQualificationFinished{});
    for (const auto& car : show.playerCars) EXPECT_EQ(car->CurrentLivery(), 101404);
    const std::array start{place(0), place(1)};

    Tell(OnMatchmakingFinished{});
    float headStart = 0;
    float nearest = 100;
    float time = 0;
    // Ends at 8 s even if nobody arrives, and then the check of the time fails.
    for (; arrivals.count == 0 && time < 8; time += 0.02f) {
        m_world.Advance(0.02);
        nearest = std::min(nearest, Length(place(0) - place(1)));
        // Grows until the second car has moved by a centimetre, and so keeps how far the first had
        // gone by then.
        if (Length(place(1) - start[1]) < 0.01f) headStart = Length(place(0) - start[0]);
    }
    EXPECT_LT(time, 6) << "the race begins without them";
    EXPECT_GT(headStart, 0);
    EXPECT_GT(nearest, 5);
    // Gives both time to brake before their distance is measured, and would show a second arrival
    // event.
    m_world.AdvanceFor(5);
    EXPECT_GT(Length(place(0) - place(1)), 7) << "they stop behind each other";
    EXPECT_EQ(arrivals.count, 1);
}

} // namespace
} // namespace torvane
