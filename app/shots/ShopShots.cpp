/*
 * Drives a player at home through the shop and writes pictures of its banners, its page, its
 * popups and the home screen afterwards. PhotographShop runs the steps of one Shots object on one
 * world, so a step starts from the clock, the popups and the player data that the step before has
 * left. BeginDay sets the career dates before OfferPopups moves the clock, so they lie some hours
 * or days back when the later popups are shown.
 */
#include "app/shots/Shots.h"
#include "app/shots/ShotsAtHome.h"
#include "core/time/GameClock.h"
#include "engine/base/FindIn.h"
#include "player/progress/CareerMemory.h"
#include "player/time/TodaysGift.h"
#include "shop/rules/OfferPopups.h"
#include "shop/rules/ShopCatalogue.h"
#include "shop/rules/ShopMemory.h"
#include "shop/rules/ShopPopups.h"
#include "shop/screens/ShopController.h"
#include "ui/common/home/TopPanelController.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {
namespace {

class Shots : public ShotsAtHome {
public:
    using ShotsAtHome::ShotsAtHome;

    void Banners() {
        constexpr int kTurns = 8;
        for (int i = 0; i < kTurns; ++i) m_album.Take("banner", i == 0 ? 3 : 7.8);
    }
    // From top to bottom.
    void WholeShop(const char* name) {
        constexpr int kScreens = 7;
        // The bound is included: kScreens = 7 gives eight pictures, at 1, 6/7, 5/7 and so on down
        // to 0.
        for (int i = 0; i <= kScreens; ++i) {
            // The cast matters. Whole numbers would leave the position at 1 until the last turn
            // and then jump to 0.
            FindSystem<ShopController>()->scroll->SetVerticalPosition(1 - static_cast<float>(i) / kScreens);
            m_album.Take(name, 0.5);
        }
    }
    void Parts() {
        m_album.TakeAfter("BottomPanel/Shop", "shop", 2);
        WholeShop("shop");
    }
    void DiscountDay() {
        System<UserService>().User.hasPurchasedVipSubscriptionBool = true;
        // OfferPopups calls this with its last popup still open, so that has to go before the shop
        // is entered.
        System<PopupController>().ClosePopup();
        System<TopPanelController>().GoToShop(PackOffer::CREDITS);
        m_album.Take("credits for less", 3);
        System<TopPanelController>().GoToShop(PackOffer::DAILY_OFFER);
        m_album.Take("gifts of the club", 3);
    }
    // A new team that has reached its division today.
    void BeginDay() {
        // Now() is read once and assigned from right to left, so both dates are the same moment.
        System<UserService>().Part<CareerMemory>().StartCareerDate =
            System<UserService>().Part<CareerMemory>().LastMilestoneDate = Now();
    }
    void OfferPopups() {
        const ShopStock& stock = System<ShopCatalogue>().Stock();
        // Doesn't close the popup after its picture. The next call leaves it for its own request,
        // and DiscountDay or the end of OfferPopups closes the last one.
        const auto show = [this](const PopupRequest& request) {
            System<PopupController>().LeaveFor(request);
            m_album.Take(request.layout, 1);
        };
        for (const OfferType kind : {OfferType::CARD, OfferType::BLUEPRINT}) {
            if (const auto* offer = FindIn(stock.shopItems, kind, &ShopItemData::Offer)) show(CardContent{*offer});
        }
        // Unlike the offers above, which are left out if the stock has none, these two need at
        // least one booster and one cash pack: front() has no meaning on an empty list.
        show(BoosterOffer{stock.ItemsOf(OfferType::BOOSTER).front()});
        show(CurrencyPack{stock.ItemsOf(OfferType::CASH).front()});
        show(NotEnoughCurrency{.missing = Currency::Cash(12000)});
        show(NotEnoughCurrency{.missing = Currency::Credits(400)});
        show(NotEnoughTradeTokens{.missing = Currency::Tradetokens(2)});
        show(CarPurchase{});
        show(BlueprintInShop{.car = 1021});
        show(VipSubscription{});
        show(VipSubscription{.isExplanation = true});
        for (const char* name : {"CarOfferPopup", "StarterPackPopup", "LeaguePackPopup"}) show(name);
        // Packs don't follow each other at once.
        Pass(std::chrono::hours{2});
        show("DivisionPackPopup");
        PassTo(std::chrono::Friday);
        show("CreditsDiscountPopup");
        DiscountDay();
        PassTo(std::chrono::Sunday);
        show("CashDiscountPopup");
        // Set before its popup is shown, and left in the catalogue for the steps that follow.
        System<ShopCatalogue>().DiscountBlueprintBoosters(20);
        show("BlueprintBoosterDiscountPopup");
        System<PopupController>().ClosePopup();
    }
    // Nothing is left to watch.
    void EndOfAdverts() {
        System<UserService>().Part<ShopMemory>().AdStreakStage = 5;
        System<UserService>().Part<ShopMemory>().LastAdStreak = Now();
        System<PopupController>().ClosePopup();
        m_album.TakeAfter("BottomPanel/HQ", "discount at home", 2);
        // Whatever has come up at home is closed too, so that it doesn't cover the five pictures
        // below.
        System<PopupController>().ClosePopup();
        for (int i = 0; i < 5; ++i) m_album.Take("home", 7.8);
    }
    void AdvertStreak() {
        System<PopupController>().Open("AdStreakPopup");
        m_album.Take("adverts", 1);
        m_album.TakeAfter("AdStreakPopup/WatchButton", "one seen", 3);
    }

private:
    // Moves the world's clock, then lets the game catch up: GameClock starts again, the gift is
    // taken for the new time, and the world runs on last.
    void Pass(std::chrono::milliseconds time) {
        m_world.clock.SetUtcNow(m_world.clock.UtcNow() + time);
        System<GameClock>().Start();
        System<TodaysGift>().Take(Now());
        // The shop doesn't ask for its offers all the time.
        m_world.AdvanceFor(62);
    }
    void PassTo(std::chrono::weekday day) {
        using std::chrono::days;
        const DateTime now = Now();
        // The search begins with tomorrow, so a Friday asked for on a Friday is the one a week
        // later. The time ends at midnight: from Thursday 22:00 to Friday it is two hours.
        auto next = DateOf(now) + days{1};
        while (std::chrono::weekday(next) != day) next += days{1};
        Pass(next - now);
    }
};

} // namespace

void PhotographShop(const Album::Order& order) {
    Shots shots(order);
    shots.BeginDay();
    shots.Banners();
    shots.Parts();
    shots.OfferPopups();
    shots.AdvertStreak();
    shots.EndOfAdverts();
}

} // namespace torvane
