/*
 * Keeps the lists of offers in step with what friends have. Each opening shows the offers already
 * known, asks for new ones and shows the result, while changes in the trading service redraw the
 * lists without asking. When every list is empty, the state of the last question decides between a
 * loading sign, a failure and advice on finding offers.
 */
#include "garage/screens/trading/TradingUI.h"

#include "engine/base/ParseNumber.h"
#include "engine/scene/ComponentClass.h"
#include "player/social/FriendsService.h"
#include "player/time/TimeService.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(TradingUI)

void TradingUI::OnCreated() {
    System<TradingService>().changed.Add(*this, [this] {
        if (IsActive()) ShowOffers();
    });
    nextOffers->Callback = [this] { OpenTradingUI(); };
}

void TradingUI::OnEnabled() { OpenTradingUI(); }

void TradingUI::OpenTradingUI() { Forget(Refresh()); }

Task<> TradingUI::Refresh() {
    // Numbers each question, so that only the newest may write its answer. If question 1 still
    // waits when 2 begins, 1 finds the count at 2 and leaves without touching anything.
    const int question = ++m_questions;
    System<TimeService>().GenerateConstants();
    nextOffers->SetEndDate(System<TimeService>().NextDailyReset);
    // Empty means still waiting, false means failed and true means answered. Clearing it before
    // ShowOffers brings the loading sign if no offers are known.
    m_isAnswered.reset();
    ShowOffers();
    FriendsService& friends = System<FriendsService>();
    if (!friends.IsLoaded()) co_await friends.UpdateFriends();
    const auto offers = co_await System<TradingService>().GetTradableInfosAsync(true);
    // The screen may have gone or closed during the waits above, so this comes before any member
    // is written.
    if (!Exists() || !IsActive() || question != m_questions) co_return;
    m_isAnswered = offers && friends.IsLoaded();
    ShowOffers();
}

void TradingUI::ShowOffers() {
    // A filling still under way is dropped, and the new one starts again from the first class with
    // the offers known now.
    StopRoutines("offers");
    StartRoutine(ShowClasses(), "offers");
}

// One in each frame: the first time tiles for all cars would take too long for one.
Routine TradingUI::ShowClasses() {
    for (size_t i = 0; i < classes.size(); ++i) {
        co_await NextFrame();
        classes[i]->Show(OffersOf(static_cast<int32_t>(i)));
    }
    // Counts the lists' tiles, so it has to wait until the last class is filled.
    ShowWhyEmpty();
}

std::vector<BlueprintTradingInfos> TradingUI::OffersOf(int32_t category) {
    const TradingService& trades = System<TradingService>();
    std::vector<BlueprintTradingInfos> offers = trades.KnownOffers();
    std::erase_if(offers, [&](const BlueprintTradingInfos& offer) {
        const int32_t car = ParseNumber(offer.m_itemId).value_or(0);
        // Cars that aren't collected are dropped first, so only the others are looked up for their
        // class.
        return !trades.IsCollected(car) || System<DatabaseService>().GetItemFromDB(car)->GTcategory() != category;
    });
    return offers;
}

void TradingUI::ShowWhyEmpty() {
    const bool isEmpty = std::ranges::all_of(classes, [](const auto& offers) { return offers->Count() == 0; });
    // Tests whether there is an answer at all, not whether it was a good one: a failed question
    // ends the loading too.
    loading->SetActive(isEmpty && !m_isAnswered);
    addFriend->SetActive(isEmpty && m_isAnswered);
    if (!isEmpty || !m_isAnswered) return;
    const bool hasFriends = !System<FriendsService>().FriendsList().empty();
    addFriendText->SetKey(!*m_isAnswered ? "Trade.Error.UNREACHABLE"
                          : hasFriends   ? "Trading.NoOffers"
                                         : "Trading.NoFriends");
    addFriendsButton->SetKey(*m_isAnswered ? "Trading.AddFriends" : "LostInternetConnexionPopup.ConfirmText");
}

void TradingUI::Answer() {
    // Without a good answer, the button asks again, which fits the text it bears after a failure.
    // Only after a good one does it lead to the friends' leaderboard.
    if (!m_isAnswered.value_or(false)) return OpenTradingUI();
    if (auto* tabs = FindSystem<BottomPanelController>()) tabs->OnLeaderBoardClicked(LeaderboardType::Friends);
}

void TradingUI::OpenDocumentation() { System<PopupController>().Open("BlueprintTradingPopup"); }

} // namespace torvane
