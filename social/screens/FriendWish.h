#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

namespace torvane {

// In a friend's row, the car of which he wishes for a blueprint that the player can spare. A tap trades with him.
class FriendWish : public Component {
public:
    void Show(const std::string& friendId);

    void OnCreated() override;

    Ref<Image> car;
    MEMBERS(car)

private:
    std::string m_friend;
};

} // namespace torvane
