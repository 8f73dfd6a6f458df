#pragma once
#include "engine/scene/Template.h"
#include "engine/ui/LayoutSize.h"
#include "progression/rules/MilestoneClaims.h"
#include "progression/rules/TrackRow.h"
#include "progression/screens/tracks/FormerBest.h"
#include "progression/screens/tracks/FriendsOnRoad.h"
#include "progression/screens/tracks/MilestoneGift.h"
#include "ui/common/lists/BaseListElement.h"

namespace torvane {

class MilestoneTrack;

// A milestone on its track: a piece of the road, and beside it what the milestone brings.
class MilestoneRow : public BaseListElement<TrackRow> {
public:
    void UpdateElement() override;
    // Shows how far the player is, and what he can collect.
    void Refresh() override;
    // The player has driven that share of the way to his place on it.
    void ShowWay(float driven);
    // In the world: from there what the player collects flies to him.
    Vector3 GiftPlace() const;

    Ref<LayoutSize> way;
    Ref<Label> number;
    // The part of the road that lies behind the player.
    std::vector<Ref<Image>> lit;
    // The line and the number on the road.
    std::vector<Ref<Graphic>> marks;
    // The player's car, with his points.
    Ref<Rectangle> player;
    Ref<Label> points;
    // Only leagues have these.
    Ref<FormerBest> formerBest;
    Ref<FriendsOnRoad> friends;
    std::shared_ptr<const Template> reward;
    std::shared_ptr<const Template> division;
    std::shared_ptr<const Template> closedLeague;
    float height = 226;
    float waitingHeight = 366;
    float nextHeight = 430;
    Color reachedColor;
    Color comingColor;
    MEMBERS(way, number, lit, marks, player, points, formerBest, friends, reward, division, closedLeague, height,
            waitingHeight, nextHeight, reachedColor, comingColor)

private:
    MilestoneTrack& Track() const;
    SceneObject& Add(const Template& part);
    void ShowGift(const GiftLook& gift);
    void ShowDivision(const NewLeagueMilestonesContent& shown);
    void ShowClosedLeague(const NewLeagueMilestonesContent& entry);
    MilestoneGift::State GiftState(bool isNext) const;
    float Height(bool isNext) const;
    std::vector<RoadMark> ShowMarks(bool isNext);

    MilestoneClaims& m_claims = System<MilestoneClaims>();
    Ref<MilestoneGift> m_gift;
    Ref<LayoutSize> m_partSize;
    // From the lower end of its piece of the road.
    float m_playersPlace = 0;
};

} // namespace torvane
