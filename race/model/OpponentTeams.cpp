/*
 * Turns the backend's record of another player into a team that can race, and takes car and
 * drivers from the catalogue where the saved cards offer none that fit. Make copies the plain
 * fields and leaves cars, drivers, tyres and upgrades to FitOut. AgreeOnCar changes the car only
 * for teams made after it, so it has to come before them. VaryLiveries works on finished teams,
 * since it compares the liveries that Make has set.
 */
#include "race/model/OpponentTeams.h"

#include "cards/items/DatabaseService.h"
#include "core/config/Configuration.h"
#include "engine/base/Contains.h"
#include "race/model/RaceModel.h"

namespace torvane {
namespace {

constexpr size_t kCarsOfTeam = 2;

const RacingContent& Content() { return System<RacingContent>(); }
DatabaseService& Catalogue() { return System<DatabaseService>(); }

ItemList CardsOf(const SmallPlayerDataStruct& data) {
    ItemList cards;
    for (const ItemStruct& saved : data.items) {
        // A card that can't be converted is left out, so the code below may dereference each one
        // unchecked.
        if (auto card = Catalogue().ConvertFromSavedItem(saved, false)) cards.push_back(std::move(card));
    }
    return cards;
}

bool IsPartOfCar(const Item& card) {
    constexpr std::array kParts{InventoryItem::ENGINE, InventoryItem::AERO, InventoryItem::CHASSIS,
                                InventoryItem::BRAKES};
    return Contains(kParts, card.ItemType()) && card.IsUsed && card.IsUsable;
}
bool IsDriver(const Item& card) {
    return card.ItemType() == InventoryItem::DRIVER && card.ItemSubCategory() == Subcategory::DRIVER;
}
bool IsDriversCrew(const Item& card) {
    return card.ItemType() == InventoryItem::DRIVER && !IsDriver(card) && card.Slot != 0;
}
bool IsRacingCrew(const Item& card) { return card.ItemType() == InventoryItem::RACING_CREW && card.Slot != 0; }

int LiveryOf(int carId, const std::vector<int32_t>& used) {
    const std::vector<int32_t> liveries = Content().cars.Get(carId).Liveries;
    if (liveries.empty()) return 0;
    // Searches in the order of `used`, so the first used livery that belongs to this car wins.
    const auto own = std::ranges::find_first_of(used, liveries);
    return own == used.end() ? liveries.front() : *own;
}

} // namespace

OpponentTeams::OpponentTeams(int category, int forcedCar, Random& random)
    : m_category(category), m_forcedCar(forcedCar), m_random(random) {
    const auto paints = static_cast<int32_t>(System<Configuration>().carPaintColors.size());
    // Drawn once for the whole object, so teams without colours of their own look alike.
    for (int i = 0; i < 3; ++i) m_colors.push_back(random.Range(0, paints));
}

void OpponentTeams::AgreeOnCar() { m_forcedCar = DrawCar()->Id(); }

RacePlayer OpponentTeams::Make(const SmallPlayerDataStruct& data) const {
    RacePlayer team{.Id = data.PlayerId,
                    .Name = data.Name,
                    .ProfilePictureID = data.PictureUploadID,
                    .Flag = data.SelectedFlag.empty() ? "GB" : data.SelectedFlag,
                    .hasPurchasedVipSubsciption = data.HasPurchasedVipSubscription,
                    .League = data.League,
                    .LeaguePoints = data.LeaguePoints,
                    .Level = data.Level};
    FitOut(team, CardsOf(data));
    // Needs the car that FitOut has just set. His own colours must follow it too, since FitOut
    // writes the shared ones.
    team.LiveryItemID = LiveryOf(team.Cars.front().CarId, data.UsedLiveries);
    if (!data.LiveryColors.empty()) team.ColorsID = data.LiveryColors;
    if (!data.playerPerf.PlayerId.empty()) {
        // The levels go by the player's league, not by the opponent's, so the same rating can give
        // another level to another player.
        const int league = System<PlayerModel>().League;
        const auto level = [&](float rating) {
            return System<RaceModel>().strength.ConvertAiLevel(static_cast<int>(rating), league);
        };
        team.AiVO.BoostLevel = level(data.playerPerf.Overtaking);
        team.AiVO.DriveModeLevel = level(data.playerPerf.DriverPace);
        team.AiVO.TireSelectionLevel = level(data.playerPerf.TireStrat);
    }
    return team;
}

RacePlayer OpponentTeams::MakeGuest() const {
    const std::string id = std::string(kGuest) + std::to_string(m_random.Range(100000, 999999));
    // Only id and name are given: with no cards to choose from, FitOut takes car and drivers from
    // the catalogue.
    return Make({.PlayerId = id, .Name = id});
}

void OpponentTeams::FitOut(RacePlayer& team, const ItemList& cards) const {
    team.ColorsID = m_colors;
    const auto car = ChooseCar(cards);
    team.Cars.assign(kCarsOfTeam, {car->Id(), car->Level});
    for (const auto& driver : ChooseDrivers(cards)) {
        team.Drivers.push_back({driver->Id(), driver->Level, driver->Slot});
    }
    team.Tires.assign(kCarsOfTeam, TireType::Soft);
    team.QualificationTimes.assign(kCarsOfTeam, 0);
    // Goes through the cards once for each kind, so the parts of the car come first, then the
    // drivers' crew, then the racing crew.
    for (const auto belongs : {IsPartOfCar, IsDriversCrew, IsRacingCrew}) {
        for (const auto& card : cards) {
            if (belongs(*card)) team.Upgrades.push_back({card->Id(), card->Level, card->Slot});
        }
    }
}

// A forced car is his own card if he uses it, with the level he has, or else the catalogue's.
// Otherwise the used car wins if its category fits exactly, then his best one at its highest level
// up to the category, then a drawn one. For category 3, a used car of category 2 gives way to a
// card of category 3 at its highest level.
std::shared_ptr<Item> OpponentTeams::ChooseCar(const ItemList& cards) const {
    std::shared_ptr<Item> inUse;
    std::shared_ptr<Item> best;
    for (const auto& card : cards) {
        if (card->ItemType() != InventoryItem::CAR) continue;
        if (!inUse && card->IsUsed && (m_forcedCar == 0 || card->Id() == m_forcedCar)) inUse = card;
        // Of equal categories, the later card wins.
        const bool isBetter = !best || card->GTcategory() >= best->GTcategory();
        if (card->IsMaxLevel() && card->GTcategory() <= m_category && isBetter) best = card;
    }
    if (m_forcedCar != 0) return inUse ? inUse : Catalogue().GetItemFromDB(m_forcedCar);
    if (inUse && inUse->GTcategory() == m_category) return inUse;
    return best ? best : DrawCar();
}

// Goes down one category at a time until there is an active car that the content knows: with none
// in 3 it tries 2, and so on to 0.
std::shared_ptr<Item> OpponentTeams::DrawCar() const {
    const CarModel& known = Content().cars;
    for (int category = m_category; category >= 0; --category) {
        const ItemList cars = Catalogue().GetAllItems([&](const DatabaseItem& card) {
            return card.itemType == InventoryItem::CAR && !card.inactive && card.gTcategory == category &&
                   known.Exists(card.id);
        });
        if (!cars.empty()) return m_random.Pick(cars);
    }
    throw std::runtime_error("There is no car for an opponent");
}

// Two of his own, or a common one for both cars.
ItemList OpponentTeams::ChooseDrivers(const ItemList& cards) const {
    ItemList drivers;
    for (const auto& card : cards) {
        if (IsDriver(*card) && card->IsUsed && card->IsUsable) drivers.push_back(card);
    }
    // One driver of his own isn't enough: he is left out, and both cars get the same drawn one.
    if (drivers.size() >= kCarsOfTeam) return {drivers.begin(), drivers.begin() + kCarsOfTeam};
    const auto draw = [&](bool isAny) {
        const ItemList known = Catalogue().GetAllItems([&](const DatabaseItem& card) {
            return card.subCategory == Subcategory::DRIVER && (isAny || card.cardRarity == CardRarity::COMMON) &&
                   Content().drivers.Exists(card.id);
        });
        return known.empty() ? nullptr : m_random.Pick(known);
    };
    auto driver = draw(false);
    if (!driver) driver = draw(true);
    if (!driver) throw std::runtime_error("There is no driver for an opponent");
    return ItemList(kCarsOfTeam, driver);
}

void VaryLiveries(std::span<RacePlayer> opponents, const std::string& rivalId, bool isDaily, Random& random) {
    const auto liveriesOf = [](const RacePlayer& team) { return Content().cars.Get(team.Cars.front().CarId).Liveries; };
    std::vector<RacePlayer*> candidates;
    bool isSomebodySpecial = false;
    for (RacePlayer& team : opponents) {
        // Outside of daily races the rival neither gets another livery nor counts as somebody
        // special.
        if (!isDaily && team.Id == rivalId) continue;
        const std::vector<int32_t> liveries = liveriesOf(team);
        const bool isSpecial = !liveries.empty() && team.LiveryItemID != liveries.front();
        isSomebodySpecial |= isSpecial;
        if (liveries.size() > 1 && !isSpecial) candidates.push_back(&team);
    }
    if (isDaily) {
        // The draw includes the standard livery, so a team may keep what it has.
        for (RacePlayer* team : candidates) team->LiveryItemID = random.Pick(liveriesOf(*team));
    } else if (!isSomebodySpecial && !candidates.empty()) {
        RacePlayer& chosen = *random.Pick(candidates);
        std::vector<int32_t> special = liveriesOf(chosen);
        // The standard livery stands first. Candidates have at least two, so one is left to draw
        // from.
        special.erase(special.begin());
        chosen.LiveryItemID = random.Pick(special);
    }
}

} // namespace torvane
