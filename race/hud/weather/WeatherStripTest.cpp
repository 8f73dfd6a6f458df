/*
 * Takes the strip from its prefab through one change of weather on a circuit by night, from sun to
 * heavy rain. The fixture sets the model directly, and the strip finds the weather there by itself
 * on the next frame.
 */
#include "race/hud/weather/WeatherStrip.h"
#include "race/model/RaceFixture.h"
#include "race/model/RaceTicket.h"

#include <gtest/gtest.h>

namespace torvane {
namespace {

class WeatherStripTest : public testing::Test, protected RaceFixture {
protected:
    static constexpr int kByNight = 19;

    WeatherStripTest() {
        m_world.screen.Resize({1126, 2436});
        Copy(Template("Bus", "<EventService name='Bus'/>"));
        // An event tells the weather to everybody.
        System<RaceTicket>().mode = RaceMode::RacingEvent;
        Copy(
            Template("Screen", "<Canvas name='Screen'><Copy name='Weather' of='Prefabs/UI/Racing/Weather'/></Canvas>"));
        m_model.CircuitId = kByNight;
        m_model.race.weather = {.weatherSequence = {Weather::Sunny, Weather::HeavyRain}, .lapChangeNb = {1}};
        m_world.Advance(0.02);
    }
    const WeatherStrip& Strip() const { return *m_world.Find<WeatherStrip>(); }
    // Without the alpha, as blinking changes that and not which icon is lit.
    bool IsLit(size_t icon) const { return Strip().icons[icon]->color.WithAlpha(1) != Strip().greyColor; }
    // Of the alpha that the icon has within that time.
    float FadesTo(size_t icon, double seconds) {
        float least = 1;
        for (double time = 0; time < seconds; time += 0.02) {
            m_world.Advance(0.02);
            least = std::min(least, Strip().icons[icon]->color.a);
        }
        return least;
    }
};

TEST_F(WeatherStripTest, TheOldWeatherBlinksUntilTheFlashAndThenTheNewOne) {
    EXPECT_TRUE(IsLit(0));
    EXPECT_EQ(Strip().icons[0]->icon, "weather-night");
    m_model.race.weather.currentIndex = 1;
    EventService::Raise(OnWeatherRefresh{});
    EXPECT_LT(FadesTo(0, 1), 0.2f);
    EXPECT_TRUE(IsLit(0));
    EXPECT_FALSE(IsLit(1));
    // 5.4 seconds after the refresh: the blinking ends at about 5.2, and the flash is full at
    // about 5.7. One second later the light has moved and the flash has faded, so the new icon is
    // blinking.
    m_world.AdvanceFor(4.4);
    EXPECT_TRUE(Strip().flash->Object().IsActive());
    m_world.AdvanceFor(1);
    EXPECT_FALSE(IsLit(0));
    EXPECT_TRUE(IsLit(1));
    EXPECT_LT(FadesTo(1, 1), 0.2f);
    m_world.AdvanceFor(6);
    EXPECT_EQ(Strip().icons[1]->color.a, 1);
    EXPECT_FALSE(Strip().flash->Object().IsActive());
}

} // namespace
} // namespace torvane
