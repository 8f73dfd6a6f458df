/*
 * Tests the strip of banners with three fakes whose news can be switched on and off. The fixture
 * builds the strip with all three silent; the tests then switch news on, let the world's time run
 * and look at which banner stands in the middle.
 */
#include "engine/scene/ComponentClass.h"
#include "engine/ui/InterfaceFixture.h"
#include "ui/shell/BannersController.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class TestBanner : public Banner {
public:
    bool IsAvailable() const override { return hasNews; }
    void InitDisplayAndListeners() override {
        // Added anew whenever the display is set up; the first test relies on this to notice
        // listeners that pile up.
        button->AddListener(*this, [this] { ++taps; });
    }
    bool hasNews = true;
    int taps = 0;
    DERIVED_MEMBERS(Banner, hasNews)
};
COMPONENT(TestBanner)

class Strip : public InterfaceFixture {
protected:
    Strip() {
        // A fixed seed makes the random starting banner the same in each run.
        world.random = Random(2);
        Show(R"(<Copy name="Strip" of="Prefabs/HQ/Banners" position="0 300">
                    <Copy name="First" of="Prefabs/HQ/Banner"><TestBanner hasNews="false"/></Copy>
                    <Copy name="Second" of="Prefabs/HQ/Banner"><TestBanner hasNews="false"/></Copy>
                    <Copy name="Third" of="Prefabs/HQ/Banner"><TestBanner hasNews="false"/></Copy>
                </Copy>)");
        strip = Named("Strip");
    }
    TestBanner& Get(const char* name) { return *strip->Child(name)->Get<TestBanner>(); }
    // In full view, where it can be tapped.
    std::vector<std::string> Shown() {
        std::vector<std::string> shown;
        for (const SceneObject* child : strip->Children()) {
            const auto* banner = child->Get<TestBanner>();
            if (!banner || !child->IsActive()) continue;
            // A banner in mid-slide is active too, but off centre, so it doesn't count as shown.
            if (std::abs(Place(child->Name()).Center().x - Place("Strip").Center().x) < 1) {
                shown.push_back(child->Name());
            }
        }
        return shown;
    }
    // A full change takes 0.7 seconds out, 0.15 of gap and 0.7 in, 1.55 in all. The 1.7 leaves a
    // little room, so the new banner has arrived.
    void PlayATurn() { world.AdvanceFor(BannersController::BannerShowDuration + 1.7, kFrame); }

    Ref<SceneObject> strip;
};

TEST_F(Strip, ShowsNothingUntilThereIsNews) {
    EXPECT_THAT(Shown(), IsEmpty());
    Get("Second").hasNews = true;
    PlayATurn();
    EXPECT_THAT(Shown(), ElementsAre("Second"));
    Tap("Strip");
    PlayATurn();
    EXPECT_THAT(Shown(), ElementsAre("Second")) << "it stays as long as it is alone";
    Tap("Strip");
    // Had the second drawing left a second listener behind, the second tap would count twice and
    // the sum would be 3.
    EXPECT_EQ(Get("Second").taps, 2) << "a tap counts once, however often the banner was drawn";
    Get("Second").hasNews = false;
    // Just longer than the quarter second between two looks at whether the banner is still
    // available, and far shorter than a turn.
    world.AdvanceFor(0.3, kFrame);
    EXPECT_THAT(Shown(), IsEmpty()) << "he has just bought it";
}

TEST_F(Strip, LetsItsBannersTakeTurns) {
    // The second banner stays silent and must be skipped, so the two others alternate: turns 0 and
    // 2 match, as do 1 and 3.
    Get("First").hasNews = Get("Third").hasNews = true;
    PlayATurn();
    std::vector<std::string> turns;
    for (int turn = 0; turn < 4; ++turn) {
        ASSERT_EQ(Shown().size(), 1u);
        turns.push_back(Shown().front());
        PlayATurn();
    }
    EXPECT_EQ(turns[0], turns[2]);
    EXPECT_EQ(turns[1], turns[3]);
    EXPECT_NE(turns[0], turns[1]);

    // Away from home and back, in the middle of a slide.
    world.AdvanceFor(BannersController::BannerShowDuration - 1, kFrame);
    strip->SetActive(false);
    world.Advance(kFrame);
    // Enabling starts the turns afresh with a banner already in place, so one second is enough to
    // find exactly one, with no remains of the broken slide.
    strip->SetActive(true);
    world.AdvanceFor(1, kFrame);
    EXPECT_EQ(Shown().size(), 1u);
}

} // namespace
} // namespace torvane
