#pragma once
#include "core/scenes/SceneEvents.h"
#include "engine/scene/Ref.h"
#include "player/money/TradeTokens.h"
#include "player/social/TradingService.h"

namespace torvane {

// What happens whenever the player comes to the headquarters: once after each time that the event bus was emptied,
// which every race and every restart does.
class HqArrival : public Tracked {
public:
    HqArrival();

private:
    void RegisterUserServiceEvents();
    void Handle(const OnSceneLoadedEvent&);

    UserService& m_player = System<UserService>();
    TradeTokens& m_tokens = System<TradeTokens>();
    TradingService& m_trading = System<TradingService>();
};

} // namespace torvane
