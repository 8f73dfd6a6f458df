/*
 * Sends the seated researchers to look for car parts and hands out what they find. MakePlan turns
 * the team into a duration, rarity shares and fields, and Start fixes these in a job, so that
 * later changes of the team don't alter it. Collect draws the finds from the job alone and gives
 * them to RewardClaims with Settle as a callback. Settle empties the seats, ends the job and tells
 * the listeners.
 */
#include "hq/rules/Research.h"

#include "analytics/GameNotificationsFactory.h"
#include "core/events/EventService.h"
#include "core/time/GameClock.h"
#include "engine/base/Contains.h"
#include "engine/base/LetterCase.h"
#include "engine/base/Log.h"
#include "player/PlayerEvents.h"

#include <numeric>

namespace torvane {
namespace {

// In the order in which a job counts them.
struct Field {
    Subcategory researcher;
    InventoryItem type;
    std::array<Subcategory, 3> parts;
};
// ResearchBlueprints is read by this index: 1, 2, 0 means one researcher for aero, two for chassis
// and none for engines. In another order, stored jobs would bring the wrong parts.
constexpr std::array kFields{Field{Subcategory::RESEARCHER_AERO,
                                   InventoryItem::AERO,
                                   {Subcategory::REAR_WING, Subcategory::FRONT_SPOILER, Subcategory::DIFFUSER}},
                             Field{Subcategory::RESEARCHER_CHASSIS,
                                   InventoryItem::CHASSIS,
                                   {Subcategory::SUSPENSION, Subcategory::BRAKE, Subcategory::STEERING}},
                             Field{Subcategory::RESEARCHER_ENGINE,
                                   InventoryItem::ENGINE,
                                   {Subcategory::ENGINE_BLOCK, Subcategory::EXHAUST, Subcategory::GEARBOX}}};

// With shares of 60, 30, 10 a roll up to 60 is common, 61 to 90 is rare and what lies above is
// epic. It relies on shares without negative numbers, as SharesOf makes them.
CardRarity DrawRarity(const Research::Shares& shares, Random& random) {
    const int32_t roll = random.Range(1, 101);
    if (roll <= shares[0]) return CardRarity::COMMON;
    return roll <= shares[0] + shares[1] ? CardRarity::RARE : CardRarity::EPIC;
}

int32_t CopiesOf(CardRarity rarity) {
    switch (rarity) {
        case CardRarity::COMMON: return 6;
        case CardRarity::RARE: return 3;
        default: return 1;
    }
}

ItemList PartsOf(const Field& field) {
    ItemList parts = System<DatabaseService>().GetAllItems();
    std::erase_if(parts, [&](const auto& card) {
        return card->ItemType() != field.type || !Contains(field.parts, card->ItemSubCategory());
    });
    return parts;
}

// The rarity is drawn before the card, so the number of cards the catalogue has of each rarity
// doesn't change the odds.
Reward Find(const ItemList& parts, const Research::Shares& shares, Random& random) {
    const CardRarity rarity = DrawRarity(shares, random);
    ItemList candidates;
    std::ranges::copy_if(parts, std::back_inserter(candidates),
                         [rarity](const auto& card) { return card->Rarity() == rarity; });
    return Reward::Card(random.Pick(candidates)->Id(), CopiesOf(rarity));
}

// Counts copies, not finds: two common finds add 12.
OnResearchCollected CountFinds(const Rewards& finds) {
    OnResearchCollected news;
    for (const Reward& find : finds) {
        switch (System<DatabaseService>().GetItemFromInternalDB(find.id)->cardRarity) {
            case CardRarity::COMMON: news.commonCards += find.count; break;
            case CardRarity::RARE: news.rareCards += find.count; break;
            default: news.epicCards += find.count;
        }
    }
    return news;
}

} // namespace

Research::Research() {
    m_jobs.changed.Add(*this, [this] { LimitWait(); });
}

// The job doesn't say how much its team sped it up, so the limit is the full time of its
// researchers: two get twice kTimeEach.
void Research::LimitWait() {
    for (const TimedEvent& job : m_jobs.GetTimedEvents(TimedEvent::kResearch)) {
        const auto researchers = std::accumulate(job.ResearchBlueprints.begin(), job.ResearchBlueprints.end(), 0);
        m_jobs.LimitWait(job, researchers * kTimeEach);
    }
}

// Seated or not, since no slot is looked at here; none while their building is at level 0.
ItemList Research::Researchers() {
    const UserService& player = System<UserService>();
    if (player.GetBuildingLevel(BuildingType::RESEARCH_TEAM) == 0) return {};
    return player.Inventory.Where(
        [](const Item& card) { return card.ItemType() == InventoryItem::RESEARCH && card.IsHuman(); });
}

Research::Plan Research::MakePlan(const std::array<std::shared_ptr<Item>, kPlaces>& team) {
    Plan plan;
    int32_t rare = 0;
    int32_t epic = 0;
    int32_t faster = 0;
    for (size_t i = 0; i < kPlaces; ++i) {
        if (!team[i]) continue;
        plan.fields[i] = team[i]->ItemSubCategory();
        plan.duration += kTimeEach;
        for (const CharacterStats& stat : team[i]->ItemStats) {
            // Names are compared in lower case, and each value loses its fraction before it is
            // added: 20.9 and 10 make 30.
            const std::string name = ToLowerCase(stat.name);
            const auto value = static_cast<int32_t>(stat.value);
            if (name == "boost_rare") rare += value;
            if (name == "boost_epic") epic += value;
            if (name == "time_research") faster += value;
        }
    }
    // Without researchers the rarity stays empty, and Start takes that as its sign to refuse. The
    // check must come before the speed-up, because a team with 100 percent off has a duration of
    // zero too.
    if (plan.duration.count() == 0) return plan;
    // For three researchers at 6 hours each, 50 percent off turns 18 hours into 9. Multiplying
    // before dividing keeps the whole-number arithmetic exact for longer.
    plan.duration = plan.duration * (100 - std::clamp(faster, 0, 100)) / 100;
    // Common can fall below zero here: 80 rare and 40 epic leave -20. The job stores it like that,
    // and SharesOf evens it out at the draw.
    plan.rarity = {100 - rare - epic, rare, epic};
    return plan;
}

std::array<std::shared_ptr<Item>, Research::kPlaces> Research::Team() const {
    const DepartmentSlots& slots = System<DepartmentSlots>();
    const DepartmentSlots::Slots places = slots.SlotsOf(BuildingType::RESEARCH_TEAM);
    std::array<std::shared_ptr<Item>, kPlaces> team;
    for (size_t i = 0; i < std::min(kPlaces, places.size()); ++i) team[i] = slots.CardIn(*places[i]);
    return team;
}

Research::Plan Research::GetPlan() const { return MakePlan(Team()); }

Research::Shares Research::SharesOf(const std::vector<int32_t>& rarity) {
    // Fewer than three numbers mean all common. Epic is bounded first, so the room left for rare
    // is never negative and the three always add up to 100.
    if (rarity.size() < 3) return {100, 0, 0};
    const int32_t epic = std::clamp(rarity[2], 0, 100);
    const int32_t rare = std::clamp(rarity[1], 0, 100 - epic);
    return {100 - rare - epic, rare, epic};
}

// The job stores only how many worked in each field, so the seats are worked out again from those
// counts and from who sits there now.
std::array<Subcategory, Research::kPlaces> Research::FieldsOf(const TimedEvent& job) const {
    std::vector<Subcategory> rest;
    for (size_t i = 0; i < std::min(kFields.size(), job.ResearchBlueprints.size()); ++i) {
        rest.insert(rest.end(), static_cast<size_t>(std::max(0, job.ResearchBlueprints[i])), kFields[i].researcher);
    }
    std::array<Subcategory, kPlaces> fields = GetPlan().fields;
    // A seated researcher uses up one entry of his kind, and one the job doesn't account for
    // becomes DEFAULT. If the job has one aero and two chassis and a chassis card was taken out,
    // one chassis entry is left over.
    for (Subcategory& field : fields) {
        const auto found = std::ranges::find(rest, field);
        if (found == rest.end()) {
            field = Subcategory::DEFAULT;
        } else {
            rest.erase(found);
        }
    }
    const DepartmentSlots& slots = System<DepartmentSlots>();
    const DepartmentSlots::Slots places = slots.SlotsOf(BuildingType::RESEARCH_TEAM);
    // Entries left over go to open seats without a field, from the first on; when the seats run
    // out, the remainder isn't shown.
    for (size_t i = 0; i < std::min(kPlaces, places.size()) && !rest.empty(); ++i) {
        if (fields[i] != Subcategory::DEFAULT || !slots.IsOpen(*places[i])) continue;
        fields[i] = rest.front();
        rest.erase(rest.begin());
    }
    return fields;
}

bool Research::Start() {
    const Plan plan = GetPlan();
    // A job that is over but not yet collected also stands in the way of a new one.
    if (plan.rarity.empty() || Job()) return false;
    TimedEvent job{.EventID = TimedEvent::kResearch, .EndTime = Now() + plan.duration, .ResearchRarity = plan.rarity};
    std::vector<Subcategory> researchers;
    std::ranges::copy_if(plan.fields, std::back_inserter(researchers),
                         [](Subcategory field) { return field != Subcategory::DEFAULT; });
    job.SetResearchBlueprints(researchers);
    LaboratoryJobs::Begin(std::move(job), GameNotificationsFactory::CreateResearchCompletedNotification());
    // Raised after the job has been added, so that listeners can find it.
    EventService::Raise(OnResearchStarted{});
    return true;
}

// Brings one find for each researcher, grouped by field. A count that is missing, zero or negative
// brings none.
Rewards Research::Draw(const TimedEvent& job, Random& random) {
    const Shares shares = SharesOf(job.ResearchRarity);
    Rewards finds;
    for (size_t i = 0; i < std::min(kFields.size(), job.ResearchBlueprints.size()); ++i) {
        const ItemList parts = PartsOf(kFields[i]);
        for (int32_t count = job.ResearchBlueprints[i]; count > 0; --count) {
            finds.push_back(Find(parts, shares, random));
        }
    }
    return finds;
}

Task<bool> Research::Collect() {
    const std::optional<TimedEvent> job = Job();
    if (LaboratoryJobs::StateOf(job) != LaboratoryJobs::State::Over) {
        Log::Error("Trying to collect but research isn't done.");
        co_return false;
    }
    // Drawn once and captured by value, so that the cards claimed and the cards Settle reports are
    // the same.
    const Rewards finds = Draw(*job, World::Current().random);
    co_return co_await System<RewardClaims>().Claim(finds, [this, finds] { return Settle(finds); });
}

bool Research::Settle(const Rewards& finds) {
    // Looked up again rather than carried over, since the job may have ended while the claim was
    // under way; then nothing is settled.
    const std::optional<TimedEvent> job = Job();
    if (!job) return false;
    // Frees the seats of those who sit there now, which need not be the team that started.
    for (const auto& researcher : Team()) {
        if (researcher) m_player.RemoveItemFromSlot(researcher);
    }
    LaboratoryJobs::End(*job, GameNotificationsFactory::CreateResearchCompletedNotification());
    // Comes last, so listeners meet empty seats and an ended job.
    EventService::Raise(CountFinds(finds));
    return true;
}

} // namespace torvane
