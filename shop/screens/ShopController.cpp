/*
 * Fills the shop with tiles, keeps them up to date and scrolls to the part that the player should
 * see. Opening the tab starts Load, which shows the offers already known, waits for the answer,
 * refreshes and then chooses a target. Refresh goes through the parts: a TileRow is begun on its
 * parent, given its tiles and ended, and a part left empty is hidden. The target lies in the
 * shared PackToShow; OnFrame gives the layout time to settle, then ScrollToPackOffer takes the
 * target out and moves there.
 */
#include "shop/screens/ShopController.h"

#include "cards/rules/RewardClaims.h"
#include "core/content/Season.h"
#include "core/events/EventService.h"
#include "engine/base/FindIn.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"
#include "garage/rules/LiverySale.h"
#include "player/time/TimeService.h"
#include "shop/purchases/OfferSales.h"
#include "shop/rules/FreeGifts.h"
#include "shop/rules/ShopCatalogue.h"
#include "shop/screens/ShopItemController.h"
#include "shop/screens/ShopOfferController.h"
#include "shop/screens/ShopSpecialOffersSO.h"
#include "ui/common/widgets/ScrollUtils.h"
#include "ui/common/widgets/SlideShow.h"

namespace torvane {

COMPONENT(ShopController)

namespace {

constexpr float kScrollSeconds = 1.25f;

// Inactive objects are searched too, because FinishCarousel hides empty carousels and they must be
// found again for the next filling.
SlideShow& CarouselIn(const SceneObject& part) { return *part.GetBelow<SlideShow>(SceneObject::Including::Inactive); }

SceneObject& SlidesOf(const SceneObject& part) {
    return CarouselIn(part).Object().Get<ScrollView>()->content->Object();
}

// Whoever is led to a header wants to see what is below it, down to the prices of its first row.
Rect PlaceToShow(const SceneObject& target) {
    constexpr float kRow = 640;
    Rect place = target.Get<Rectangle>()->ScreenRect();
    if (!target.Get<ShopHeader>()) return place;
    const float row = kRow * Canvas::UnitScale();
    // Moves the lower edge down and keeps the upper one. With a unit scale of 1, a header at y
    // 1000 with height 80 becomes y 360 with height 720, and its top stays at 1080.
    place.y -= row;
    place.height += row;
    return place;
}

} // namespace

void ShopController::OnStarted() {
    System<EventService>().AddListener(*this, &ShopController::HearChange);
    // Each purchase is a claim, wherever it was made.
    RewardClaims& claims = System<RewardClaims>();
    // While a claim is still running the change is passed over, so the tiles are refreshed on a
    // change that comes with no claim under way.
    claims.changed.Add(*this, [this, &claims] {
        if (!claims.IsClaiming()) Refresh();
    });
}

void ShopController::OnEnabled() {
    const std::string& picture = System<Season>().shopHeaderPicture;
    if (!picture.empty()) seasonHeader->picture = System<Resources>().Load<Picture>(picture);
    StartLoadShopItems();
}

// The next visit starts from this position unless a target is chosen.
void ShopController::OnDisabled() { scroll->SetVerticalPosition(1); }

void ShopController::StartLoadShopItems() { Forget(Load()); }

Task<> ShopController::Load() {
    const ShopCatalogue& catalogue = System<ShopCatalogue>();
    // The request is started here but awaited further down, so that the known offers can be shown
    // in between.
    const Task<bool> load = System<ShopCatalogue>().Load();
    // The spinner is for a shop with nothing to show; a later reload goes on behind the tiles that
    // are there.
    ShowLoading(!catalogue.IsLoaded());
    // Until the answer comes the last offers are there.
    if (!load.IsDone()) Refresh();
    const bool isThere = co_await load;
    // During the wait the shop may have been destroyed or its tab closed, so this is checked
    // before anything of it is touched.
    if (!Exists() || !IsActive()) co_return;
    // A failed request shows the button to try again just when there are no offers at all. With
    // older ones loaded, the shop goes on with those.
    ShowLoading(false, !isThere && !catalogue.IsLoaded());
    if (!catalogue.IsLoaded()) co_return;
    Refresh();
    ChooseTarget();
}

void ShopController::ShowLoading(bool isLoading, bool hasFailed) {
    // The panel stays for a failure too, as it holds the place for either the spinner or the
    // button. OnFrame takes it as a sign not to scroll yet.
    loading->SetActive(isLoading || hasFailed);
    spinner->SetActive(isLoading);
    tryAgain->SetActive(hasFailed);
}

void ShopController::Refresh() {
    // Events and claims can call this while the tab is closed. Nothing is lost by leaving then,
    // since OnEnabled loads and fills the shop again.
    if (!Object().IsActive() || !System<ShopCatalogue>().IsLoaded()) return;
    FillDaily();
    FillSpecialOffers();
    FillCarousels();
    FillLiveries();
    FillMoney();
}

void ShopController::OnFrame() {
    if (loading->IsSelfActive() || System<PackToShow>().pack == PackOffer::NONE) return;
    // New tiles have their places after a frame.
    if (m_framesToScroll < 0) m_framesToScroll = 2;
    // A new count starts at 2 and goes 1, 0, -1, so the scroll comes on the third frame. It ends
    // at -1, ready for the next target.
    if (--m_framesToScroll < 0) ScrollToPackOffer();
}

void ShopController::AddSmall(TileRow& row, const ShopItemData& offer) {
    // Returns a reference to one of the members, so no template pointer is copied. Kinds without a
    // case of their own get the money tile.
    const auto layout = [&]() -> const std::shared_ptr<const Template>& {
        switch (offer.Offer) {
            case OfferType::CARD:
            case OfferType::BLUEPRINT: return cardTile;
            case OfferType::BOOSTER: return boosterTile;
            case OfferType::JOKERBLUEPRINT: return jokerTile;
            default: return moneyTile;
        }
    };
    // The tile is added under the item's id, by which FirstBlueprintOfTheDay looks it up among the
    // daily cards.
    row.Add(layout(), offer.ItemId).Get<ShopItemController>()->SetData(offer);
}

void ShopController::FillDaily() {
    const ShopStock& stock = System<ShopCatalogue>().Stock();
    m_daily.Begin(*dailyCards);
    for (const ShopItemData& offer : stock.shopItems) {
        if (!offer.DailyOfferIndex()) continue;
        // Once it is taken, an advert brings another gift.
        const bool isTaken = offer.ItemId == ShopItemData::kDailyGift && !offer.IsPurchasable();
        // The video offer takes the place of the taken gift. If it has no id, there is none to
        // show and the taken gift stays.
        AddSmall(m_daily, isTaken && !stock.dailyVideoOffer.ItemId.empty() ? stock.dailyVideoOffer : offer);
    }
    Finish(m_daily, *dailyCards, dailyHeader.Get());
    dailyHeader->ShowEnd(System<TimeService>().NextDailyReset);
}

const std::shared_ptr<const Template>& ShopController::LayoutOf(const SpecialPack& pack) const {
    switch (pack.kind) {
        case SpecialPack::Kind::Vip: return vipTile;
        case SpecialPack::Kind::StarterDiscount: return newTeamTile;
        case SpecialPack::Kind::Division: return divisionTile;
        case SpecialPack::Kind::League: return leagueTile;
        case SpecialPack::Kind::RacePass: return racePassTile;
        case SpecialPack::Kind::RacePassSubscription: return passSubscriptionTile;
        default: return packTile;
    }
}

// The packs come first and the timed offers that aren't in the carousel follow in the same row, so
// the part is hidden only when both are missing.
void ShopController::FillSpecialOffers() {
    m_packs.Begin(*specialOffers);
    for (const SpecialPack& pack : SpecialPacksOnOffer()) {
        m_packs.Add(LayoutOf(pack), pack.offer.ItemId).Get<ShopOfferController>()->SetOffer(pack.offer);
    }
    AddTimedOffers(m_packs, false);
    Finish(m_packs, *specialOffers, offerHeader.Get());
}

// Returns by value, unlike the overload for packs: a template loaded by its layout name isn't held
// by a member that could be referred to.
std::shared_ptr<const Template> ShopController::LayoutOf(const ShopItemData& timedOffer) const {
    if (timedOffer.Offer == OfferType::LIVERY) return liverySlide;
    const SpecialsOffersAdditionnalInfos* look = System<ShopSpecialOffersSO>().Find(timedOffer.IapItemId());
    return look ? System<Resources>().Load<Template>(look->layout) : carSlide;
}

void ShopController::AddTimedOffers(TileRow& row, bool areInCarousel) {
    for (const ShopItemData& offer : System<ShopCatalogue>().Stock().timedOffers) {
        // Each offer belongs either to the carousel or to the row below the packs. In both places
        // it must also be one that can be bought and is of use to the player.
        if (offer.IsInCarousel != areInCarousel || !OfferSales::CanBuy(offer) || !OfferSales::IsOfUse(offer)) continue;
        row.Add(LayoutOf(offer), offer.ItemId).Get<ShopOfferController>()->SetOffer(offer);
    }
}

void ShopController::FillCarousels() {
    const ShopStock& stock = System<ShopCatalogue>().Stock();
    m_offers.Begin(SlidesOf(*offerCarousel));
    AddTimedOffers(m_offers, true);
    FinishCarousel(m_offers, *offerCarousel, nullptr);

    // Both rows are begun before the loop, because a single pass over the boosters shares them out
    // between the two.
    m_blueprints.Begin(SlidesOf(*blueprintCarousel));
    m_thematic.Begin(SlidesOf(*thematicCarousel));
    for (const ShopItemData& offer : stock.ItemsOf(OfferType::BOOSTER)) {
        TileRow& row = offer.IsBlueprintBooster() ? m_blueprints : m_thematic;
        row.Add(boosterSlide, offer.ItemId).Get<ShopOfferController>()->SetOffer(offer);
    }
    FinishCarousel(m_blueprints, *blueprintCarousel, blueprintHeader.Get());
    FinishCarousel(m_thematic, *thematicCarousel, thematicHeader.Get());
}

void ShopController::FillLiveries() {
    m_liveries.Begin(SlidesOf(*liveryCarousel));
    for (const int32_t livery : System<ShopCatalogue>().Stock().liveryOfferIds) {
        // Liveries that are reduced or sold in another way are left out, even if their id is in
        // the list.
        if (LiverySale(livery).way != LiverySale::Way::DailyOffer) continue;
        // The prefix makes a name from the bare number: livery 12 is added as Livery12.
        m_liveries.Add(liverySlide, "Livery" + std::to_string(livery)).Get<ShopLiveryController>()->SetLivery(livery);
    }
    FinishCarousel(m_liveries, *liveryCarousel, liveryHeader.Get());
}

void ShopController::FillMoney() {
    const ShopCatalogue& catalogue = System<ShopCatalogue>();
    const auto fill = [&](TileRow& row, OfferType kind, SceneObject& part, ShopHeader& header) {
        row.Begin(part);
        for (const ShopItemData& offer : catalogue.Stock().ItemsOf(kind)) AddSmall(row, offer);
        Finish(row, part, &header);
        // Trade tokens leave here, so their header gets neither a discount nor a timer.
        if (kind == OfferType::TRADETOKEN) return;
        const int32_t discount = catalogue.DiscountOf(kind);
        header.ShowDiscount(discount, catalogue.IsVipDiscount(kind));
        // The timer runs to the daily reset while there is a discount; without one it is given no
        // end.
        header.ShowEnd(discount > 0 ? std::optional(System<TimeService>().NextDailyReset) : std::nullopt);
    };
    fill(m_credits, OfferType::CREDITS, *credits, *creditsHeader);
    fill(m_cash, OfferType::CASH, *cash, *cashHeader);
    fill(m_tokens, OfferType::TRADETOKEN, *boosters, *boosterHeader);
}

void ShopController::Finish(TileRow& row, SceneObject& part, ShopHeader* header) {
    // End tells whether the row has any tiles, and that one answer governs both the part and its
    // header.
    const bool isFilled = row.End();
    part.SetActive(isFilled);
    if (header) header->Object().SetActive(isFilled);
}

void ShopController::FinishCarousel(TileRow& row, SceneObject& carousel, ShopHeader* header) {
    Finish(row, carousel, header);
    // Has to follow Finish, which completes the slides and decides whether the carousel is shown.
    // An empty one isn't set up.
    if (carousel.IsSelfActive()) CarouselIn(carousel).Initialize();
}

void ShopController::ChooseTarget() {
    constexpr float kSlowly = 2;
    m_scrollSeconds = kScrollSeconds;
    // A reference into the shared wish: assigning to it is what makes OnFrame start its count.
    PackOffer& target = System<PackToShow>().pack;
    // A wish that is already there goes first, before free gifts and the saved flags.
    if (target != PackOffer::NONE) return;
    if (System<FreeGifts>().IsWaiting()) {
        target = PackOffer::DAILY_OFFER;
        return;
    }
    // Reads a flag and clears it, so that it works once. At the first visit the check below stops
    // after the first flag; the one for the daily offers stays set and takes effect at a later
    // visit.
    const auto take = [](const char* flag) {
        Settings& settings = System<Settings>();
        const bool isSet = settings.GetInt(flag) == 1;
        if (isSet) settings.SetInt(flag, 0);
        return isSet;
    };
    // At his first visit he looks around from the top. Later he is led once to what changes each day.
    if (take("FirstTimeInTheShop") || !take("ShouldScrollToDailyOffer")) return;
    target = PackOffer::DAILY_OFFER;
    // Replaces the usual 1.25 seconds for this one scroll.
    m_scrollSeconds = kSlowly;
}

SceneObject* ShopController::FirstBlueprintOfTheDay() const {
    const auto* offer = FindWhere(System<ShopCatalogue>().Stock().shopItems, [](const ShopItemData& item) {
        return item.DailyOfferIndex() &&
               (item.Offer == OfferType::BLUEPRINT || item.Offer == OfferType::JOKERBLUEPRINT);
    });
    // With no blueprint among the day's items there is no tile, and TargetOf falls back on the
    // daily header.
    return offer ? dailyCards->Child(offer->ItemId) : nullptr;
}

SceneObject* ShopController::TargetOf(PackOffer pack) const {
    const auto tileOf = [this](const std::optional<SpecialPack>& special) {
        // A pack that isn't on offer gives no target, which later leads to the plain scroll
        // position.
        return special ? specialOffers->Child(special->offer.ItemId) : nullptr;
    };
    switch (pack) {
        case PackOffer::CASH: return &cashHeader->Object();
        case PackOffer::CREDITS: return &creditsHeader->Object();
        case PackOffer::DAILY_BLUEPRINTS: {
            SceneObject* tile = FirstBlueprintOfTheDay();
            return tile ? tile : &dailyHeader->Object();
        }
        case PackOffer::DAILY_OFFER: return &dailyHeader->Object();
        // Cars and liveries that are sold for some time.
        case PackOffer::SPECIAL_OFFER:
            // The carousel is hidden when it has no offers; then the header of the special offers
            // is the target.
            return offerCarousel->IsSelfActive() ? offerCarousel.Get() : &offerHeader->Object();
        case PackOffer::TRADE_TOKEN: return &boosterHeader->Object();
        case PackOffer::BLUEPRINT_BOOSTER: return &blueprintHeader->Object();
        case PackOffer::THEMATIC_BOOSTER: return &thematicHeader->Object();
        case PackOffer::DIVISION_PACK: return tileOf(FindSpecialPack(SpecialPack::Kind::Division));
        case PackOffer::LEAGUE_PACK: return tileOf(FindSpecialPack(SpecialPack::Kind::League));
        case PackOffer::STARTER_PACK: return tileOf(FindStarterPack());
        default: return nullptr;
    }
}

void ShopController::ScrollToPackOffer() {
    // Takes the wish out and leaves an empty one, or OnFrame would start counting again and pull
    // the player back.
    const PackToShow wanted = std::exchange(System<PackToShow>(), {});
    const SceneObject* target = TargetOf(wanted.pack);
    // A target can exist and still be hidden, such as the header of an empty part, so both cases
    // are caught here.
    if (!target || !target->IsActive()) return scroll->SetVerticalPosition(1);
    // The duration is used up with the scroll and set back to the usual one, so a slow scroll
    // doesn't slow down the next.
    ScrollTo(*scroll, ScrollUtils::GetScrollToPlace(PlaceToShow(*target), *scroll),
             std::exchange(m_scrollSeconds, kScrollSeconds));
    if (wanted.offer.empty()) return;
    const bool isThematic = wanted.pack == PackOffer::THEMATIC_BOOSTER;
    // Besides the place in the shop, a wish can name one booster. The carousel is then held at it:
    // the thematic one for a thematic wish, the blueprint one for any other.
    CarouselIn(isThematic ? *thematicCarousel : *blueprintCarousel).StayAt(wanted.offer);
}

} // namespace torvane
