/*
 * Sends weather and race events to a small scene and checks how the road's wetness, the sun and
 * the rain on the lens react. The fixture's constructor builds the scene and begins the practice,
 * so each test starts from there. Tests then let time pass on the world and read the material, the
 * light and the lens directly.
 */
#include "race/view/RaceViewFixture.h"
#include "race/view/WeatherLook.h"

namespace torvane {
namespace {

class WeatherOnScreen : public RaceViewFixture {
protected:
    WeatherOnScreen() {
        Copy(Template("Scene", R"(
            <Object name="Scene">
                <Sky name="Sky" clouds="0.2"/>
                <Light name="Sun" kind="Sun" intensity="100000"/>
                <ModelView name="Terrain"/>
                <RainOnLens name="Lens"/>
                <WeatherLook name="Weather" rain="Lens" heavyRain='{"intensity": 0.8, "speed": 2}'/>
            </Object>)"));
        m_ground = m_world.FindObject("Terrain")->Get<ModelView>();
        // An empty mesh is enough, since Wetness() reads just a number of the first material.
        m_ground->SetModel(Model::FromMesh(Mesh(), std::make_shared<Material>(Shader::Road, "Road")));
        Tell(OnFreePracticeStateBegin{});
    }
    void Change(Weather from, Weather to) { Tell(OnWeatherSwitched{static_cast<int>(from), static_cast<int>(to)}); }
    float Wetness() const { return m_ground->Materials()[0]->Number("_Wetness"); }
    float Sun() const { return m_world.FindObject("Sun")->Get<Light>()->intensity; }

    ModelView* m_ground = nullptr;
};

TEST_F(WeatherOnScreen, ComesSlowlyAndGoesAgain) {
    const RainOnLens& lens = *m_world.FindObject("Lens")->Get<RainOnLens>();
    EXPECT_EQ(Sun(), 100000);
    EXPECT_FALSE(lens.IsEnabled());
    Change(Weather::Sunny, Weather::HeavyRain);
    // A change is about half done after 7.5 seconds and must be complete after 11.
    m_world.AdvanceFor(7.5);
    EXPECT_NEAR(Wetness(), 0.5, 0.05);
    m_world.AdvanceFor(3.5);
    EXPECT_EQ(Wetness(), 1);
    EXPECT_LT(Sun(), 20000);
    EXPECT_TRUE(lens.IsEnabled());
    EXPECT_EQ(lens.intensity, 0.8f);
    EXPECT_EQ(lens.speed, 2);
    Tell(OnTopView{true});
    EXPECT_FALSE(lens.IsEnabled());
    Tell(OnTopView{false});
    EXPECT_TRUE(lens.IsEnabled());
    Tell(OnQualificationFinished{});
    EXPECT_FALSE(lens.IsEnabled()) << "the garage has a roof";
    // Change() only sends the event, so the race's own weather is set by hand before the grid
    // forms.
    m_model.race.weather.current = Weather::HeavyRain;
    Tell(OnStartGrid{});
    EXPECT_TRUE(lens.IsEnabled());
    Change(Weather::HeavyRain, Weather::Sunny);
    m_world.AdvanceFor(11);
    EXPECT_EQ(Sun(), 100000);
    EXPECT_EQ(Wetness(), 0);
    EXPECT_FALSE(lens.IsEnabled());
}

TEST_F(WeatherOnScreen, TheSunNeverGlaresOnAWetRoad) {
    using enum Weather;
    // Each pair begins with the weather that the one before ended with, so the changes form one
    // chain.
    for (const auto& [from, to] : {std::pair(Sunny, LittleRain),
                                   {LittleRain, Sunny},
                                   {Sunny, HeavyRain},
                                   {HeavyRain, AfterRain},
                                   {AfterRain, HeavyRain}}) {
        Change(from, to);
        // 22 steps of half a second make 11 seconds, long enough for a whole change.
        for (int step = 0; step < 22; ++step) {
            m_world.AdvanceFor(0.5);
            EXPECT_TRUE(Sun() < 25000 || Wetness() < 0.55f)
                << static_cast<int>(to) << ": " << Sun() << ", " << Wetness();
        }
    }
}

TEST_F(WeatherOnScreen, TheNewestChangeWins) {
    Change(Weather::Sunny, Weather::AfterRain);
    m_world.AdvanceFor(2);
    // This comes 2 seconds into the first change; 11 seconds later the road must be as wet as
    // heavy rain alone makes it.
    Change(Weather::AfterRain, Weather::HeavyRain);
    m_world.AdvanceFor(11);
    EXPECT_EQ(Wetness(), 1);
}

} // namespace
} // namespace torvane
