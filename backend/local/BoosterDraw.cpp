/*
 * Turns a booster's content into a list of card ids. A Draw works out the player's place on the
 * league ladder once, finds the booster for that league and gathers ids as cards and blueprints
 * are added, until Take hands them over. DrawBooster adds common, rare and epic cards before the
 * blueprints, and DrawnItems keeps that order; DrawBlueprint adds blueprints alone. Both are
 * called by name through the table at the end.
 */
#include "backend/client/records/DrawBoosterResponse.h"
#include "backend/client/records/Inventory.h"
#include "backend/local/ServerFunctions.h"
#include "backend/local/StoredPlayer.h"
#include "engine/base/Contains.h"
#include "engine/base/FindIn.h"
#include "engine/base/Format.h"

#include <algorithm>
#include <set>

namespace torvane {
namespace {

// "L3D2" names the division behind which a card is found.
bool IsReached(const AllItemsContent& card, LeagueLadder::Place place) {
    // Only the first bundle counts, and there must be one. AddCards asks just about cards that
    // have the booster's bundle among theirs. A name of another shape sets no condition.
    const std::string& first = card.BundleId.front();
    if (first.size() != 4 || first[0] != 'L' || first[2] != 'D') return true;
    // The name counts leagues one lower than the ladder does: "L3D2" becomes league 4, division 2.
    const int32_t league = first[1] - '0' + 1;
    const int32_t division = first[3] - '0';
    // Pairs compare the league first, and smaller numbers lie further on. A card of (4, 2) is
    // reached at (4, 2), (4, 1) and (3, 5), but not at (4, 3) or (5, 1).
    return std::pair(league, division) >= std::pair(place.league, place.division);
}

class Draw {
public:
    explicit Draw(ServerContext& context)
        : m_context(context),
          m_place(context.content.ladder.PlaceOf(context.LoadOwn<StoredPlayer>("players").LeaguePoints)) {}

    const BoosterContent& FindBooster(const std::string& name) const {
        const std::vector<BoosterContent>& boosters = m_context.content.boosters;
        // Both must match, since a name alone doesn't tell which league's booster is meant.
        const auto* found = FindWhere(boosters, [&](const BoosterContent& booster) {
            return booster.Name == name && booster.League == m_place.league;
        });
        if (!found) throw std::invalid_argument("There is no booster " + name);
        return *found;
    }

    // So many copies of so many different cards.
    void AddCards(const BoosterContent& booster, CardRarity rarity, int32_t copies, int32_t different) {
        // Cars and jokers are left to AddBlueprints.
        ContentCards cards = Select([&](const AllItemsContent& card) {
            return card.CardRarity == static_cast<int32_t>(rarity) && TypeOf(card) != InventoryItem::CAR &&
                   TypeOf(card) != InventoryItem::JOKER && Contains(card.BundleId, booster.BundleId);
        });
        // Cards beyond the player's place are dropped only while others remain. If he has reached
        // none of them, the full selection is used, so that the booster doesn't come out short.
        ContentCards reached = cards;
        std::erase_if(reached, [&](const AllItemsContent* card) { return !IsReached(*card, m_place); });
        if (!reached.empty()) cards = std::move(reached);
        std::vector<int32_t> drawn;
        // A drawn card leaves the pool, so these ids all differ. With 5 copies of 3 different
        // cards the loop stops at three ids, or earlier if the pool runs dry.
        while (!cards.empty() && std::ssize(drawn) < std::min(copies, different)) {
            drawn.push_back(DrawCard(m_context.random, cards)->ID);
            std::erase_if(cards, [&](const AllItemsContent* card) { return card->ID == drawn.back(); });
        }
        // Without this, the loop below would look for a card to repeat in an empty list.
        if (drawn.empty()) return;
        const auto kinds = static_cast<int32_t>(drawn.size());
        // Fills up with repeats: 5 copies of 3 kinds take two more picks. The number of kinds is
        // fixed beforehand, so picks come from the different ids at the front and a repeat doesn't
        // raise a card's chance.
        while (std::ssize(drawn) < copies) {
            drawn.push_back(drawn[static_cast<size_t>(m_context.random.Range(0, kinds))]);
        }
        m_drawn.insert(m_drawn.end(), drawn.begin(), drawn.end());
    }

