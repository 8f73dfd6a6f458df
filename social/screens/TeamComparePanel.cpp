/*
 * Fills a panel that sets the player's team beside another one. OpenPanel clears everything, shows
 * what the game knows of the player at once, and starts two loads: the player's ratings and the
 * whole of the other team. Each load remembers the number of the question it belongs to and drops
 * its answer when the panel has been closed or asked about another team meanwhile. The friend
 * buttons follow the loaded team and are set anew whenever friends change.
 */
#include "social/screens/TeamComparePanel.h"

#include "backend/client/MSCallHelper.h"
#include "backend/client/PlayerDataMicroserviceClient.h"
#include "core/events/EventService.h"
#include "engine/base/ParseNumber.h"
#include "engine/scene/ComponentClass.h"
#include "garage/cars/CarResourcesLoader.h"
#include "garage/rules/GarageManager.h"
#include "player/progress/LeagueUpService.h"
#include "social/rules/FriendPopups.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(TeamComparePanel)

namespace {

// Ratings run from 0 to 100 and are shown up to 5.
constexpr float kRatingScale = 20;

// The setter picks the side, so both teams go through the same list and no value can land on
// another line at the left than at the right.
void ShowFacts(const TeamComparePanel& panel, const TeamFacts& facts, void (TeamStatLine::*set)(double)) {
    const std::array<std::pair<TeamStatLine*, int32_t>, 6> lines{{{panel.races.Get(), facts.races},
                                                                  {panel.wins.Get(), facts.wins},
                                                                  {panel.cardsOwned.Get(), facts.cardsOwned},
                                                                  {panel.cardsEquipped.Get(), facts.cardsEquipped},
                                                                  {panel.carsOwned.Get(), facts.carsOwned},
                                                                  {panel.distance.Get(), facts.kilometres}}};
    for (const auto& [line, value] : lines) (line->*set)(value);
}

void ShowRatings(const TeamComparePanel& panel, const PublicData& team, void (TeamStatLine::*set)(double)) {
    (*panel.tireStrategy.*set)(team.TireStrategy / kRatingScale);
    (*panel.overtaking.*set)(team.Overtaking / kRatingScale);
    (*panel.driverPace.*set)(team.DriverPace / kRatingScale);
}

Task<std::optional<PublicData>> LoadTeam(std::string id, const char* side) {
    // A team that was made up for one race has a name in its place.
    if (!ParseNumber<int64_t>(id)) co_return std::nullopt;
    // An absent team is logged here with its side, and the callers then only need to leave their
    // half as it is.
    auto team = co_await MSCallHelper::SecureRequest(PlayerDataMicroserviceClient::GetPlayerPublicData(id));
    if (!team) Log::Error(Format("[TeamComparePanel] {0} Publicdata is null or empty ({1})", side, id));
    co_return team;
}

// A car or a livery, by its id.
std::shared_ptr<const Picture> CarPicture(int32_t id) {
    return CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, id);
}

} // namespace

void TeamComparePanel::OnCreated() {
    System<EventService>().AddListener(*this, &TeamComparePanel::OpenPanel);
    System<EventService>().AddListener(*this, &TeamComparePanel::HearFriends);
}

// The stage is held exactly as long as the panel is enabled: taken here, given back in OnDisabled.
void TeamComparePanel::OnEnabled() { m_stage = System<HomeStage>().Take(); }

void TeamComparePanel::OnDisabled() {
    // Answers that arrive after closing are dropped, even if the panel has been opened again by
    // then.
    ++m_question;
    m_stage.reset();
}

void TeamComparePanel::OpenPanel(const OnTeamCompareWanted& wanted) {
    // Kept as a copy, since the other team's cars, picture and id are read from it after the wait,
    // when the event is long over.
    m_wanted = wanted;
    // Must be raised before the two loads start, as each takes the number at its beginning.
    ++m_question;
    Object().SetActive(true);
    Clear();
    // Comes after Clear, which would wipe it, and before the other team, whose index is worked out
    // beside the player's.
    ShowPlayer();
    // The two loads run side by side and may end in either order; one that fails doesn't hold up
    // the other.
    Forget(ShowPlayersRatings());
    Forget(ShowOpponent());
}

void TeamComparePanel::Clear() {
    // Emptied before ShowFriendButtons is called below: without an id both buttons are hidden, so
    // nobody can be asked before the team is known.
    m_team = {};
    left->Clear();
    right->Clear();
    for (const auto& line :
         {races, wins, tireStrategy, overtaking, driverPace, cardsOwned, cardsEquipped, carsOwned, distance}) {
        line->Clear();
    }
    leftCar->Object().SetActive(false);
    rightCar->Object().SetActive(false);
    ShowFriendButtons();
    replaceAccount->Object().SetActive(false);
}

