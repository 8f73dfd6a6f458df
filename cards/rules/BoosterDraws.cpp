/*
 * Turns a booster's name into card ids from the backend, and card ids into cards, jokers and news
 * for the player. Draw only asks and checks; Give changes the record, sends jokers to GarageMemory
 * and the rest to the inventory, and then raises OnPackOpened once. The fixed packs skip the
 * backend and that event.
 */
#include "cards/rules/BoosterDraws.h"

#include "backend/client/MSCallHelper.h"
#include "backend/client/MatchMakingMicroserviceClient.h"
#include "core/events/EventService.h"
#include "engine/base/LetterCase.h"
#include "engine/base/Log.h"
#include "player/PlayerEvents.h"
#include "player/cards/GarageMemory.h"
#include "player/record/KnownCard.h"
#include "player/time/ActivitiesService.h"

#include <set>

namespace torvane {
namespace {

bool HoldsOnlyBlueprints(const std::string& boosterId) {
    // The name may stand anywhere in the id and in any case: "blueprint_gr_400" counts too.
    const std::string id = ToUpperCase(boosterId);
    return id.find("BLUEPRINT_GR_") != std::string::npos || id.find("BLUEPRINT_HYP") != std::string::npos;
}

const DatabaseService& Catalogue() { return System<DatabaseService>(); }

} // namespace

Task<std::optional<BoosterDraws::Cards>> BoosterDraws::Draw(std::string boosterId, bool jokerless) {
    // Kept across the wait: if the number differs afterwards, the cards were drawn for a record
    // that is no longer loaded, and they are dropped.
    const int record = m_player.RecordNumber();
    ++m_running;
    std::optional<Cards> cards;
    if (HoldsOnlyBlueprints(boosterId)) {
        const auto lists =
            co_await MSCallHelper::SecureRequest(MatchMakingMicroserviceClient::DrawBlueprint(boosterId), true);
        // The answer is a list of lists, of which the first counts: [[1008, 1008], []] yields two
        // cards.
        if (lists && !lists->empty()) cards = lists->front();
    } else {
        const int32_t season = System<ActivitiesService>().CurrentSeasonData.Id;
        auto answer = co_await MSCallHelper::SecureRequest(
            MatchMakingMicroserviceClient::DrawBooster(season, boosterId, jokerless), true);
        if (answer) cards = std::move(answer->DrawnItems);
    }
    // Lowered before the checks below, so that their early returns don't leave IsDrawing true. A
    // count rather than a flag lets draws overlap.
    --m_running;
    if (record != m_player.RecordNumber()) {
        Log::Warning("The player was loaded anew while the booster " + boosterId + " was drawn");
        co_return std::nullopt;
    }
    if (!cards || cards->empty()) {
        Log::Error("Nothing came of the booster " + boosterId);
        co_return std::nullopt;
    }
    co_return cards;
}

void BoosterDraws::Give(const Cards& cards, const std::string& boosterId) {
    OnPackOpened news{boosterId};
    std::set<int32_t> cars;
    for (const int32_t id : cards) {
        const auto card = Catalogue().GetItemFromInternalDB(id);
        // Jokers are told apart by the catalogue and must not reach GiveCard.
        if (card && card->itemType == InventoryItem::JOKER) {
            AddJoker(card->gTcategory);
            continue;
        }
        const auto given = m_player.GiveCard(id);
        if (!given || given->ItemType() != InventoryItem::CAR) continue;
        // Counts repeats, while the set doesn't: 1008, 1008 and 1016 make 3 blueprints of 2 cars.
        ++news.totalBlueprints;
        cars.insert(id);
    }
    news.uniqueBlueprints = static_cast<int32_t>(cars.size());
    EventService::Raise(news);
}

// Jokers are no cards of the inventory: they stand in for any blueprint of their category.
void BoosterDraws::AddJoker(int32_t category, int32_t count) {
    std::vector<int32_t>& jokers = m_player.Part<GarageMemory>().JokersPerCarCategory;
    const auto place = static_cast<size_t>(std::max(0, category));
    // The list grows up to the category: for category 3 an empty one gets four places, with zeros
    // before the new count.
    if (jokers.size() <= place) jokers.resize(place + 1);
    jokers[place] = LimitedSum(jokers[place], count);
    m_player.RequestSaveUser();
}

BoosterDraws::Cards BoosterDraws::GivePack(Cards cards) {
    for (const int32_t id : cards) m_player.GiveCard(id);
    return cards;
}

BoosterDraws::Cards BoosterDraws::GetVivazePack() {
    constexpr int32_t kCar = 1008;
    const auto car = FindKnownCard(kCar);
    if (!car) return {};
    // With a threshold of 10 and 4 copies it gives 6. At or above the threshold the difference is
    // held at 0, and the pack is empty.
    return GivePack(Cards(static_cast<size_t>(std::max(0, car->CardThreshold - car->Count())), kCar));
}

} // namespace torvane
