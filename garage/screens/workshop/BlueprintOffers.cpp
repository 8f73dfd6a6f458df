/*
 * Decides which ways to the missing blueprints a car gets on screen, and acts on the taps. Show
 * keeps the car in m_car and the button handlers read it from there, so they need a Show before
 * them. Within Show, source and purchases switch their buttons first, because the arrangement then
 * counts what is active. The staff panel replaces all of that and ends Show early.
 */
#include "garage/screens/workshop/BlueprintOffers.h"

#include "core/config/DebugOptions.h"
#include "core/events/EventService.h"
#include "core/time/GameClock.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Canvas.h"
#include "garage/rules/InstantPurchase.h"
#include "garage/rules/StoreGoods.h"
#include "garage/screens/workshop/CarInstantPurchasePopup.h"
#include "player/social/TradeWish.h"
#include "player/social/TradingService.h"
#include "shop/rules/OfferPopups.h"
#include "shop/rules/ProductIds.h"
#include "shop/rules/PurchaseManager.h"
#include "shop/rules/ShopCatalogue.h"
#include "social/rules/FriendPopups.h"
#include "social/rules/SocialRequests.h"
#include "ui/common/PriceText.h"
#include "ui/common/home/TopPanelController.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(BlueprintOffers)

namespace {

bool HasShop() {
    const auto* menu = FindSystem<MainMenuController>();
    return menu && menu->HasPanel(PanelTag::SHOP);
}

void GoToShop(PackOffer pack, const std::string& offer = {}) {
    if (auto* bar = FindSystem<TopPanelController>()) bar->GoToShop(pack, offer);
}

} // namespace

void BlueprintOffers::Show(const std::shared_ptr<Item>& car, CarUnlockStatus status) {
    const bool isForStaff =
        status == CarUnlockStatus::GATHERING_BLUEPRINTS && DebugOptions::Current().IsCarPurchaseCheatEnabled;
    // Hide also clears m_car, so it has to come before the new car is stored.
    if (isForStaff) Hide();
    m_car = car;
    developerModeBuyCarPanel->SetActive(isForStaff);
    if (isForStaff) return SetPrice(*instantPurchaseCost, InstantPurchasePrice(*car));
    ShowSource();
    ShowPurchases(status);
    ArrangeLines();
}

// m_told survives, so hiding and showing a car again doesn't repeat the news about the shop.
void BlueprintOffers::Hide() {
    for (const auto& part :
         {dailyOfferButton, tradeButton, noBPAvailableLabel, boosterPackButton, askFriendsButton, directPurchaseButton,
          shopDirectPurchaseButton, seasonCarButton, developerModeBuyCarPanel}) {
        part->SetActive(false);
    }
    lines->Object().SetActive(false);
    m_fillScreen = false;
    m_car = nullptr;
}

void BlueprintOffers::ShowSource() {
    const bool isInShop = HasShop() && System<ShopCatalogue>().BlueprintIsAvailableInShop(m_car->Id());
    const bool isWithFriend = !isInShop && System<TradingService>().CanTake(m_car->Id());
    dailyOfferButton->SetActive(isInShop);
    tradeButton->SetActive(isWithFriend);
    // A season's car has none.
    noBPAvailableLabel->SetActive(!isInShop && !isWithFriend && !m_car->Inactive());
    askFriendsButton->SetActive(System<TradeWish>().MayWishFor(*m_car));
    if (isInShop) TellOfShop();
}

// So near to the car he hears of it at once.
void BlueprintOffers::TellOfShop() {
    constexpr int32_t kFew = 2;
    auto& popups = System<PopupController>();
    const std::tuple news(m_car->Id(), MissingBlueprints(*m_car), Today());
    // Returning before m_told changes keeps the news due: once the other panel is closed, the next
    // Show can still tell it.
    if (std::get<1>(news) > kFew || !popups.OpenedPanel().empty()) return;
    // The exchange stores the news and compares it with the last one. A car lacking 2 is announced
    // once that day, and again when it lacks 1. Just one entry is kept, so announcing another car
    // in between makes the first one new again.
    if (std::exchange(m_told, news) != news) popups.Open(BlueprintInShop{m_car->Id()});
}