void TeamComparePanel::ShowPlayer() {
    const UserService& player = System<UserService>();
    const User& user = player.User;
    left->SetProfile({.name = user.username,
                      .flag = user.selectedFlag,
                      .league = System<LeagueUpService>().PlayerLeague(),
                      .level = user.Level,
                      .isVip = user.IsVipSubscriptionActive(),
                      .pictureId = user.pictureUploadID});
    ShowFacts(*this, TeamFacts::Of(player), &TeamStatLine::SetLeftScore);
    m_playersIndex = TeamIndex::OfPlayer();
    left->SetIndex(m_playersIndex);
    const auto car = player.Inventory.GetEquippedCar();
    // A negative number means that no certain car was asked for. With no equipped car either, the
    // picture stays hidden as Clear left it.
    if (!car && m_wanted.ownCar < 0) return;
    leftCar->Object().SetActive(true);
    // The equipped car is read only when no car was asked for, and the line above has made sure
    // that there is one then. A wanted car of 0 or more is shown by its own id.
    leftCar->picture = CarPicture(m_wanted.ownCar < 0 ? System<GarageManager>().LiveryOf(car->Id()) : m_wanted.ownCar);
}

Task<> TeamComparePanel::ShowPlayersRatings() {
    const int question = m_question;
    const auto player = co_await LoadTeam(System<UserService>().User.PlayerId, "Player");
    // Exists has to be asked first, because the number belongs to the panel. Without an answer the
    // three ratings keep their dashes.
    if (!Exists() || question != m_question || !player) co_return;
    ShowRatings(*this, *player, &TeamStatLine::SetLeftScore);
}

Task<> TeamComparePanel::ShowOpponent() {
    const int question = m_question;
    const auto team = co_await LoadTeam(m_wanted.teamId, "Opponent");
    // A team that can't be loaded leaves the right side cleared and the friend buttons hidden.
    if (!Exists() || question != m_question || !team) co_return;
    ShowOpponent(*team);
}

void TeamComparePanel::ShowOpponent(const PublicData& team) {
    right->SetProfile({.name = team.TeamName,
                       .flag = team.Flag,
                       .league = System<LeagueUpService>().LeagueFromPoints(team.LeaguePoints),
                       .level = team.Level,
                       .isVip = team.HasPurchasedVipSubsciption,
                       .pictureId = team.PictureId,
                       .seenPicture = m_wanted.picture});
    ShowFacts(*this, TeamFacts::Of(team), &TeamStatLine::SetRightScore);
    ShowRatings(*this, team, &TeamStatLine::SetRightScore);
    // Without a livery neither car nor index is shown, even if the question named a car for this
    // side.
    if (!team.CurrentLivery.empty()) {
        rightCar->Object().SetActive(true);
        rightCar->picture = m_wanted.otherCar < 0
                                ? CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, team.CurrentLivery)
                                : CarPicture(m_wanted.otherCar);
        // The player's index goes in, so that both can be measured against each other.
        right->SetIndex(TeamIndex::Beside(m_playersIndex, team));
    }
    // From here on the team can be asked or removed, since both popups are given this record. Its
    // id is the one that was asked for.
    m_team = {.Username = team.TeamName,
              .PlayerID = m_wanted.teamId,
              .PictureUploadID = team.PictureId,
              .HasPurchasedVipSubsciption = team.HasPurchasedVipSubsciption,
              .SelectedFlag = team.Flag};
    // Has to follow the record above, from which it takes the id.
    ShowFriendButtons();
    replaceAccount->Init(m_wanted.teamId);
}

void TeamComparePanel::ShowFriendButtons() {
    const FriendsService& friends = System<FriendsService>();
    const std::string& id = m_team.PlayerID;
    // The player can open the panel on his own team, but can't befriend himself.
    const bool canBeFriend = !id.empty() && id != System<UserService>().User.PlayerId;
    const bool isFriend = friends.IsFriend(id);
    const bool isAsked = friends.HasAlreadyAskedFriend(id);
    removeFriend->SetActive(canBeFriend && isFriend);
    addFriend->Object().SetActive(canBeFriend && !isFriend);
    // A team that was asked already keeps its button, which can't be pressed and says so. A friend
    // has the other button instead.
    addFriend->isInteractable = !isAsked;
    addFriendText->SetKey(isAsked ? "Friends.Asked" : "Friends.Add");
}

void TeamComparePanel::AddFriend() {
    // One above this panel's own canvas, or the popup would open behind it.
    System<PopupController>().OpenAbove(SendFriendRequest{m_team}, canvas->order + 1);
}

void TeamComparePanel::RemoveFriend() {
    System<PopupController>().OpenAbove(DeleteFriendRequest{m_team}, canvas->order + 1);
}

} // namespace torvane
