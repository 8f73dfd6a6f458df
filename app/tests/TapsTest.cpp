/*
 * Taps quickly at one place after another on several screens and checks that this never pays more
 * than once. The fixture gives plenty of money, so that a purchase doesn't fail for want of it,
 * and a till counts both falling balances and purchases in the store. Before each place the player
 * is brought home again, whatever the taps before have opened.
 */
#include "app/tests/HomeFixture.h"
#include "app/tests/WayBack.h"
#include "core/events/EventService.h"
#include "engine/device/Store.h"
#include "hq/screens/place/BuildingVisit.h"
#include "player/PlayerEvents.h"

namespace torvane {
namespace {

// A finger that goes on tapping at one place, too fast to have read what has come there.
class HastyFinger : public HomeTest {
protected:
    HastyFinger() {
        Player().User.SetCurrency(Currency::Cash(10000000));
        Player().User.SetCurrency(Currency::Credits(100000));
        System<EventService>().AddLastingListener(m_till, &Till::HearMoney);
        System<Store>().purchased.Add(m_till, [this](const Store::Purchase&) { ++m_till.payments; });
    }

    // Past all that he has opened and bought.
    void GoHome() {
        // Tries once a second: if the tab can't be pressed, packs are opened first, then a popup
        // is closed or, without one, a step back is taken.
        WaitUntil(
            [this] {
                world.AdvanceFor(1);
                if (CanPress("BottomPanel/HQ")) return true;
                OpenPacks();
                Popup().empty() ? GoBackOrGiveJoker(*this) : System<PopupController>().ClosePopup();
                return false;
            },
            "the way home", 60);
        Press("BottomPanel/HQ");
    }
    int PaymentsAt(Vector2 place) {
        constexpr int kTaps = 7;
        constexpr double kPause = 0.3;
        // Starts from 0 here, so that what was paid on the way home or while the screen opened
        // doesn't count.
        m_till.payments = 0;
        for (int tap = 0; tap < kTaps; ++tap) {
            Tap(place);
            world.AdvanceFor(kPause, kFrame);
        }
        return m_till.payments;
    }

private:
    struct Till : Tracked {
        // The comparison adds 1 for a fall and 0 for a gain: from 100 to 80 counts, from 80 to 100
        // doesn't.
        void HearMoney(const OnCurrencyChanged& news) { payments += news.newAmount < news.oldAmount; }
        int payments = 0;
    };
    Till m_till;
};

TEST_F(HastyFinger, PaysOnceAtMost) {
    const std::vector<std::pair<std::string, std::function<void()>>> screens{
        {"the shop", [this] { Press("BottomPanel/Shop"); }},
        {"the workshop", [this] { Press("BottomPanel/Workshop"); }},
        {"the facilities", [this] { Press("Facilities"); }},
        {"a building", [] { System<BuildingVisit>().EnterBuilding(BuildingType::FACTORY); }}};
    for (const auto& [name, open] : screens) {
        // Nine heights by three widths make 27 places on each screen, given as shares of its size.
        for (float y = 0.1f; y < 1; y += 0.1f) {
            for (const float x : {0.2f, 0.5f, 0.8f}) {
                GoHome();
                open();
                world.AdvanceFor(1);
                EXPECT_LE(PaymentsAt(world.screen.Size() * Vector2{x, y}), 1) << name << " " << x << " " << y;
            }
        }
    }
}

} // namespace
} // namespace torvane
