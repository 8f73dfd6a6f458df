#pragma once
#include "engine/scene/Component.h"
#include "player/PlayerEvents.h"

namespace torvane {

// Tells the player at home what his friends have done while he was away: one has taken a spare of his, or has answered
// his wish, which waits on their board.
class TradeNews : public Component {
public:
    void OnCreated() override;

private:
    void HearSales(const OnBlueprintsSold&);
};

} // namespace torvane
