#include "engine/platform/Settings.h"
#include "ui/common/ScreenFixture.h"
#include "ui/shell/Promotions.h"

namespace torvane {
namespace {

// A popup that has no layout yet never stands before the others.
TEST_F(ScreenTest, EverySecondRaceBringsAnOffer) {
    Promotions& promotions = System<Promotions>();
    const Settings& settings = System<Settings>();
    user.hasPurchasedRacePass = true;
    std::vector<int> cooldowns;
    for (int race = 0; race < 4; ++race) {
        promotions.OfferAfterRace(race == 1 || race == 2);
        cooldowns.push_back(System<PopupScheduler>().cooldown);
        EXPECT_EQ(settings.GetString("BootPopupQueue.P3"), race < 2 ? "" : "BatterySavingPopup") << race;
    }
    EXPECT_THAT(cooldowns, testing::ElementsAre(1, 2, 1, 2));
}

} // namespace
} // namespace torvane
