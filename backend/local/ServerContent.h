#pragma once
#include "backend/client/ContentDocuments.h"
#include "backend/client/content/AllItemsContent.h"
#include "backend/client/content/BoosterContent.h"
#include "backend/client/content/RacingEventsContent.h"
#include "backend/local/EventCalendar.h"
#include "core/content/CircuitVO.h"
#include "core/content/DataModel.h"
#include "core/kinds/LeagueLadder.h"
#include "engine/base/Json.h"
#include "engine/base/Random.h"

#include <unordered_map>

namespace torvane {

// What the teams that the player meets are made of.
struct RivalTeams {
    struct TeamName {
        std::string Name;
        std::string Flag;
        MEMBERS(Name, Flag)
    };
    // One that fills the rankings.
    struct CrowdTeam : TeamName {
        int32_t LeaguePoints = 0;
        DERIVED_MEMBERS(TeamName, LeaguePoints)
    };
    struct CardInUse {
        int32_t Id = 0;
        int32_t Level = 0;
        int32_t Slot = 0;
        MEMBERS(Id, Level, Slot)
    };
    // What a typical player has in use when he gets to a division, or so far within the top one.
    struct DivisionCards {
        int32_t LeaguePoints = 0;
        std::vector<CardInUse> Cards;
        MEMBERS(LeaguePoints, Cards)
    };

    // The player races against these.
    std::vector<TeamName> Names;
    std::vector<CrowdTeam> Crowd;
    std::vector<DivisionCards> Divisions;
    // How far a flag's country is ahead of UTC.
    std::map<std::string, int32_t> UtcHours;
    MEMBERS(Names, Crowd, Divisions, UtcHours)
};

using ContentCards = std::vector<const AllItemsContent*>;

inline InventoryItem TypeOf(const AllItemsContent& card) {
    return AllItemsContent::GetInventoryItemType(card.ItemType);
}

// One of some cards, by their weights. Where none has any, the last one.
inline const AllItemsContent* DrawCard(Random& random, const ContentCards& cards) {
    const AllItemsContent* drawn = random.PickByWeight(cards, &AllItemsContent::Weight);
    return drawn ? drawn : cards.back();
}

// The documents that the backend itself works with.
class ServerContent {
public:
    ServerContent();

    std::vector<AllItemsContent> items;
    std::vector<BoosterContent> boosters;
    std::vector<RacingEventsContent> events;
    EventCalendar calendar;
    DataModel<CircuitVO> circuits;
    LeagueLadder ladder;
    RivalTeams rivals;

    // None for what doesn't exist.
    const AllItemsContent* FindItem(int32_t id) const;
    bool IsCar(int32_t id) const;
    const RacingEventsContent* FindEvent(std::string_view name) const;
    // What players can get at that time. A clock that stands before the first of them is wrong, and no reason to give
    // nothing.
    template <class Condition>
    ContentCards CardsGivenAt(DateTime time, Condition&& condition) const {
        ContentCards cards = CardsGivenAt(time);
        std::erase_if(cards, [&](const AllItemsContent* card) { return !condition(*card); });
        return cards;
    }
    // All documents of that kind.
    template <class T>
    std::vector<T> ReadAll() const {
        std::vector<T> all;
        for (const ContentDocuments::Document& document : m_documents.All()) {
            if (document.id.starts_with(std::string(T::kContentType) + '.')) {
                all.push_back(FromJson<T>(*document.content));
            }
        }
        return all;
    }

    // The value of a constant ("metadata.shop.ShopConstants").
    template <class T>
    T Constant(const std::string& id) const {
        const std::shared_ptr<const JsonValue> document = m_documents.Get(id);
        if (!document) throw std::runtime_error("There is no content " + id);
        return Value<T>({id, document}, "data");
    }
    // What one of a document's members holds as JSON text. Errors name the document.
    template <class T>
    static T Value(const ContentDocuments::Document& document, const char* member) {
        try {
            const JsonValue* text = document.content->Find(member);
            if (!text) throw JsonError(std::string("there is no ") + member);
            return ParseJson<T>(text->AsText());
        } catch (const JsonError& error) {
            throw error.Inside(document.id);
        }
    }
    const ContentDocuments& Documents() const { return m_documents; }
    // A file beside the documents, with today's dates.
    static std::string ReadText(const std::string& name);

private:
    void CheckBoosters() const;
    ContentCards CardsGivenAt(DateTime time) const;

    const ContentDocuments& m_documents;
    std::unordered_map<int32_t, size_t> m_placeById;
};

} // namespace torvane
