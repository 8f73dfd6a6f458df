/*
 * Photographs cars, liveries, drivers and blueprints across the home, the garage and the workshop.
 * The methods move about with the bottom panel and with presses on named controls, and set up in
 * the services what chance or money would otherwise decide. They share one player and one world,
 * so each has to leave a screen from which the next can start, and a car or livery gained stays
 * his. The last method takes his cars and cards away, which is why nothing can follow it.
 */
#include "app/shots/Shots.h"
#include "app/shots/ShotsAtHome.h"
#include "core/config/DebugOptions.h"
#include "core/kinds/LiveryId.h"
#include "garage/rules/CarCards.h"
#include "garage/rules/JokerBlueprints.h"
#include "garage/rules/StoreGoods.h"
#include "garage/screens/liveries/CustomizationManager.h"
#include "garage/screens/liveries/ValidationPopup.h"
#include "hq/screens/building/BuildingUIController.h"
#include "hq/screens/place/BuildingVisit.h"
#include "player/cards/GarageMemory.h"
#include "player/money/EconomyService.h"
#include "shop/rules/OfferPopups.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/popups/PopupController.h"

#include <set>

namespace torvane {
namespace {

// The sample player at home.
class Shots : public ShotsAtHome {
public:
    // Two seconds for the home to settle, as the first picture of it is taken without any further
    // wait.
    explicit Shots(const Album::Order& order) : ShotsAtHome(order) { m_world.AdvanceFor(2); }