    // All for one car that the player lacks; a joker may take the place of one.
    void AddBlueprints(const BoosterContent& booster, bool jokerless) {
        if (booster.Blueprint == 0) return;
        const bool isOfOneCategory = booster.Name.starts_with("BLUEPRINT_");
        const bool takesLower = !isOfOneCategory && booster.Gtcategory > 0 && m_context.random.Range(0, 2) == 0;
        // The bool subtracts as 0 or 1, so category 3 becomes 3 or 2. Boosters named
        // "BLUEPRINT_..." keep their category, and category 0 isn't lowered.
        const int32_t category = booster.Gtcategory - takesLower;
        const auto select = [&](InventoryItem type) {
            return Select(
                [&](const AllItemsContent& card) { return card.Gtcategory == category && TypeOf(card) == type; });
        };
        ContentCards cars = select(InventoryItem::CAR);
        ContentCards missing = cars;
        const std::set<int32_t> owned = OwnedCars();
        std::erase_if(missing, [&](const AllItemsContent* car) { return owned.contains(car->ID); });
        const bool lacksCar = !missing.empty();
        // If he has every car of the category, all of them stay in the draw.
        if (lacksCar) cars = std::move(missing);
        if (cars.empty()) return;
        const AllItemsContent* car = DrawCard(m_context.random, cars);
        m_drawn.insert(m_drawn.end(), static_cast<size_t>(booster.Blueprint), car->ID);
        // Where he has all cars a joker would be worth nothing, but a blueprint can be traded.
        if (jokerless || !lacksCar) return;
        // The chosen car competes with the jokers by weight for the last place only. Without
        // jokers it is the sole candidate and nothing changes. There is a last place to replace
        // because a booster without blueprints has returned above.
        ContentCards either = select(InventoryItem::JOKER);
        either.push_back(car);
        m_drawn.back() = DrawCard(m_context.random, either)->ID;
    }

    // Moves the list out, so it belongs after the last cards are added and is called once for each
    // Draw.
    std::vector<int32_t> Take() { return std::move(m_drawn); }

private:
    template <class Condition>
    ContentCards Select(Condition&& condition) const {
        return m_context.content.CardsGivenAt(m_context.now, std::forward<Condition>(condition));
    }
    std::set<int32_t> OwnedCars() const {
        std::set<int32_t> owned;
        for (const ItemStruct& item : m_context.LoadOwn<Inventory>("inventories").Data) {
            // A car at level 1 still counts as missing, so its blueprints are preferred like those
            // of a car he has never had.
            if (item.Level > 1) owned.insert(item.Id);
        }
        return owned;
    }

    // Held by reference, so a Draw must not outlive the call that it serves.
    ServerContext& m_context;
    LeagueLadder::Place m_place;
    std::vector<int32_t> m_drawn;
};

// The cards of a booster, for the player's league. Fails for an unknown one.
DrawBoosterResponse DrawBooster(ServerContext& context, int, std::string bundleName, bool jokerless) {
    Draw draw(context);
    const BoosterContent& booster = draw.FindBooster(bundleName);
    draw.AddCards(booster, CardRarity::COMMON, booster.Commune, booster.UniqueCommune);
    draw.AddCards(booster, CardRarity::RARE, booster.Rare, booster.UniqueRare);
    draw.AddCards(booster, CardRarity::EPIC, booster.Epic, booster.UniqueEpic);
    draw.AddBlueprints(booster, jokerless);
    DrawBoosterResponse response;
    response.BoosterData.Name = bundleName;
    response.DrawnItems = draw.Take();
    // Counted from the list itself, because a rarity without fitting cards adds nothing and the
    // total may be below what the booster names.
    response.BoosterData.TotalCards = static_cast<int32_t>(response.DrawnItems.size());
    return response;
}

// The blueprints of a booster that holds nothing else; the second list stays empty.
std::vector<std::vector<int>> DrawBlueprint(ServerContext& context, std::string blueprintBundleId) {
    Draw draw(context);
    draw.AddBlueprints(draw.FindBooster(blueprintBundleId), false);
    return {draw.Take(), {}};
}

const ServerFunctions kFunctions{{"MatchMakingMicroservice.DrawBooster", DrawBooster},
                                 {"MatchMakingMicroservice.DrawBlueprint", DrawBlueprint}};

} // namespace
} // namespace torvane
