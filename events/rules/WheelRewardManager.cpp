/*
 * Fills the prize wheel and remembers it for the day. GetConfig returns the stored wheel if it
 * still holds; otherwise it loads the reward tables once, draws a mix of rare and common prizes,
 * and has Resolve replace placeholder names by a real booster or card before the result is stored.
 * What the player sees is therefore settled when the wheel is filled, not when it is spun.
 * ForgetConfig drops the stored wheel, so the next call draws a new one.
 */
#include "events/rules/WheelRewardManager.h"

#include "backend/client/BackendContentService.h"
#include "backend/client/content/AllItemsContent.h"
#include "backend/client/content/BundlesContent.h"
#include "cards/items/DatabaseService.h"
#include "core/time/GameClock.h"
#include "engine/base/Contains.h"
#include "engine/base/FindIn.h"
#include "engine/base/Format.h"
#include "engine/base/ParseNumber.h"
#include "engine/platform/StoredRecord.h"
#include "events/rules/DailyPrizes.h"
#include "player/progress/LeagueUpService.h"

namespace torvane {
namespace {

constexpr const char* kConfig = "WheelConfig";
// The number of a category follows: "RANDOMBLUEPRINT_3" asks for a car of category 3.
constexpr std::string_view kRandomBlueprint = "RANDOMBLUEPRINT_";

struct EpicBooster {
    std::string name;
    int32_t league = 0;
    bool isThematic = false;
    std::vector<int32_t> epics;
};

// Makes one booster from each bundle, with the epic cards that name it in the catalogue,
// blueprints left out. The bundle's own list serves only when the catalogue gives none, so the
// epics can still be empty.
std::vector<EpicBooster> FindEpics(const std::vector<BundlesContent>& bundles,
                                   const std::vector<AllItemsContent>& catalogue) {
    std::vector<EpicBooster> boosters;
    for (const BundlesContent& bundle : bundles) {
        EpicBooster booster{bundle.BundleId, bundle.league, bundle.thematic, {}};
        for (const AllItemsContent& card : catalogue) {
            const bool isEpic = card.CardRarity == static_cast<int32_t>(CardRarity::EPIC);
            if (!isEpic || card.ItemSubCategory == "Blue_print") continue;
            if (Contains(card.BundleId, bundle.BundleId)) {
                booster.epics.push_back(card.ID);
            }
        }
        if (booster.epics.empty()) booster.epics = bundle.Epic;
        boosters.push_back(std::move(booster));
    }
    return boosters;
}

// Those that the player's league has reached. The more epic cards one has, the likelier it is.
const EpicBooster& DrawBooster(const std::vector<EpicBooster>& boosters, int32_t league, Random& random) {
    const auto weigh = [league](const EpicBooster& booster) {
        // League numbers fall as the player climbs: in league 3 he can draw from boosters of
        // leagues 3, 4 and 5, but not of 2. Thematic ones and those without epics weigh 0.
        const bool isEligible = !booster.isThematic && booster.league >= league;
        return isEligible ? static_cast<int32_t>(booster.epics.size()) : 0;
    };
    if (const EpicBooster* drawn = random.PickByWeight(boosters, weigh)) return *drawn;
    const auto* fallback = FindIn(boosters, "LVL2", &EpicBooster::name);
    // GenerateRandomEpic relies on getting at least one epic, so an empty fallback must not be
    // returned. The result points into the given list, which has to outlive it.
    if (!fallback || fallback->epics.empty()) throw std::runtime_error("There is no epic card to win");
    return *fallback;
}

} // namespace

Task<WheelConfigData> WheelRewardManager::GetConfig(bool free, int32_t league, Random& random) {
    const DateTime now = Now();
    const auto last = GetRecord<WheelConfigData>(System<Settings>(), kConfig);
    // One record serves both kinds, so a wheel of the other kind doesn't count and gets replaced.
    // The league isn't compared: who changes league keeps the wheel of that day. A record dated
    // after today is kept too.
    if (last && last->Free == free && DateOf(last->LastUpdated) >= DateOf(now)) co_return *last;
    if (!m_reward) co_await LoadContent();
    WheelConfigData config{now, free, Format("{0} {1}", free ? "Free" : "Paid", league), {}};
    for (CalendarReward& reward : DrawRewards(free, league, random)) {
        // Taken before the entry is added, so ID and slot count from 0 in the order drawn.
        const auto slot = static_cast<int32_t>(config.Entries.size());
        WheelEntryData entry{.ID = slot, .Reward = co_await Resolve(std::move(reward), random), .SlotIndex = slot};
        entry.Name = Format("{0}, prize {1}", config.ID, slot);
        config.Entries.push_back(std::move(entry));
    }
    // Only once each prize is resolved: if one of them throws, no half-filled wheel is stored.
    SetRecord(System<Settings>(), kConfig, config);
    co_return config;
}

void WheelRewardManager::ForgetConfig() { System<Settings>().DeleteKey(kConfig); }

Task<> WheelRewardManager::LoadContent() {
    m_reward = co_await System<BackendContentService>().GetConstant<WheelReward>("WheelRewards");
    for (auto* table :
         {&m_reward->FreeRewards, &m_reward->FreeRareRewards, &m_reward->PaidRewards, &m_reward->PaidRareRewards}) {
        // Done for each row right after loading, since DrawRewards takes the rows as they are.
        for (std::vector<CalendarReward>& league : *table) KeepKnown(league);
    }
}

std::vector<CalendarReward> WheelRewardManager::DrawRewards(bool free, int32_t league, Random& random) const {
    const auto row = [&](const WheelReward::Table& table) {
        // The row is counted from the lowest league up. A league without one throws here rather
        // than reading past the table.
        return random.Shuffle(table.at(static_cast<size_t>(league)));
    };
    const auto common = row(free ? m_reward->FreeRewards : m_reward->PaidRewards);
    std::vector<CalendarReward> drawn = row(free ? m_reward->FreeRareRewards : m_reward->PaidRareRewards);
    // A negative number of slots would become a huge size, hence the 0. With two rare slots and
    // five rare prizes, two are kept and four common ones follow; with only one rare prize, five
    // do.
    drawn.resize(std::min({drawn.size(), kSlots, static_cast<size_t>(std::max(0, m_reward->rareRewardSlots))}));
    const size_t missing = kSlots - drawn.size();
    // Guards the copy below, which would otherwise run past the end of the common prizes.
    if (common.size() < missing) throw std::runtime_error("The wheel hasn't six prizes");
    drawn.insert(drawn.end(), common.begin(), common.begin() + static_cast<ptrdiff_t>(missing));
    // Shuffled once more, or the rare prizes would sit in the first slots each time.
    return random.Shuffle(drawn);
}

// A reward that names no placeholder comes back unchanged. For a thematic one only the booster's
// name is replaced, while epics and blueprints become new rewards that take over just the amount.
Task<CalendarReward> WheelRewardManager::Resolve(CalendarReward reward, Random& random) const {
    if (reward.BoosterId == "RANDOMEPIC") co_return co_await GenerateRandomEpic(reward.Amount, random);
    if (reward.BoosterId == "RANDOMTHEMATIC") {
        constexpr std::array kBoosters{"THEMATIC_DRIVER", "THEMATIC_FACTORY", "THEMATIC_MARKETING",
                                       "THEMATIC_RACING_CREW"};
        reward.BoosterId = random.Pick(kBoosters);
    } else if (reward.BoosterId.starts_with(kRandomBlueprint)) {
        // A view into reward, which this coroutine holds by value, so it stays valid until the
        // number is read. Text that isn't a number gives category 0.
        const std::string_view category = std::string_view(reward.BoosterId).substr(kRandomBlueprint.size());
        co_return GenerateRandomBlueprint(reward.Amount, ParseNumber(category).value_or(0), random);
    }
    co_return reward;
}

CalendarReward WheelRewardManager::GenerateRandomBlueprint(int32_t amount, int32_t GtCategory, Random& random) const {
    ItemList cars = System<DatabaseService>().GetAllActiveItemsByType(InventoryItem::CAR);
    std::erase_if(cars, [&](const auto& car) { return car->GTcategory() != GtCategory; });
    // The prize carries the Id of the car drawn among the active ones of that category.
    return {.Amount = amount, .CardId = random.Pick(cars)->Id()};
}

Task<CalendarReward> WheelRewardManager::GenerateRandomEpic(int32_t amount, Random& random) const {
    BackendContentService& content = System<BackendContentService>();
    const auto catalogue = co_await content.GetContents<AllItemsContent>(AllItemsContent::kContentType);
    const auto bundles = co_await content.GetContents<BundlesContent>(BundlesContent::kContentType);
    // Kept in a variable because DrawBooster returns a reference into it.
    const auto boosters = FindEpics(bundles, catalogue);
    // The player's league as it is now, by its falling number, unlike the row index that GetConfig
    // gets.
    const EpicBooster& booster =
        DrawBooster(boosters, static_cast<int32_t>(System<LeagueUpService>().PlayerLeague()), random);

    std::vector<int32_t> candidates = booster.epics;
    // Cards at their highest level are left out; one that he doesn't own yet stays in.
    std::erase_if(candidates, [this](int32_t id) {
        const auto own = m_player.Inventory.GetItemById(id);
        return own && own->IsMaxLevel();
    });
    // When he has them all at the highest level, they all take part again, so there is still a
    // prize.
    if (candidates.empty()) candidates = booster.epics;
    const int32_t* drawn = random.PickByWeight(candidates, [&](int32_t id) {
        const auto* card = FindIn(catalogue, id, &AllItemsContent::ID);
        // A card from the bundle's own list may be absent from the catalogue and then weighs 0. If
        // nothing can be drawn by weight, the first candidate is taken; there is one, as
        // DrawBooster returns no booster without epics.
        return card ? card->Weight : 0;
    });
    co_return CalendarReward{.Amount = amount, .CardId = drawn ? *drawn : candidates.front()};
}

} // namespace torvane
