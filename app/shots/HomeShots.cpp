/*
 * Photographs the home of a player: money and points flying in, the return from the wheel, two
 * views, a minute of idling and five buildings. PhotographHome runs all of it on one world, so
 * each part starts from the screen and the balances the part before has left. Seconds given to the
 * album pass before the picture is taken, which makes every number here a point in an animation.
 */
#include "app/shots/Shots.h"
#include "app/shots/ShotsAtHome.h"
#include "core/events/EventService.h"
#include "engine/base/EnumNames.h"
#include "events/rules/EventRequests.h"
#include "hq/screens/building/BuildingUIController.h"
#include "hq/screens/place/BuildingVisit.h"
#include "player/money/EconomyService.h"
#include "player/progress/LeagueUpService.h"
#include "player/progress/LevelUpService.h"
#include "player/time/GiftMemory.h"
#include "player/time/TodaysGift.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {
namespace {

class Shots : public ShotsAtHome {
public:
    explicit Shots(const Album::Order& order) : ShotsAtHome(order) { m_album.Take("home", 2); }

    // Whatever lies over the home.
    void Gains() {
        EconomyService& economy = System<EconomyService>();
        for (const char* screen : {"", "QuestsButton", "PassButton"}) {
            // A blank name presses nothing, and the same test below skips the way back. The two
            // tests belong together: a back without a screen opened would leave the home instead.
            if (*screen) m_player.Press(screen);
            m_world.AdvanceFor(1);
            System<PopupController>().ClosePopup();
            m_world.AdvanceFor(1);
            // Both gains start in the same moment, so one picture after 0.6 seconds has both in
            // flight. Three rounds add 19431 cash and 150 credits.
            economy.AddCash(Currency::Cash(6477));
            economy.AddCash(Currency::Credits(50));
            m_album.Take("money", 0.6);
            m_world.AdvanceFor(3);
            if (*screen) m_player.PressBack();
        }
        System<LevelUpService>().AddXP(250);
        System<LeagueUpService>().AddLeaguePoints(12);
        m_album.Take("points", 0.8);
        m_world.AdvanceFor(3);
    }
    void BackFromWheel() {
        System<UserService>().Part<GiftMemory>().GiftDays = {};
        System<TodaysGift>().Arrive();
        // The event only asks for the wheel, so its pedal is awaited before going back.
        EventService::Raise(OnWheelWanted{});
        m_player.Await("Pedal");
        m_player.PressBack();
        m_album.Take("back from the wheel", 0.3);
    }
    void Views() {
        for (const char* view : {"Top", "Garage"}) {
            m_album.TakeAfter(std::string("Views/") + view, view, 2);
            System<BottomPanelController>().OnHqClicked(false);
            m_world.AdvanceFor(1);
        }
    }
    // While nobody touches the screen.
    void Film() {
        m_world.AdvanceFor(5);
        // Eight pictures under one name, the last 5 + 8 * 7 = 61 seconds after the start.
        for (int i = 0; i < 8; ++i) m_album.Take("film", 7);
    }
    void Buildings() {
        System<BottomPanelController>().OnFacilitiesClicked();
        m_album.Take("facilities", 3);
        for (const BuildingType type : {BuildingType::FACTORY, BuildingType::DRIVER, BuildingType::RACING_CREW,
                                        BuildingType::MARKETING, BuildingType::RESEARCH}) {
            const std::string name(EnumName(type));
            System<BuildingVisit>().EnterBuilding(type);
            m_album.Take(name, 3);
            // The controller is looked up anew for each building and used without a test, so this
            // has to come after entering.
            m_world.Find<BuildingUIController>()->OpenInventoryCurrentBuilding();
            m_album.Take(name + " cards", 1);
            // Back closes the cards first; only then is the building left.
            m_player.PressBack();
            System<BuildingVisit>().LeaveBuilding();
            m_world.AdvanceFor(3);
        }
    }
};

} // namespace

void PhotographHome(const Album::Order& order) {
    Shots shots(order);
    shots.Gains();
    shots.BackFromWheel();
    shots.Views();
    shots.Film();
    shots.Buildings();
}

} // namespace torvane
