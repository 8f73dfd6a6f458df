#pragma once
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "player/social/FriendsService.h"
#include "progression/rules/RoadMark.h"
#include "progression/rules/TrackRow.h"

namespace torvane {

// Marks the player's friends on a piece of the road of the leagues. They give way while somebody touches the screen.
class FriendsOnRoad : public Component {
public:
    // Adds them to what stands there.
    void Show(const TrackRow& row, std::vector<RoadMark>& marks);

    void OnCreated() override;
    void OnFrame() override;

    Ref<CanvasGroup> friends;
    // With a FriendPositionIndicator.
    std::shared_ptr<const Template> friendTemplate;
    MEMBERS(friends, friendTemplate)

private:
    void HearFriends(const OnFriendsChanged&);
    void Replace(std::vector<Friend> standing);
    Rectangle& Add(const Friend& shown);

    std::vector<Friend> m_standing;
    // One for each of them.
    std::vector<Ref<Rectangle>> m_marks;
};

} // namespace torvane