void BlueprintOffers::ShowPurchases(CarUnlockStatus status) {
    const bool isFar = status == CarUnlockStatus::GATHERING_BLUEPRINTS;
    const bool isNear = status == CarUnlockStatus::BLUEPRINT_PURCHASE_TRIGGER;
    boosterPackButton->SetActive(isFar && HasShop() &&
                                 System<ShopCatalogue>().FindBlueprintBooster(m_car->GTcategory()));
    directPurchaseButton->SetActive(isNear);
    if (isNear) SetPrice(*directPurchaseText, InstantPurchasePrice(*m_car));
    // While the car is still far off no product is looked up, so both money buttons stay hidden;
    // the same happens when the store returns none.
    const Product* product = isNear || status == CarUnlockStatus::IAP_AVAILABLE
                                 ? System<PurchaseManager>().GetProduct(ProductId())
                                 : nullptr;
    shopDirectPurchaseButton->SetActive(product && isNear);
    seasonCarButton->SetActive(product && !isNear);
    if (product) (isNear ? shopDirectPurchaseText : seasonCarText)->SetText(product->PriceText());
}

// Side by side on a tablet, where they would push the car's values over the car.
void BlueprintOffers::ArrangeLines() {
    constexpr float kTabletWidth = 1400;
    constexpr float kTallHeight = 2200;
    // In canvas units, like the limits above: 2800 pixels at a unit scale of 2 are 1400, which is
    // not below kTabletWidth, so the lines stand side by side.
    const Vector2 screen = World::Current().screen.Size() / Canvas::UnitScale();
    // Counts each child's own switch, since the parent may still be off from Hide or GiveWay.
    const auto count = std::ranges::count_if(lines->Object().Children(), &SceneObject::IsSelfActive);
    lines->isVertical = screen.x < kTabletWidth;
    lines->Object().SetActive(count > 0);
    m_isLow = screen.y < kTallHeight;
    m_fillScreen = lines->isVertical && count > 1 && m_isLow;
}

// Relies on m_isLow from the last arrangement and belongs after Show, which may switch the lines
// on again.
void BlueprintOffers::GiveWay() {
    if (m_isLow) lines->Object().SetActive(false);
}

std::string BlueprintOffers::ProductId() const {
    // The id ends in the number missing, such as 3, so it changes with each blueprint gained.
    if (!m_car->Inactive()) return ProductIds::kMissingBlueprints + std::to_string(MissingBlueprints(*m_car));
    const auto offered = FindGoods(CarsInStore(), m_car->Id());
    return offered ? offered->product.id : "";
}

void BlueprintOffers::GoToDailyOffer() { GoToShop(PackOffer::DAILY_BLUEPRINTS); }
void BlueprintOffers::GoToBoosters() {
    // Looked up anew, and without a pack the shop opens with no particular item.
    const ShopItemData* pack = System<ShopCatalogue>().FindBlueprintBooster(m_car->GTcategory());
    GoToShop(PackOffer::BLUEPRINT_BOOSTER, pack ? pack->ItemId : "");
}
void BlueprintOffers::Trade() { System<PopupController>().Open(BuyTradeBlueprint{m_car->Id()}); }
void BlueprintOffers::AskFriends() { EventService::Raise(OnTradeStoreWanted{.car = m_car->Id()}); }
void BlueprintOffers::OpenBlueprintsInfos() { System<PopupController>().Open("BlueprintsPopup"); }
void BlueprintOffers::BuyForCredits() { System<PopupController>().Open(CarInstantPurchase{m_car}); }
void BlueprintOffers::BuyForMoney() {
    const std::string product = ProductId();
    if (product.empty()) return GoToShop(PackOffer::SPECIAL_OFFER);
    System<PurchaseManager>().InitiatePurchase(product, m_car->Id());
}

} // namespace torvane
