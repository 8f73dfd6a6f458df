#pragma once
#include "cards/items/Item.h"
#include "core/time/GameClock.h"
#include "engine/scene/System.h"
#include "engine/scene/Task.h"
#include "player/record/UserService.h"
#include "shop/rules/ShopStock.h"

namespace torvane {

// The shop's offers and what follows from them. Whoever wants to know them loads them first; they stay until the day
// ends, and then come anew by themselves (OnShopChanged).
class ShopCatalogue : public WorldSystem, public Tracked {
public:
    // Asks the backend at the first call of a day; later ones only see to what the player has changed since then.
    // Overlapping loads are one. False when the offers can't be had: those of before stay.
    Task<bool> Load();
    bool IsLoaded() const { return m_record == m_player.RecordNumber(); }
    // Those of the day before stay over midnight until the new ones have come.
    bool HasTodaysOffers() const { return IsLoaded() && m_day == Today(); }
    // Empty until the first load.
    const ShopStock& Stock() const { return m_stock; }
    // None for an id that isn't on offer today.
    const ShopItemData* Find(const std::string& itemId) const;

    // The car is among today's blueprints, and the player may buy them now.
    bool BlueprintIsAvailableInShop(int32_t car) const;
    // Some car of that category is among them.
    bool BlueprintCategoryAvailableInShop(int32_t category) const;
    // The pack with blueprints of any car of that category; none where it isn't sold.
    const ShopItemData* FindBlueprintBooster(int32_t category) const;
    // An epic card of the day; none without one.
    std::optional<int32_t> GetEpicDailyOfferCard() const;

    // In percent, as the sections' headers show them: only what the player gets. `kind`: CREDITS or CASH.
    int32_t DiscountOf(OfferType kind) const;
    bool IsVipDiscount(OfferType kind) const;
    int32_t GetBlueprintBoosterDiscountValue() const;
    // Staff try out how the boosters look at a discount.
    void DiscountBlueprintBoosters(int32_t percent);

    // Up to so much cash can be had for credits at once.
    int32_t DirectPurchaseMaxSoft() const { return m_constants.directPurchaseMaxSoft; }
    Currency DirectPurchasePrice(int32_t cash) const;
    // The packs that help a player who lacks so much cash or credits. What he lacks of cash can also be had exactly.
    std::vector<ShopItemData> PacksFor(const Currency& missing) const;

    // For the player's league; all of them without a rarity.
    int32_t CardsInBooster(const std::string& booster, std::optional<CardRarity> rarity = std::nullopt) const;
    // For his division: the share of blueprints of that rarity.
    float BlueprintDropRate(CardRarity rarity) const;

    void BeginFrame() override;

private:
    struct Contents;

    static Task<std::shared_ptr<const Contents>> LoadContents();
    Task<bool> LoadAnew();
    void TakeAnswer(ShopMicroserviceResult answer);
    void TakeNewOffers(const ShopMicroserviceResult& answer);
    void CallForDiscounts() const;
    // None on a day without any.
    const DiscountCalendarContent* DiscountsOfDay() const;
    void Rebuild();

    UserService& m_player = System<UserService>();
    ShopMicroserviceResult m_answer;
    std::shared_ptr<const Contents> m_contents;
    ShopConstantsData m_constants{.directPurchaseMaxSoft = 30000, .directPurchaseHardPrice = 70};
    ShopStock m_stock;
    std::optional<Task<bool>> m_running;
    int32_t m_triedDiscount = 0;
    // Whose offers they are, and of which day.
    int m_record = -1;
    std::chrono::sys_days m_day;
    double m_nextTry = 0;
};

} // namespace torvane
