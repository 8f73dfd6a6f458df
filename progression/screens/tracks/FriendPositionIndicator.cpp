/*
 * Shows one friend's name and picture, with a gold border for a VIP.
 */
#include "progression/screens/tracks/FriendPositionIndicator.h"

#include "core/config/Configuration.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(FriendPositionIndicator)

void FriendPositionIndicator::Show(const Friend& shown) {
    const bool isVip = shown.HasPurchasedVipSubsciption;
    profilImage->picture = System<Configuration>().GetPlayerPicture(isVip);
    goldBorder->SetActive(isVip);
    playerName->SetText(shown.Username);
    // Never set back, so FriendsOnRoad makes a new copy for each friend.
    if (isVip) playerName->color = vipColor;
}

} // namespace torvane
