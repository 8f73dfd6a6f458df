#pragma once
#include "backend/client/records/PublicData.h"
#include "engine/scene/Task.h"
#include "engine/ui/Button.h"
#include "player/social/FriendsService.h"
#include "social/rules/SocialRequests.h"
#include "social/screens/ReplaceMyAccountButton.h"
#include "social/screens/TeamHeader.h"
#include "social/screens/TeamStatLine.h"
#include "ui/common/HomeStage.h"

namespace torvane {

// The player's team beside another one: both cars, and value by value who is ahead. It lies over whatever asked for it,
// full-screen popups too.
class TeamComparePanel : public Component {
public:
    void Close() { Object().SetActive(false); }
    void AddFriend();
    void RemoveFriend();
    OPERATIONS(Close, AddFriend, RemoveFriend)

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    Ref<Canvas> canvas;
    Ref<TeamHeader> left;
    Ref<TeamHeader> right;
    Ref<Image> leftCar;
    Ref<Image> rightCar;
    Ref<TeamStatLine> races;
    Ref<TeamStatLine> wins;
    Ref<TeamStatLine> tireStrategy;
    Ref<TeamStatLine> overtaking;
    Ref<TeamStatLine> driverPace;
    Ref<TeamStatLine> cardsOwned;
    Ref<TeamStatLine> cardsEquipped;
    Ref<TeamStatLine> carsOwned;
    Ref<TeamStatLine> distance;
    Ref<Button> addFriend;
    // Also says that the team has been asked.
    Ref<Label> addFriendText;
    Ref<SceneObject> removeFriend;
    // For staff alone.
    Ref<ReplaceMyAccountButton> replaceAccount;
    MEMBERS(canvas, left, right, leftCar, rightCar, races, wins, tireStrategy, overtaking, driverPace, cardsOwned,
            cardsEquipped, carsOwned, distance, addFriend, addFriendText, removeFriend, replaceAccount)

private:
    void OpenPanel(const OnTeamCompareWanted& wanted);
    void HearFriends(const OnFriendsChanged&) { ShowFriendButtons(); }
    void Clear();
    void ShowPlayer();
    Task<> ShowPlayersRatings();
    Task<> ShowOpponent();
    void ShowOpponent(const PublicData& team);
    void ShowFriendButtons();

    // The question that counts; answers to earlier ones come too late.
    OnTeamCompareWanted m_wanted;
    int m_question = 0;
    TeamIndex m_playersIndex;
    // The other team, once the backend has told of it: whom it doesn't know can't be a friend.
    Friend m_team;
    // Nothing comes by itself meanwhile: it would open below this.
    StageHold m_stage;
};

} // namespace torvane