    void Home() {
        m_album.Take("Home");
        m_player.Press("EquippedCar");
        m_world.AdvanceFor(2);
        for (const char* name : {"Garage0", "Garage1", "Garage2"}) {
            m_album.Take(name);
            // Pressed after each picture, so three times in all: the garage has moved three places
            // on when Customization begins.
            m_player.Press("Selection/RightArrow");
            m_world.AdvanceFor(2);
        }
        Customization();
        m_album.TakeAfter("Selection/ReserveButton", "Reserve", 2);
        m_album.TakeAfter("ReserveUI/RightArrow", "Reserve1", 2);
        m_album.TakeAfter("ReserveUI/SelectButton", "ReserveChoice", 1);
        m_player.Press("ReserveUI/BackButton");
    }
    void Customization() {
        m_album.TakeAfter("Selection/PaintButton", "Liveries3", 2);
        // Closes the liveries, goes back and enters again through the equipped car, so that the
        // next pictures show that car and not the one three places on.
        m_player.Press("Customization/Close");
        m_world.AdvanceFor(2);
        m_player.Press("Selection/BackButton");
        m_player.Press("EquippedCar");
        m_album.TakeAfter("Selection/PaintButton", "Liveries", 2);
        const LiveryList& row = *System<CustomizationManager>().liveries;
        // The entries in the row are reached by position, so the second one is tapped at its
        // middle on the screen.
        m_player.Tap(row.Widget(1)->Object().Get<Rectangle>()->ScreenRect().Center());
        m_album.Take("LiveryTried", 2);
        m_player.Press("Customization/Close");
        m_world.AdvanceFor(2);
    }
    // One is his, one costs less today, one is sold for money.
    void LiveriesOfAllKinds() {
        // The three numbers have to agree: 180 less a fifth is 144.
        const PriceData discounted{.OriginalPrice = 180, .Discount = 0.2f, .Price = 144};
        // Replaces the whole price table for the rest of the run, so the popups that come after
        // also see these prices and discounts.
        System<ItemLevelingService>().LiveryPrices =
            LiveryPrices({._liveryPricesByCategory = {80, 120, 180, 260, 360},
                          ._liveryDiscounts = {{100402, discounted}, {101502, discounted}}});
        m_garage.ObtainCar(1015);
        System<BottomPanelController>().OnHqClicked(false);
        m_world.AdvanceFor(1);
        m_player.Press("EquippedCar");
        m_player.Press("Selection/PaintButton");
        m_world.AdvanceFor(2);
        const LiveryList& row = *System<CustomizationManager>().liveries;
        m_player.Tap(row.Widget(1)->Object().Get<Rectangle>()->ScreenRect().Center());
        m_album.Take("LiveriesOfAllKinds", 2);
        m_player.Press("Customization/Close");
        m_world.AdvanceFor(2);
        m_player.Press("Selection/BackButton");
    }
    void LiveryPopups() {
        // Isn't set back, so it also holds for the pictures taken after this method.
        System<DebugOptions>().IsEditorBuild = true;
        const std::vector<std::pair<const char*, PopupRequest>> popups{
            {"ValidationPopup", LiveryValidation{100502}},
            {"LiveryPopup", LiveryOffer{101102}},
            {"SpecialLiveryPopup", SpecialLivery{}},
            {"FreeLiveryPopup", "FreeLiveryPopup"},
            {"CarLiveryDiscountPopup", "CarLiveryDiscountPopup"}};
        // Some popups need a livery to show and get a request with its id; the others are opened
        // by name alone. Each is closed and given a second to go, so that it can't be seen in the
        // next picture.
        for (const auto& [name, popup] : popups) {
            System<PopupController>().Open(popup);
            m_album.Take(name, 1);
            System<PopupController>().ClosePopup();
            m_world.AdvanceFor(1);
        }
    }
    void NewLivery() {
        const int32_t car = m_garage.CarsAtHome().front();
        System<BottomPanelController>().OnHqClicked(false);
        m_world.AdvanceFor(2);
        int32_t livery = LiveryIdOf(car, 1);
        for (const char* name : {"NewLivery", "NewLiveryInShop"}) {
            // Counts up from the car's first livery: from 101401 it would buy 101402 and then
            // 101403.
            ++livery;
            // A price of 0 keeps the purchase from depending on his money. The result is dropped
            // on purpose, as only the celebration that follows is wanted.
            static_cast<void>(System<EconomyService>().BuyLivery(livery, Currency::Credits(0)));
            m_album.Take(name, 2.6);
            m_world.AdvanceFor(4);
            // Chosen before the workshop opens, so that it opens at this car. The first round ends
            // there, so the second livery is bought in the shop and not at home.
            m_garage.CarToShow = car;
            System<BottomPanelController>().OnWorkshopClicked(true);
            m_world.AdvanceFor(2);
        }
    }
    void Cars() {
        System<BottomPanelController>().OnWorkshopClicked(true);
        m_album.Take("Cars", 2);
        // Given as shares of the screen, so that the gesture fits any size: on 1126 by 2000 it
        // begins at 563, 600.
        m_player.Drag(m_world.screen.Size() * Vector2{0.5f, 0.3f}, m_world.screen.Size() * Vector2{0, 0.4f});
        m_album.Take("Cars2", 2);
    }
    void CarShop() {
        // The car is set first and the workshop opened afterwards, because opening it is what
        // brings the chosen car into view.
        const auto show = [this](const char* name, int32_t car) {
            m_garage.CarToShow = car;
            System<BottomPanelController>().OnWorkshopClicked(true);
            m_album.Take(name, 2.5);
        };
        UserService& player = System<UserService>();
        std::set<CarUnlockStatus> shown;
        for (const auto& car : System<DatabaseService>().GetAllCars()) {
            const CarUnlockStatus status = m_garage.GetCarUnlockStatus(*car);
            // The insertion succeeds only for a status not met before, so one car stands for each
            // status, however many share it.
            if (shown.insert(status).second) {
                // The number of the status goes into the name, such as CarShop2. The temporary
                // string lives until show has returned, so the pointer stays valid.
                show(("CarShop" + std::to_string(static_cast<int>(status))).c_str(), car->Id());
            }
            // The flag is exchanged only for a car whose blueprints are being gathered. The first
            // such car finds it false, sets it and goes on; later ones find it true and are
            // skipped.
            if (status != CarUnlockStatus::GATHERING_BLUEPRINTS || std::exchange(m_hasReady, true)) continue;
            // One short of the threshold: where it is 10, nine blueprints are added here and the
            // tenth below. What he already had counts as well.
            player.GiveCard(car->Id(), car->CardThreshold - 1);
            show("CarShopNear", car->Id());
            // A popup that the blueprints have raised would otherwise cover the picture of the car
            // that is ready.
            System<PopupController>().ClosePopup();
            player.GiveCard(car->Id());
            show("CarShopReady", car->Id());
            m_player.Press("Unlock");
            for (const char* shot : {"NewCar1", "NewCar2", "NewCar3", "NewCar4"}) {
                m_album.Take(shot, 3);
            }
            // Lets the celebration of the new car run out before the loop opens the workshop for
            // the next one.
            m_world.AdvanceFor(6);
        }
    }

