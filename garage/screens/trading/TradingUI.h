#pragma once
#include "garage/screens/trading/BlueprintTradingController.h"

namespace torvane {

// The workshop's market: what friends can spare of the cars that the player still collects, by class.
class TradingUI : public Component {
public:
    // Asks friends afresh, as at each showing and each midnight.
    void OpenTradingUI();
    void OpenDocumentation();
    // Finds friends, or asks once more those who couldn't be reached.
    void Answer();
    OPERATIONS(OpenTradingUI, OpenDocumentation, Answer)

    void OnCreated() override;
    void OnEnabled() override;

    // By class.
    std::vector<Ref<TradeOffers>> classes;
    Ref<SceneObject> loading;
    // Until friends offer others.
    Ref<TimerRefresher> nextOffers;
    // In place of offers, what the player can do for some.
    Ref<SceneObject> addFriend;
    Ref<Label> addFriendText;
    Ref<Label> addFriendsButton;
    MEMBERS(classes, loading, nextOffers, addFriend, addFriendText, addFriendsButton)

private:
    Task<> Refresh();
    void ShowOffers();
    Routine ShowClasses();
    static std::vector<BlueprintTradingInfos> OffersOf(int32_t category);
    void ShowWhyEmpty();

    // How the last question has ended, if it has.
    std::optional<bool> m_isAnswered;
    // The newest one counts.
    int m_questions = 0;
};

} // namespace torvane
