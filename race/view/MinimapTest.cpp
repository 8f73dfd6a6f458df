/*
 * Runs the minimap's prefab over the fixture's fourteen cars and reads what its marks say and
 * where they lie. The tests change the race, the ticket or the shown order; the map takes that up
 * in its next frame, which Marker runs before it reads a label.
 */
#include "race/model/RaceTicket.h"
#include "race/view/Minimap.h"
#include "race/view/RaceViewFixture.h"

namespace torvane {
namespace {

class MinimapTest : public RaceViewFixture {
protected:
    MinimapTest() {
        Copy(Template("Screen", "<Canvas name='Canvas'><Copy name='Minimap' of='Prefabs/Race/Minimap'/></Canvas>"));
        m_model.race.state = RacingState::RACE;
    }
    // What a marker says; nothing while it is hidden.
    std::string Marker(size_t index) {
        m_world.Advance(0.02);
        const SceneObject& object = System<Minimap>().pastilles[index]->Object();
        return object.IsActive() ? object.GetBelow<Label>()->text : "";
    }
    // Places after the listed ones are only value-initialised, so a test lists the cars it asks
    // about.
    void Order(std::initializer_list<int> leaders) {
        RaceOrder order{};
        std::ranges::copy(leaders, order.begin());
        m_model.shownOrder = ShownOrder(order);
    }

    RaceTicket& m_ticket = System<RaceTicket>();
};

TEST_F(MinimapTest, MarkersTellThePlacesOfThePlayerAndHisRival) {
    Order({2, 1, 0, 3});
    EXPECT_EQ(Marker(0), "3");
    EXPECT_EQ(Marker(1), "2");
    EXPECT_EQ(Marker(2), "1");
    m_model.race.cars[0].pitstop = true;
    EXPECT_EQ(Marker(0), "P");
    m_model.race.cars[1].retired = true;
    EXPECT_EQ(Marker(1), "R");
    // Car 0 in the pits counts as 0 and the retired car 1 as 100, so mark 1 is stacked below mark
    // 0.
    const auto height = [](size_t marker) { return System<Minimap>().pastilles[marker]->Object().SiblingIndex(); };
    EXPECT_LT(height(1), height(0)) << "it hides nobody who still races";
    m_ticket.mode = RaceMode::RacingEvent;
    EXPECT_EQ(Marker(2), "");
}

TEST_F(MinimapTest, ACarInDangerBlinksAndKeepsItsPlace) {
    System<Minimap>().SetBlinking(0, true);
    int seen = 0;
    // 30 frames of 0.02 seconds span two blinks of 0.3, so the mark shows in about 15 of them. The
    // order changes with each frame, hidden or not, and the last one leaves car 0 second, as the
    // end expects.
    for (int frame = 0; frame < 30; ++frame) {
        frame % 2 == 0 ? Order({0, 1}) : Order({1, 0});
        seen += !Marker(0).empty();
    }
    EXPECT_GT(seen, 8);
    EXPECT_LT(seen, 22);
    System<Minimap>().SetBlinking(0, false);
    EXPECT_EQ(Marker(0), "2");
}

TEST_F(MinimapTest, ADailyRaceShowsTheLeaderAndTheLastWinner) {
    m_ticket.mode = RaceMode::DailyNormal;
    // Place 3 wins, so the marks go to car 7 in first place and car 9 in third.
    m_ticket.challenge = {.winCon = ChallengeWinCon::PLACE_1, .winDetail = 3};
    Order({7, 0, 9, 1});
    EXPECT_EQ(Marker(2), "1");
    EXPECT_EQ(Marker(3), "3");
    Order({0, 7, 1, 9});
    EXPECT_EQ(Marker(2), "");
    EXPECT_EQ(Marker(3), "") << "the player has these places himself";
    m_ticket.challenge = {.winCon = ChallengeWinCon::PLACE_1, .winDetail = 0};
    Order({7, 0, 9, 1});
    EXPECT_EQ(Marker(2), "1");
    EXPECT_EQ(Marker(3), "") << "no place wins it";
}

TEST_F(MinimapTest, MarkersMoveAlongTheCircuitAndThePits) {
    // One frame has to pass first, because the circuit is drawn in it; without points no mark
    // would move.
    Marker(0);
    Minimap& map = System<Minimap>();
    const auto place = [&] { return map.pastilles[0]->Object().Get<Rectangle>()->position; };
    map.UpdateCarPosition(0, 0, 1, false);
    const Vector2 start = place();
    map.UpdateCarPosition(500, 0, 1, false);
    EXPECT_GT(Distance(start, place()), 50);

    // The pits begin where the pit lane's line leaves the road.
    map.UpdateCarPosition(m_model.race.track->PitEntrancePointIndex(), 0, 1, true);
    const Vector2 entrance = place();
    EXPECT_EQ(entrance, map.pitRenderer->points.front() * map.pitRenderer->Object().Get<Rectangle>()->ActualSize());
    // Counted from the entrance, this point lies past the last one drawn.
    map.UpdateCarPosition(500, 0, 1, true);
    EXPECT_EQ(place(), entrance) << "a point outside of the pits moves nothing";
}

} // namespace
} // namespace torvane
