/*
 * Checks on the card's prefab that the unknown end shows only while there is more weather than
 * icons: three entries for two icons switch it on, and two entries on the same card switch it off
 * again.
 */
#include "race/entry/screens/CircuitCard.h"
#include "ui/common/ScreenFixture.h"

namespace torvane {
namespace {

TEST_F(ScreenTest, NobodyKnowsBeforeTheRaceHowItsWeatherEnds) {
    Copy(
        Template("Screen", "<Canvas name='Screen'><Copy name='Circuit' of='Prefabs/RaceEntry/CircuitCard'/></Canvas>"));
    CircuitCard& card = *world.Find<CircuitCard>();
    card.Show({}, {.weatherSequence = {Weather::Sunny, Weather::HeavyRain, Weather::AfterRain}});
    EXPECT_EQ(card.weathers.size(), 2);
    EXPECT_TRUE(card.unknownEnd->IsActive());
    card.Show({}, {.weatherSequence = {Weather::Sunny, Weather::HeavyRain}});
    EXPECT_FALSE(card.unknownEnd->IsActive());
}

} // namespace
} // namespace torvane
