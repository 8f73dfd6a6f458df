#pragma once
#include "cards/screens/CoverFlow.h"
#include "engine/ui/Button.h"
#include "social/rules/SocialRequests.h"

namespace torvane {

// The player picks a car whose blueprint he needs: to ask all friends for it, or to take it from one of them for the
// spare that he wishes for. It lies over the friends' board.
class TradeStorePanel : public Component {
public:
    // Selection: of all friends. Trading: of the one who gets a spare.
    enum class Mode { Selection, Trading };

    void AskForBlueprint();
    void Close() { SetActive(false); }
    OPERATIONS(AskForBlueprint, Close)

    void OnCreated() override;

    Ref<Label> title;
    Ref<CoverFlow> coverFlow;
    Ref<Label> storeButtonText;
    Ref<Image> carImage;
    Ref<Image> blueprintImage;
    Ref<Label> currentBlueprint;
    Ref<Label> maxBlueprint;
    MEMBERS(title, coverFlow, storeButtonText, carImage, blueprintImage, currentBlueprint, maxBlueprint)

private:
    void Open(const OnTradeStoreWanted& wanted);
    // Who comes back to the ranking sees that first.
    void HearBoard(const OnLeaderboardWanted&) { Object().SetActive(false); }
    void OpenSelection(int32_t car);
    void OpenTrading(const std::string& friendId);
    // Out of a short dark.
    void SetActive(bool active);
    // With that car in the middle, if it is one of them.
    void ShowCars(int32_t car);
    void UpdateDisplay(const Item& car);

    Mode m_mode = Mode::Selection;
    std::string m_friend;
};

} // namespace torvane
