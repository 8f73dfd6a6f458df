/*
 * Runs the ranking widget against a backend whose answers are prepared beforehand. A test first
 * lays down a board with Answer, then shows the prefab with PlainEntry as its row, lets the
 * world's time pass so that the answer can arrive, and reads the rows back through Shown.
 */
#include "engine/scene/ComponentClass.h"
#include "events/screens/racing/ALeaderboardEntryUI.h"
#include "events/screens/racing/LeaderboardWidget.h"
#include "ui/common/ScreenFixture.h"

namespace torvane {

// The plainest row that a board can have.
class PlainEntry : public ALeaderboardEntryUI {
public:
    void SetEntryData(const RankEntry& entry) override { Object().Get<Label>()->SetText(std::to_string(entry.rank)); }
};
COMPONENT(PlainEntry, "Label")

namespace {

class Board : public ScreenTest {
protected:
    Board() {
        // The tests name this template in Rows.tile, so it has to be among the resources before
        // Show builds the prefab.
        System<Resources>().Put<Template>(
            "Plain",
            std::make_shared<const Template>("Plain.xml", "<Rectangle name='Plain'><PlainEntry/></Rectangle>"));
    }

    void Answer(int32_t teams, int32_t playersRank) {
        std::vector<RankEntry> board;
        for (int32_t rank = 1; rank <= teams; ++rank) {
            // The player has id 7, and the others have 100 plus their rank, so no two ids clash.
            // Answer(100, 60) gives him rank 60; a rank of 0 is never reached, which leaves him
            // off the board.
            board.push_back({.playerId = rank == playersRank ? 7 : 100 + rank, .rank = rank});
        }
        backend->answers["GetBoard"] = ToJson(board).Write();
    }
    // From the top of the screen.
    std::vector<std::string> Shown() {
        std::vector<PlainEntry*> rows = world.FindAll<PlainEntry>();
        // Sorted by rank, so the tests don't depend on the order in which the world finds the
        // rows.
        std::ranges::sort(rows, {}, [](const PlainEntry* row) { return row->Data().rank; });
        std::vector<std::string> texts;
        for (const PlainEntry* row : rows) texts.push_back(row->Object().Get<Label>()->text);
        return texts;
    }
};

TEST_F(Board, ShowsAnyBoardWithThePlayerInItsMiddle) {
    Answer(100, 60);
    Show("<Copy name='Board' of='Prefabs/Events/Ranking' Rows.tile='Plain' LeaderboardCode='event.1'/>");
    auto& widget = The<LeaderboardWidget>("Board");
    EXPECT_EQ(widget.mask->alpha, 0) << "nobody sees it move";
    world.AdvanceFor(0.5);
    EXPECT_EQ(widget.mask->alpha, 1);
    const std::vector<std::string> rows = Shown();
    EXPECT_LT(rows.size(), 15u) << "only those in view are there";
    const float middle = Place("Scroll").Center().y;
    EXPECT_NEAR(widget.playerPlace->ScreenRect().Center().y, middle, 2);
    EXPECT_THAT(rows, testing::Contains("60"));

    Answer(100, 0);
    widget.SetBoard("event.2");
    world.AdvanceFor(0.5);
    EXPECT_EQ(Shown().front(), "1") << "he isn't on that one";
    backend->failures = 1;
    widget.SetBoard("event.3");
    world.AdvanceFor(0.5);
    EXPECT_FALSE(widget.IsLoading());
    EXPECT_TRUE(widget.problem->IsActive());
}

TEST_F(Board, OnlyTheLatestQuestionCounts) {
    Answer(3, 0);
    backend->delay = 2;
    Show("<Copy name='Board' of='Prefabs/Events/Ranking' Rows.tile='Plain' LeaderboardCode='event.1'/>");
    // The first question is due after 2 seconds and the second after 0.5, so the answers arrive in
    // reverse order. After 1 second the second one stands; after 3 the first has had its time too,
    // and must not have replaced it.
    backend->delay = 0.5;
    The<LeaderboardWidget>("Board").SetBoard("event.2");
    world.AdvanceFor(1);
    EXPECT_EQ(Shown().size(), 3u);
    Answer(5, 0);
    world.AdvanceFor(2);
    EXPECT_EQ(Shown().size(), 3u);
}

} // namespace
} // namespace torvane
