#include "app/preview/SampleHome.h"
#include "app/shots/Shots.h"
#include "engine/ui/ScriptedPlayer.h"
#include "garage/rules/GarageManager.h"
#include "player/money/EconomyService.h"
#include "ui/common/home/BottomPanelController.h"

#include <set>

namespace torvane {
namespace {

// The sample player at home.
class Shots {
public:
    explicit Shots(const Album::Order& order) : m_album(m_world, order) { m_world.AdvanceFor(2); }

    void Home() {
        m_album.Take("Home");
        m_player.Press("EquippedCar");
        m_world.AdvanceFor(2);
        for (const char* name : {"Garage0", "Garage1", "Garage2"}) {
            m_album.Take(name);
            m_player.Press("Selection/RightArrow");
            m_world.AdvanceFor(2);
        }
        m_player.Press("Selection/ReserveButton");
        m_world.AdvanceFor(2);
        m_album.Take("Reserve");
        m_player.Press("ReserveUI/RightArrow");
        m_world.AdvanceFor(2);
        m_album.Take("Reserve1");
        m_player.Press("ReserveUI/SelectButton");
        m_world.AdvanceFor(1);
        m_album.Take("ReserveChoice");
        m_player.Press("ReserveUI/BackButton");
    }
    void NewLivery() {
        const int32_t car = m_garage.CarsAtHome().front();
        System<BottomPanelController>().OnHqClicked(false);
        m_world.AdvanceFor(2);
        int32_t livery = car * 100 + 1;
        for (const char* name : {"NewLivery", "NewLiveryInShop"}) {
            ++livery;
            static_cast<void>(System<EconomyService>().BuyLivery(livery, Currency::Credits(0)));
            m_world.AdvanceFor(2.6);
            m_album.Take(name);
            m_world.AdvanceFor(4);
            m_garage.CarToShow = car;
            System<BottomPanelController>().OnWorkshopClicked(true);
            m_world.AdvanceFor(2);
        }
    }
    void CarShop() {
        const auto show = [this](const char* name, int32_t car) {
            m_garage.CarToShow = car;
            System<BottomPanelController>().OnWorkshopClicked(true);
            m_world.AdvanceFor(2.5);
            m_album.Take(name);
        };
        UserService& player = System<UserService>();
        std::set<CarUnlockStatus> shown;
        for (const auto& car : System<DatabaseService>().GetAllCars()) {
            const CarUnlockStatus status = m_garage.GetCarUnlockStatus(*car);
            if (shown.insert(status).second) {
                show(("CarShop" + std::to_string(static_cast<int>(status))).c_str(), car->Id());
            }
            if (status != CarUnlockStatus::GATHERING_BLUEPRINTS || std::exchange(m_hasReady, true)) continue;
            player.GiveCard(car->Id(), car->CardThreshold);
            show("CarShopReady", car->Id());
            m_player.Press("Unlock");
            for (const char* shot : {"NewCar1", "NewCar2", "NewCar3", "NewCar4"}) {
                m_world.AdvanceFor(3);
                m_album.Take(shot);
            }
            m_world.AdvanceFor(6);
        }
    }

    void Drivers() {
        System<BottomPanelController>().OnWorkshopClicked(true);
        m_player.Press("ToDrivers");
        m_world.AdvanceFor(2);
        m_album.Take("Drivers");
        m_player.Press("Left/DriverLeft");
        m_world.AdvanceFor(2);
        m_album.Take("Driver");
        m_player.Press("DriverView/Back");
        m_player.Press("ToCars");
        System<BottomPanelController>().OnHqClicked(false);
        m_world.AdvanceFor(2);
    }

    void Choices() {
        UserService& player = System<UserService>();
        player.User.JokersPerCarCategory = {0, 2, 0, 0, 0};
        System<BottomPanelController>().OnHqClicked(false);
        m_world.AdvanceFor(3);
        m_album.Take("Jokers");
        m_player.Press("GiveJokers");
        m_world.AdvanceFor(2);
        m_album.Take("JokersGiven");
        m_player.Press("CloseJokerFx");
        player.SetTutorialStep(TutorialState::FIRST_CAR_CHOICE);
        player.User.purchasedCars.clear();
        player.User.PayToPlayCars.clear();
        player.Inventory.Items.clear();
        System<BottomPanelController>().OnWorkshopClicked(true);
        m_world.AdvanceFor(2);
        m_album.Take("FirstCar");
    }

private:
    SampleHome m_home;
    World& m_world = m_home.world;
    ScriptedPlayer m_player;
    GarageManager& m_garage = System<GarageManager>();
    Album m_album;
    bool m_hasReady = false;
};

} // namespace

void PhotographGarage(const Album::Order& order) {
    Shots shots(order);
    shots.Drivers();
    shots.Home();
    shots.NewLivery();
    shots.CarShop();
    shots.Choices();
}

} // namespace torvane
