#pragma once
#include "backend/client/records/Friend.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace torvane {

// A friend at his place on the road of the leagues.
class FriendPositionIndicator : public Component {
public:
    void Show(const Friend& shown);

    Ref<Image> profilImage;
    Ref<SceneObject> goldBorder;
    Ref<Label> playerName;
    Ref<Button> button;
    Color vipColor;
    MEMBERS(profilImage, goldBorder, playerName, button, vipColor)
};

} // namespace torvane
