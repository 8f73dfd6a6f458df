/*
 * Fetches the day's offers from the backend, makes the stock out of them and the discount
 * calendar, and answers questions about it. Load shares a running request or starts LoadAnew,
 * which stores the answer, notes the day's offers in the player's record and ends in Rebuild. From
 * then on BeginFrame renews them when the day changes. The getters read m_stock, which Rebuild
 * replaces as a whole, so pointers to its items hold only until the next change. Booster counts
 * and drop rates come from m_contents instead and are 0 until it is there.
 */
#include "shop/rules/ShopCatalogue.h"

#include "analytics/GameNotificationsFactory.h"
#include "analytics/GameNotificationsManager.h"
#include "backend/client/BackendContentService.h"
#include "backend/client/MatchMakingMicroserviceClient.h"
#include "backend/client/content/BlueprintDropRatesContent.h"
#include "backend/client/content/BoosterContent.h"
#include "cards/items/DatabaseService.h"
#include "core/events/EventService.h"
#include "engine/base/FindIn.h"
#include "engine/scene/Failure.h"
#include "player/progress/LeagueUpService.h"
#include "player/time/TimeService.h"
#include "shop/rules/ShopEvents.h"
#include "shop/rules/ShopMemory.h"

namespace torvane {
namespace {

// The subscribers' gift may be a blueprint too, but it isn't one of those on sale.
bool IsDailyBlueprint(const ShopItemData& item) {
    return item.Offer == OfferType::BLUEPRINT && item.ItemId != ShopItemData::kVipGift;
}

} // namespace

// The documents that go with the backend's answer.
struct ShopCatalogue::Contents {
    std::vector<DiscountCalendarContent> discounts;
    std::vector<BoosterContent> boosters;
    std::vector<BlueprintDropRatesContent> dropRates;
};

Task<bool> ShopCatalogue::Load() {
    // An account that was deleted has no shop.
    if (System<BackendClient>().PlayerId() == 0) co_return false;
    // This must come before the check of the day: whoever calls during a request gets its result,
    // not a second request.
    if (m_running && !m_running->IsDone()) co_return co_await *m_running;
    if (HasTodaysOffers()) {
        Rebuild();
        co_return true;
    }
    // The old task can be replaced here, since one that isn't done has already returned above.
    m_running = LoadAnew();
    co_return co_await *m_running;
}

Task<std::shared_ptr<const ShopCatalogue::Contents>> ShopCatalogue::LoadContents() {
    BackendContentService& documents = System<BackendContentService>();
    // Filled apart from m_contents, so the catalogue doesn't hold half a set while the three
    // requests run one after another.
    const auto contents = std::make_shared<Contents>();
    contents->discounts =
        co_await documents.GetContents<DiscountCalendarContent>(DiscountCalendarContent::kContentType);
    contents->boosters = co_await documents.GetContents<BoosterContent>("metadata.booster");
    contents->dropRates = co_await documents.GetContents<BlueprintDropRatesContent>("metadata.blueprintDropRates");
    co_return contents;
}

Task<bool> ShopCatalogue::LoadAnew() {
    constexpr int kTries = 5;
    // Both are taken before the first wait. If midnight passes during the request, the offers
    // count for the day on which they were asked for, and BeginFrame sees that they are old.
    const int record = m_player.RecordNumber();
    const std::chrono::sys_days day = Today();
    try {
        std::optional<ShopMicroserviceResult> answer = co_await MSCallHelper::SecureRequest(
            MatchMakingMicroserviceClient::UpdateShopWeek(m_player.User.PlayerId, ""), false, kTries);
        if (!answer) throw std::runtime_error("The backend doesn't answer");
        const auto contents = co_await LoadContents();
        // The player's record may have been exchanged during the waits; the answer then belongs to
        // another one and is dropped. Up to here no member has changed, so a failure leaves the
        // offers of before as they were.
        if (record != m_player.RecordNumber()) co_return false;
        m_contents = contents;
        TakeAnswer(std::move(*answer));
    } catch (...) {
        LogFailure("The shop's offers", std::current_exception());
        co_return false;
    }
    // The steps below need m_day and m_contents: TakeNewOffers files the offers under that day,
    // and the discounts are looked up by it. From here on IsLoaded is true for this record.
    m_record = record;
    m_day = day;
    // All countdowns to the next midnight begin anew.
    System<TimeService>().GenerateConstants();
    TakeNewOffers(m_answer);
    CallForDiscounts();
    Rebuild();
    co_return true;
}

// What cash costs stays as it was where an answer lacks it.
void ShopCatalogue::TakeAnswer(ShopMicroserviceResult answer) {
    // A reference into the answer, so the constants must be copied before the answer is moved at
    // the end. Both have to be above zero, as DirectPurchasePrice divides by one and multiplies by
    // the other.
    const ShopConstantsData& constants = answer.shopConstant;
    if (constants.directPurchaseMaxSoft > 0 && constants.directPurchaseHardPrice > 0) {
        m_constants = constants;
    } else {
        Log::Error("The shop doesn't tell what cash costs; the price of before stays");
    }
    m_answer = std::move(answer);
}

// The backend announces a day's offers until it has them in the record. The player has them once.
void ShopCatalogue::TakeNewOffers(const ShopMicroserviceResult& answer) {
    ShopMemory& memory = m_player.Part<ShopMemory>();
    // The day goes into the list only if the backend announces new offers; otherwise a later
    // answer of the same day can still bring them.
    if (!answer.newOffers || !memory.ShopDays.Add(m_day)) return;
    memory.DailyOffersData = answer.DailyOffers;
    // The counters go back to zero but keep their number. BoughtToday takes a counter beyond the
    // end as zero, so more offers than counters do no harm.
    memory.BoughtOffers.assign(memory.BoughtOffers.size(), 0);
    // The midnight that ends the offers: those of 5 May get 6 May, 0:00.
    memory.ShopDate = DateTime(m_day + std::chrono::days{1});
    m_player.RequestSaveUser();
}

const DiscountCalendarContent* ShopCatalogue::DiscountsOfDay() const {
    // Day() is an optional, so m_day is wrapped to compare like with like. m_contents has to be
    // set by now.
    return FindIn(m_contents->discounts, std::optional(m_day), &DiscountCalendarContent::Day);
}

// Back to the shop on the next day with lower prices.
void ShopCatalogue::CallForDiscounts() const {
    constexpr std::chrono::hours kMorning{10};
    std::optional<std::chrono::sys_days> next;
    for (const DiscountCalendarContent& entry : m_contents->discounts) {
        const std::optional<std::chrono::sys_days> day = entry.Day();
        // An empty optional is less than any day, so entries without one drop out here. On the
        // 5th, entries for the 9th, the 3rd and the 7th leave the 7th, and the notification is set
        // for ten o'clock that morning.
        if (day > m_day) next = std::min(next.value_or(*day), *day);
    }
    if (!next) return;
    System<GameNotificationsManager>().ScheduleNotification(GameNotificationsFactory::CreateNewCROfferNotification(),
                                                            DateTime(*next) + kMorning);
}

void ShopCatalogue::Rebuild() {
    ShopStock stock = ShopStock::Make(m_answer, DiscountsOfDay());
    for (ShopItemData& item : stock.shopItems) {
        // The discount on trial replaces that of the calendar. Since the stock is made afresh from
        // the answer each time, a trial of 0 brings the calendar's back.
        if (m_triedDiscount > 0 && item.IsBlueprintBooster()) item.Discount = m_triedDiscount;
    }
    // Load calls this even when nothing is new. Without the comparison each such call would raise
    // the event and make pointers into the stock invalid.
    if (stock == m_stock) return;
    m_stock = std::move(stock);
    EventService::Raise(OnShopChanged{});
}

void ShopCatalogue::BeginFrame() {
    constexpr double kPause = 60;
    const double time = World::Current().clock.UnscaledTime();
    // Only renews what was loaded for this record; the first load is left to whoever needs the
    // shop. The next try is set before the request, so a failing backend is asked once a minute
    // and not in each frame.
    if (!IsLoaded() || m_day == Today() || time < m_nextTry) return;
    m_nextTry = time + kPause;
    Forget(Load());
}

const ShopItemData* ShopCatalogue::Find(const std::string& itemId) const {
    // Where an id occurs twice, the shop's own items come before the timed offers.
    for (const std::vector<ShopItemData>* items : {&m_stock.shopItems, &m_stock.timedOffers}) {
        const auto found = std::ranges::find(*items, itemId, &ShopItemData::ItemId);
        if (found != items->end()) return &*found;
    }
    return m_stock.dailyVideoOffer.ItemId == itemId ? &m_stock.dailyVideoOffer : nullptr;
}

bool ShopCatalogue::BlueprintIsAvailableInShop(int32_t car) const {
    const auto* offer = FindWhere(
        m_stock.shopItems, [car](const ShopItemData& item) { return IsDailyBlueprint(item) && item.CardId == car; });
    return offer && !offer->IsLocked() && offer->IsPurchasable();
}

bool ShopCatalogue::BlueprintCategoryAvailableInShop(int32_t category) const {
    // Unlike BlueprintIsAvailableInShop, this counts blueprints that are locked or already bought
    // up.
    return std::ranges::any_of(m_stock.shopItems, [category](const ShopItemData& item) {
        if (!IsDailyBlueprint(item)) return false;
        const auto car = System<DatabaseService>().GetItemFromInternalDB(item.CardId);
        return car && car->gTcategory == category;
    });
}

const ShopItemData* ShopCatalogue::FindBlueprintBooster(int32_t category) const {
    return FindWhere(m_stock.shopItems, [category](const ShopItemData& item) {
        return item.IsBlueprintBooster() && BundleService::GetGTCategoryFromBoosterId(item.BoosterId) == category;
    });
}

std::optional<int32_t> ShopCatalogue::GetEpicDailyOfferCard() const {
    for (const ShopItemData& item : m_stock.shopItems) {
        // The optional itself is tested, not the number in it, so the offer with index 0 counts as
        // well.
        const bool isOfTheDay = item.Offer == OfferType::CARD && item.DailyOfferIndex();
        const auto card = isOfTheDay ? System<DatabaseService>().GetItemFromInternalDB(item.CardId) : nullptr;
        if (card && card->cardRarity == CardRarity::EPIC) return item.CardId;
    }
    return std::nullopt;
}

int32_t ShopCatalogue::DiscountOf(OfferType kind) const {
    int32_t highest = 0;
    for (const ShopItemData& item : m_stock.ItemsOf(kind)) {
        // One discount for subscribers makes the whole kind 0 for everybody else, whatever the
        // other items give.
        if (item.IsVipDiscount && !m_player.User.IsVipSubscriptionActive()) return 0;
        highest = std::max(highest, item.Discount);
    }
    return highest;
}

bool ShopCatalogue::IsVipDiscount(OfferType kind) const {
    const std::vector<ShopItemData> items = m_stock.ItemsOf(kind);
    // DiscountOf is 0 for those without a subscription if such an item exists, so this is true
    // only for subscribers.
    return DiscountOf(kind) > 0 && std::ranges::any_of(items, &ShopItemData::IsVipDiscount);
}

int32_t ShopCatalogue::GetBlueprintBoosterDiscountValue() const {
    int32_t highest = 0;
    for (const ShopItemData& item : m_stock.shopItems) {
        if (item.IsBlueprintBooster()) highest = std::max(highest, item.Discount);
    }
    return highest;
}

void ShopCatalogue::DiscountBlueprintBoosters(int32_t percent) {
    // Anything from 100 up becomes 99, and a negative number ends the trial like 0.
    m_triedDiscount = std::clamp(percent, 0, 99);
    if (IsLoaded()) Rebuild();
}

Currency ShopCatalogue::DirectPurchasePrice(int32_t cash) const {
    // Reckoned in double, so that the division keeps its fraction, and then rounded up. With the
    // default constants 1000 cash come to 1000 * 70 / 30000 = 2.33, which is 3 credits.
    const double price = static_cast<double>(cash) * m_constants.directPurchaseHardPrice;
    return Currency::Credits(static_cast<int32_t>(std::ceil(price / m_constants.directPurchaseMaxSoft)));
}

std::vector<ShopItemData> ShopCatalogue::PacksFor(const Currency& missing) const {
    constexpr ptrdiff_t kShown = 3;
    const bool isCash = missing.CurrencyType == Currency::Type::Cash;
    std::vector<ShopItemData> packs = m_stock.ItemsOf(isCash ? OfferType::CASH : OfferType::CREDITS);
    // From the first one that is enough, but never fewer than there is room for.
    ptrdiff_t first = 0;
    while (first + kShown < std::ssize(packs) && packs[static_cast<size_t>(first)].Amount < missing.Value) ++first;
    if (isCash && missing.Value <= DirectPurchaseMaxSoft()) {
        ShopItemData exact("DirectPurchaseCash");
        exact.Offer = OfferType::CASH;
        exact.Name = "Custom_pack";
        exact.SpriteId = "Cash_single";
        exact.Amount = missing.Value;
        const Currency price = DirectPurchasePrice(missing.Value);
        exact.Cost = price.Value;
        exact.CurrencyType = price.CurrencyType;
        packs.insert(packs.begin(), std::move(exact));
    }
    packs.erase(packs.begin(), packs.begin() + first);
    if (std::ssize(packs) > kShown) packs.resize(kShown);
    return packs;
}

int32_t ShopCatalogue::CardsInBooster(const std::string& booster, std::optional<CardRarity> rarity) const {
    // By CardRarity.
    constexpr std::array kCounts{&BoosterContent::Commune, &BoosterContent::Rare, &BoosterContent::Epic,
                                 &BoosterContent::Legendary, &BoosterContent::Blueprint};
    if (!m_contents) return 0;
    const auto league = static_cast<int32_t>(System<LeagueUpService>().PlayerLeague());
    const auto* found = FindWhere(m_contents->boosters, [&](const BoosterContent& content) {
        return content.Name == booster && content.League == league;
    });
    if (!found) return 0;
    // Picks the member to read: the order of kCounts must follow the values of CardRarity, and
    // at() throws for one beyond the table.
    return (*found).*(rarity ? kCounts.at(static_cast<size_t>(*rarity)) : &BoosterContent::Total);
}

float ShopCatalogue::BlueprintDropRate(CardRarity rarity) const {
    if (!m_contents) return 0;
    const LeagueUpService& leagues = System<LeagueUpService>();
    const std::string league = std::to_string(static_cast<int>(leagues.PlayerLeague()));
    const std::string division = std::to_string(leagues.Division());
    for (const BlueprintDropRatesContent& rates : m_contents->dropRates) {
        // The documents hold league and division as text, so the player's numbers were turned into
        // text for this. Both must match.
        if (rates.league != league || rates.division != division) continue;
        switch (rarity) {
            case CardRarity::COMMON: return rates.common;
            case CardRarity::RARE: return rates.rare;
            case CardRarity::EPIC: return rates.epic;
            default: return 0;
        }
    }
    return 0;
}

} // namespace torvane
