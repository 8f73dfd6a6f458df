#pragma once
#include "cards/screens/ItemController.h"
#include "player/social/TradingService.h"

namespace torvane {

// One of the two who trade: his team, and the blueprint that he gives.
class TradeSide : public Component {
public:
    struct Team {
        std::string name;
        // The flag's code; none for a team without a name.
        std::string flag;
        bool isVip = false;
        // Of its own picture.
        std::string pictureId;
    };

    void Show(const Team& team, const std::shared_ptr<Item>& car);
    void ShowPlayer(const std::shared_ptr<Item>& car);
    // None for one who is no friend any more.
    void ShowFriend(const FriendData* team, const std::shared_ptr<Item>& car);

    Ref<ItemController> itemDisplay;
    Ref<Image> carImage;
    Ref<Image> picture;
    Ref<Image> flag;
    Ref<Label> teamName;
    Color nameColor;
    Color vipColor;
    MEMBERS(itemDisplay, carImage, picture, flag, teamName, nameColor, vipColor)
};

} // namespace torvane
