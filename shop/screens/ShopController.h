#pragma once
#include "engine/scene/SceneSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "shop/rules/PackToShow.h"
#include "shop/rules/ShopEvents.h"
#include "shop/rules/SpecialPacks.h"
#include "shop/screens/ShopHeader.h"
#include "shop/screens/TileRow.h"

namespace torvane {

// The shop behind its tab: a tile for each offer, part by part. It is filled each time that it opens, after every
// purchase, and when the offers change.
class ShopController : public SceneSystem {
public:
    void Refresh();
    // Asks for the offers and fills the shop; also the button that tries again.
    void StartLoadShopItems();

    void OnStarted() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;

    // Of the season.
    Ref<Image> seasonHeader;
    Ref<ScrollView> scroll;
    Ref<SceneObject> loading;
    Ref<SceneObject> spinner;
    Ref<SceneObject> tryAgain;
    Ref<SceneObject> dailyCards;
    Ref<SceneObject> specialOffers;
    Ref<SceneObject> credits;
    Ref<SceneObject> cash;
    Ref<SceneObject> boosters;
    // Each holds a SlideShow.
    Ref<SceneObject> offerCarousel;
    Ref<SceneObject> blueprintCarousel;
    Ref<SceneObject> thematicCarousel;
    Ref<SceneObject> liveryCarousel;
    Ref<ShopHeader> dailyHeader;
    Ref<ShopHeader> offerHeader;
    Ref<ShopHeader> blueprintHeader;
    Ref<ShopHeader> thematicHeader;
    Ref<ShopHeader> liveryHeader;
    Ref<ShopHeader> creditsHeader;
    Ref<ShopHeader> cashHeader;
    Ref<ShopHeader> boosterHeader;
    std::shared_ptr<const Template> cardTile;
    std::shared_ptr<const Template> boosterTile;
    std::shared_ptr<const Template> jokerTile;
    std::shared_ptr<const Template> moneyTile;
    std::shared_ptr<const Template> packTile;
    std::shared_ptr<const Template> newTeamTile;
    std::shared_ptr<const Template> divisionTile;
    std::shared_ptr<const Template> leagueTile;
    std::shared_ptr<const Template> vipTile;
    std::shared_ptr<const Template> racePassTile;
    std::shared_ptr<const Template> passSubscriptionTile;
    std::shared_ptr<const Template> carSlide;
    std::shared_ptr<const Template> liverySlide;
    std::shared_ptr<const Template> boosterSlide;
    MEMBERS(seasonHeader, scroll, loading, spinner, tryAgain, dailyCards, specialOffers, credits, cash, boosters,
            offerCarousel, blueprintCarousel, thematicCarousel, liveryCarousel, dailyHeader, offerHeader,
            blueprintHeader, thematicHeader, liveryHeader, creditsHeader, cashHeader, boosterHeader, cardTile,
            boosterTile, jokerTile, moneyTile, packTile, newTeamTile, divisionTile, leagueTile, vipTile, racePassTile,
            passSubscriptionTile, carSlide, liverySlide, boosterSlide)
    OPERATIONS(StartLoadShopItems)

private:
    Task<> Load();
    void HearChange(const OnShopChanged&) { Refresh(); }
    void ShowLoading(bool isLoading, bool hasFailed = false);

    void FillDaily();
    void FillSpecialOffers();
    // Those for some time: in the carousel, or below the packs.
    void AddTimedOffers(TileRow& row, bool areInCarousel);
    void FillCarousels();
    void FillLiveries();
    void FillMoney();
    void AddSmall(TileRow& row, const ShopItemData& offer);
    const std::shared_ptr<const Template>& LayoutOf(const SpecialPack& pack) const;
    std::shared_ptr<const Template> LayoutOf(const ShopItemData& timedOffer) const;
    // Only parts with something in them are there.
    static void Finish(TileRow& row, SceneObject& part, ShopHeader* header);
    static void FinishCarousel(TileRow& row, SceneObject& carousel, ShopHeader* header);

    // For those who come without a wish.
    void ChooseTarget();
    SceneObject* TargetOf(PackOffer pack) const;
    // It stands among the day's cards.
    SceneObject* FirstBlueprintOfTheDay() const;
    void ScrollToPackOffer();

    TileRow m_daily, m_packs, m_credits, m_cash, m_tokens, m_offers, m_blueprints, m_thematic, m_liveries;
    float m_scrollSeconds = 0;
    // Frames until everything has its place.
    int m_framesToScroll = -1;
};

} // namespace torvane