    // It is only on offer for some time.
    void SeasonCar() {
        const std::vector<StoreGoods> offered = CarsInStore();
        if (offered.empty()) return;
        System<BottomPanelController>().OnWorkshopClicked(true);
        // A card is named after the car's id and 01, so car 1015 would be found as Card101501.
        m_album.TakeAfter(Format("Card{0}01", offered.front().id), "SeasonCar", 2);
        m_album.TakeAfter("AllCars", "SeasonCarAmongOthers", 1);
    }
    // One that only the season's race pass brings.
    void PassLivery() {
        System<BottomPanelController>().OnWorkshopClicked(true);
        m_world.AdvanceFor(1);
        const std::vector<CarCardData> cards = GetCarCards();
        const auto card = std::ranges::find(cards, CarLiveryUnlockStatus::AVAILABLE_RACEPASS, &CarCardData::Status);
        m_album.TakeAfter(Format("Card{0}", card->IconID), "PassLivery", 2);
    }

    void Drivers() {
        System<BottomPanelController>().OnWorkshopClicked(true);
        m_album.TakeAfter("ToDrivers", "Drivers", 2);
        m_album.TakeAfter("Left/DriverLeft", "Driver", 2);
        m_player.Press("DriverView/Back");
        m_player.Press("ToCars");
        // Goes back home, because the next method starts with a picture of it and presses the
        // equipped car there.
        System<BottomPanelController>().OnHqClicked(false);
        m_world.AdvanceFor(2);
    }

    // On its way from the list to a slot.
    void CarriedCard() {
        System<BottomPanelController>().OnFacilitiesClicked();
        m_world.AdvanceFor(2);
        System<BuildingVisit>().EnterBuilding(BuildingType::FACTORY);
        m_world.AdvanceFor(3);
        // Opens the chooser directly for the first of these slots instead of pressing on it.
        m_world.Find<BuildingUIController>()->ChooseCardFor(
            *System<DepartmentSlots>().SlotsOf(BuildingType::CHASSIS).front());
        m_world.AdvanceFor(1);
        const auto& chooser = *m_world.Find<BuildingItemSwapper>();
        const auto& card = chooser.coverFlow->HighlightedInventoryCard()->Object();
        const Vector2 start = card.Get<Rectangle>()->ScreenRect().Center();
        m_world.input.Press(start);
        // The finger rests a moment before it moves, so that the card is held and the movement
        // isn't taken for a swipe.
        m_world.AdvanceFor(0.1);
        // Both ways are measured from the start and not added up: on a screen 2000 high the finger
        // is 200 and then 500 away from it.
        for (const float way : {0.1f, 0.25f}) {
            m_world.input.Move(start + m_world.screen.Size() * Vector2{0, way});
            m_world.AdvanceFor(0.3);
        }
        m_album.Take("CarriedCard");
        // Let go where it was picked up and only after the picture, so that the card isn't dropped
        // into a slot.
        m_world.input.Release(start);
        m_player.PressBack();
        m_world.AdvanceFor(1);
        m_player.PressBack();
        m_world.AdvanceFor(3);
    }

    void Choices() {
        UserService& player = System<UserService>();
        // The two jokers stand at index 1, the same category that is asked for its cars below.
        player.Part<GarageMemory>().JokersPerCarCategory = {0, 2, 0, 0, 0};
        System<BottomPanelController>().OnHqClicked(false);
        m_album.Take("Jokers", 3);
        const JokerBlueprints jokers;
        m_album.TakeAfter(Format("Card{0}01", jokers.GetCars(1).back()->Id()), "Joker", 2);
        m_album.TakeAfter("GiveJokers", "JokersGiven", 2);
        m_player.Press("CloseJokerFx");
        // From here on he is a player who still has to choose his first car. The step, the cars
        // and the cards must all be set back before the workshop opens, as it shows what it finds
        // then.
        player.SetTutorialStep(TutorialState::FIRST_CAR_CHOICE);
        player.Part<GarageMemory>().PurchasedCars.clear();
        player.Part<GarageMemory>().PayToPlayCars.clear();
        player.Inventory.Items.clear();
        System<BottomPanelController>().OnWorkshopClicked(true);
        m_album.Take("FirstCars", 2);
        m_album.TakeAfter("Card101401", "FirstCar", 2);
    }

private:
    GarageManager& m_garage = System<GarageManager>();
    // True once CarShop has shown a car being unlocked, which it does for one car only.
    bool m_hasReady = false;
};

} // namespace

// Drivers leaves the player at home, where Home begins. Choices has to stay last, since it empties
// his garage and inventory.
void PhotographGarage(const Album::Order& order) {
    Shots shots(order);
    shots.Drivers();
    shots.Home();
    shots.NewLivery();
    shots.Cars();
    shots.CarShop();
    shots.SeasonCar();
    shots.PassLivery();
    shots.LiveriesOfAllKinds();
    shots.LiveryPopups();
    shots.CarriedCard();
    shots.Choices();
}

} // namespace torvane
