/*
 * Loads what the local server knows, from cards and boosters to the calendar, the ladder and the
 * other teams, and finds single entries in it. Everything is read in the constructor, which throws
 * on boosters or rivals that later code couldn't work with. The lookups hand out pointers into
 * these lists, so the lists must stay as they are afterwards.
 */
#include "backend/local/ServerContent.h"

#include "core/content/BuiltInData.h"
#include "engine/base/FindIn.h"
#include "engine/scene/TextResource.h"
#include "engine/scene/World.h"

namespace torvane {

ServerContent::ServerContent() : m_documents(System<ContentDocuments>()) {
    items = ReadAll<AllItemsContent>();
    boosters = ReadAll<BoosterContent>();
    events = ReadAll<RacingEventsContent>();
    CheckBoosters();
    calendar = EventCalendar(ParseJson<std::vector<EventCalendar::Row>>(ReadText("eventCalendar")));
    for (CircuitVO& circuit : ReadBuiltInData<std::vector<CircuitVO>>("Circuits")) circuits.Add(std::move(circuit));
    ladder = LeagueLadder(
        Constant<std::vector<std::vector<int32_t>>>("metadata.cloudCodeConstants.DivisionPromotionPointsCondition"));
    rivals = ParseJson<RivalTeams>(ReadText("rivalTeams"));
    // `CardsAt` in RivalLeague.cpp takes the last division at or below a team's points, so there
    // has to be one for 0.
    if (rivals.Divisions.empty() || rivals.Divisions.front().LeaguePoints > 0) {
        throw JsonError("nobody knows what teams without league points have in use", "rivalTeams.Divisions");
    }
    // Of two items with the same id the first is found, as `emplace` doesn't overwrite.
    for (size_t i = 0; i < items.size(); ++i) m_placeById.emplace(items[i].ID, i);
}

void ServerContent::CheckBoosters() const {
    constexpr int32_t kMostCards = 10000;
    for (const BoosterContent& booster : boosters) {
        for (const int32_t count : {booster.Commune, booster.Rare, booster.Epic, booster.Blueprint}) {
            // 0 and 10000 still pass, -1 and 10001 throw.
            if (count >= 0 && count <= kMostCards) continue;
            throw JsonError("it can't hold " + std::to_string(count) + " cards", "metadata.booster." + booster.Name);
        }
    }
}

const AllItemsContent* ServerContent::FindItem(int32_t id) const {
    const auto found = m_placeById.find(id);
    return found == m_placeById.end() ? nullptr : &items[found->second];
}

bool ServerContent::IsCar(int32_t id) const {
    const AllItemsContent* card = FindItem(id);
    return card && TypeOf(*card) == InventoryItem::CAR;
}

const RacingEventsContent* ServerContent::FindEvent(std::string_view name) const {
    return FindIn(events, name, &RacingEventsContent::_id);
}

ContentCards ServerContent::CardsGivenAt(DateTime time) const {
    const auto dateOf = [](const AllItemsContent& card) { return ParseDate(card.Date).value_or(DateTime{}); };
    // A time before the earliest date is moved up to it, so active cards of that date are given
    // even then. A date that can't be read counts as 1970. An empty list has no minimum, hence the
    // test.
    if (!items.empty()) time = std::max(time, std::ranges::min(items | std::views::transform(dateOf)));
    ContentCards cards;
    for (const AllItemsContent& card : items) {
        if (!card.Inactive && dateOf(card) <= time) cards.push_back(&card);
    }
    return cards;
}

std::string ServerContent::ReadText(const std::string& name) {
    World& world = World::Current();
    const auto file = System<Resources>().Find<TextResource>("OfflineContents/" + name);
    if (!file) throw std::runtime_error("There is no content " + name);
    // The dates are filled in by the clock at the time of reading; moving it later doesn't change
    // the text.
    return FillInDates(file->text, world.clock.UtcNow());
}

} // namespace torvane
