#pragma once
#include "core/scenes/SceneEvents.h"
#include "engine/scene/Ref.h"
#include "player/money/TradeTokens.h"
#include "player/social/FriendsService.h"

namespace torvane {

// What happens whenever the player comes to the headquarters.
class HqArrival : public Tracked {
public:
    HqArrival();

private:
    void Handle(const OnSceneLoadedEvent&);

    UserService& m_player = System<UserService>();
    TradeTokens& m_tokens = System<TradeTokens>();
    FriendsService& m_friends = System<FriendsService>();
};

} // namespace torvane
