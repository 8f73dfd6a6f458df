#include "cards/rules/BoosterDraws.h"

#include "backend/client/MSCallHelper.h"
#include "backend/client/MatchMakingMicroserviceClient.h"
#include "core/events/EventService.h"
#include "engine/base/LetterCase.h"
#include "engine/base/Log.h"
#include "player/PlayerEvents.h"
#include "player/time/ActivitiesService.h"

#include <set>

namespace torvane {
namespace {

bool HoldsOnlyBlueprints(const std::string& boosterId) {
    const std::string id = ToUpperCase(boosterId);
    return id.find("BLUEPRINT_GR_") != std::string::npos || id.find("BLUEPRINT_HYP") != std::string::npos;
}

const DatabaseService& Catalogue() { return System<DatabaseService>(); }

} // namespace

Task<std::optional<BoosterDraws::Cards>> BoosterDraws::Ask(std::string boosterId, bool jokerless) {
    // What it costs and what it brings are saved together.
    const SaveHold hold = m_player.PreventSaves();
    const int record = m_player.RecordNumber();
    ++m_running;
    std::optional<Cards> cards;
    if (HoldsOnlyBlueprints(boosterId)) {
        const auto lists =
            co_await MSCallHelper::SecureRequest(MatchMakingMicroserviceClient::DrawBlueprint(boosterId), true);
        if (lists && !lists->empty()) cards = lists->front();
    } else {
        const int32_t season = System<ActivitiesService>().CurrentSeasonData.Id;
        auto answer = co_await MSCallHelper::SecureRequest(
            MatchMakingMicroserviceClient::DrawBooster(season, boosterId, jokerless), true);
        if (answer) cards = std::move(answer->DrawnItems);
    }
    --m_running;
    // The load has brought back what the draw had cost.
    if (record != m_player.RecordNumber()) throw std::runtime_error("The player was loaded anew during a draw");
    if (!cards || cards->empty()) {
        Log::Error("Nothing came of the booster " + boosterId);
        co_return std::nullopt;
    }
    co_return cards;
}

Task<std::optional<BoosterDraws::Cards>> BoosterDraws::DrawBooster(std::string boosterId, bool jokerless) {
    std::optional<Cards> cards = co_await Ask(boosterId, jokerless);
    if (cards) Give(*cards, boosterId);
    co_return cards;
}

Task<std::optional<BoosterDraws::Cards>> BoosterDraws::DraftBooster(std::string boosterId) {
    return Ask(std::move(boosterId), true);
}

void BoosterDraws::Give(const Cards& cards, const std::string& boosterId) {
    OnPackOpened news{boosterId};
    std::set<int32_t> cars;
    for (const int32_t id : cards) {
        const auto card = Catalogue().GetItemFromInternalDB(id);
        if (card && card->itemType == InventoryItem::JOKER) {
            AddJoker(card->gTcategory);
            continue;
        }
        const auto given = m_player.GiveCard(id);
        if (!given || given->ItemType() != InventoryItem::CAR) continue;
        ++news.totalBlueprints;
        cars.insert(id);
    }
    news.uniqueBlueprints = static_cast<int32_t>(cars.size());
    EventService::Raise(news);
}

// Jokers are no cards of the inventory: they stand in for any blueprint of their category.
void BoosterDraws::AddJoker(int32_t category) {
    std::vector<int32_t>& jokers = m_player.User.JokersPerCarCategory;
    const auto place = static_cast<size_t>(std::max(0, category));
    if (jokers.size() <= place) jokers.resize(place + 1);
    ++jokers[place];
    m_player.RequestSaveUser();
}

BoosterDraws::Cards BoosterDraws::GivePack(Cards cards) {
    for (const int32_t id : cards) m_player.GiveCard(id);
    return cards;
}

BoosterDraws::Cards BoosterDraws::GetVivazePack() {
    constexpr int32_t kCar = 1008;
    const auto owned = m_player.Inventory.GetItemById(kCar);
    const auto car = owned ? owned : Catalogue().GetItemFromDB(kCar);
    if (!car) return {};
    return GivePack(Cards(static_cast<size_t>(std::max(0, car->CardThreshold - car->Count())), kCar));
}

} // namespace torvane
