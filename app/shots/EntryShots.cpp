/*
 * Photographs the way from home into a race and back, with the choice, the search, the circuit,
 * the podium and the rewards. Without wishes it goes that way twice in one game, first won and
 * then lost, and cuts the race itself short. With wishes it drives one race on a given circuit in
 * a given weather and takes pictures from the podium on. Both ways end by waiting for the home,
 * since the next race starts from a button there.
 */
#include "app/preview/PlayedRace.h"
#include "app/shots/Shots.h"
#include "app/shots/ShotsAtHome.h"
#include "core/config/DebugOptions.h"
#include "core/content/RacingContent.h"
#include "hq/rules/DepartmentSlots.h"
#include "player/money/Sponsorship.h"
#include "player/races/RaceMemory.h"
#include "player/time/ActivitiesService.h"
#include "race/model/RaceModel.h"

namespace torvane {
namespace {

class Shots : public ShotsAtHome {
public:
    // What he celebrates would come in between.
    explicit Shots(const Album::Order& order) : ShotsAtHome(order, false) {
        // The cards are put to work before the save is requested, so that the player saved is the
        // one who races.
        UserService& player = System<UserService>();
        PutToWork(player);
        // One more win for a card.
        player.Part<RaceMemory>().RankedWinStreak = 2;
        System<ActivitiesService>().IsDoubleXpDay = player.User.hasPurchasedVipSubscriptionBool = true;
        player.RequestSaveUser();
    }

    void Race(bool isWon) {
        m_player.Press("PlayButton", 30);
        m_album.Take("Choice", 1);
        m_album.TakeAfter("Highest/Race", "Search", 2);
        m_player.Await("Circuit/Map", 30);
        m_album.Take("Versus", 1.8);
        m_album.TakeAfter("Circuit/Map", "Circuit", 1);
        m_player.Press("CircuitDetails/Close");
        StartPlayedRace(m_player);
        EndPlayedRace(m_player, isWon);
        m_album.Take("Podium", 1.2);
        m_album.Take("Result", 3);
        for (const char* tab : {"TeamTab", "StrategyTab"}) m_album.TakeAfter(tab, tab, 0.5);
        m_player.Press("GoToRewards", 30);
        m_album.Take("Rewards", 7);
        m_player.Press("Rewards/Next");
        // Only a win is followed by a card draft; after a loss the script would wait in vain for
        // its button.
        if (isWon) {
            m_album.Take("Draft", 4);
            m_player.Press("CardDraftPopup/Collect", 30);
        }
        m_home.AwaitHome();
    }

    // From home into the race and back. His cars take corners better than all others, so that he wins.
    void Drive(int circuit, Weather weather, double seconds) {
        // Set before the play button is pressed, as the choice of the circuit falls on the way
        // into the race. It isn't reset afterwards.
        DebugOptions::Current().raceId = circuit;
        m_player.Press("PlayButton", 30);
        const bool isEndurance = !System<RacingContent>().circuits.Get(circuit).IsSprint();
        if (isEndurance) m_player.Press("Endurance");
        m_player.Press("Highest/Race");
        m_player.Await("Circuit/Map", 30);
        m_player.WaitUntil([] { return System<RaceModel>().phase == RacingState::FREEPRACTICE; }, "the practice", 60);
        SetWeather(weather);
        StartPlayedRace(m_player);
        auto& race = System<RaceModel>().race;
        // Added to what is there, so that a bonus of 2 becomes 7, and only for his own cars.
        for (const int car : race.playerCars) race.CornerSpeedBonus[car] += 5;
        DrivePlayedRace(m_player, seconds);
        // No results yet means that the given seconds ran out before the finish; the race is then
        // ended as won. With 60 seconds for a race of 300, this is the way taken.
        if (System<RaceModel>().outcome.Results.empty()) EndPlayedRace(m_player, true);
        m_album.Take("Podium", 6);
        m_player.Press("GoToRewards", 60);
        m_album.Take("Rewards", 9);
        m_player.Press("Rewards/Next");
        m_world.AdvanceFor(5);
        // Only tried, because a race driven to its end may be lost and then brings no draft.
        m_player.TryPress("CardDraftPopup/Collect");
        m_home.AwaitHome();
        m_album.Take("Home", 15);
    }

private:
    // All that is his, as far as there is room.
    static void PutToWork(UserService& player) {
        DepartmentSlots slots;
        slots.PutInOrder();
        // Walks over a copy of the list, so that equipping a card can't disturb the loop if it
        // changes the inventory.
        for (const auto& card : ItemList(player.Inventory.Items)) {
            const DepartmentSlot* slot = card->IsUsed ? nullptr : slots.FindSlotFor(*card, false);
            // A slot that is taken stays as it is, so among cards for the same slot the first in
            // the inventory wins.
            if (slot && !slots.CardIn(*slot)) slots.Equip(*slot, card);
        }
        System<Sponsorship>().AddCash(100);
    }
};

} // namespace

void PhotographRaceEntry(const Album::Order& order) {
    Shots shots(order);
    // Wishes of 7, 1 and 300 mean circuit 7, weather value 1 and 300 seconds. Those left out fall
    // back to 0, 0 and 1000.
    if (!order.wishes.empty())
        return shots.Drive(order.Wish(0, 0), static_cast<Weather>(order.Wish(1, 0)), order.Wish(2, 1000));
    for (const bool isWon : {true, false}) shots.Race(isWon);
}

} // namespace torvane
