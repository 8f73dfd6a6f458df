/*
 * Shows the player's own team and lets him change its name and flag. A profile event activates the
 * object, and enabling it fills every section from the player's services at once, except the
 * driving ratings, which are requested from the backend and appear later. The flag list and the
 * scrolling profile share the screen, and ShowFlags switches between them. Changes go to
 * UserService, and the fields they touch are then set here directly, since the sections are filled
 * only on enabling.
 */
#include "social/screens/PlayerProfileController.h"

#include "backend/client/MSCallHelper.h"
#include "backend/client/PlayerDataMicroserviceClient.h"
#include "cards/rules/SignInRewards.h"
#include "core/audio/SoundManager.h"
#include "core/events/EventService.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/base/TypedText.h"
#include "engine/device/DeviceInfo.h"
#include "engine/scene/ComponentClass.h"
#include "garage/cars/CarResourcesLoader.h"
#include "garage/rules/GarageManager.h"
#include "player/account/AccountPopups.h"
#include "player/account/BackendAuthenticationService.h"
#include "player/progress/LevelMilestones.h"
#include "player/progress/LevelUpService.h"
#include "shop/rules/OfferPopups.h"
#include "social/rules/TeamFacts.h"
#include "ui/common/Pictures.h"
#include "ui/common/TeamPicture.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/popups/UntieAccount.h"

namespace torvane {

COMPONENT(PlayerProfileController)

using LocalizationHelpers::GetNumberFormated;

namespace {

void Soundclick() { System<SoundManager>().PlaySound("Card_Select", 0.7f); }

} // namespace

void PlayerProfileController::OnCreated() {
    nameInput->ended.Add(*this, [this](const std::string& name) { CheckPlayerName(name); });
    flags->chosen.Add(*this, [this](const std::string& country) { SelectFlag(country); });
    System<EventService>().AddListener(*this, &PlayerProfileController::HearWanted);
}

void PlayerProfileController::OnEnabled() {
    System<SoundManager>().PlaySoundOK();
    // 1 is the top of the scroll range, the end at which OnFrame hides the fade.
    scroll->SetVerticalPosition(1);
    // Brings the profile back in case it was closed while the flags were open.
    ShowFlags(false);
    ShowTeam();
    ShowCareer();
    ShowLevel();
    ShowConnection();
    Forget(ShowRatings());
}

// The margin below 1 keeps the fade hidden when the position at the top isn't exactly 1.
void PlayerProfileController::OnFrame() { topFade->SetActive(scroll->NormalizedPosition().y < 0.999f); }

void PlayerProfileController::Close() {
    Object().SetActive(false);
    System<SoundManager>().PlaySoundCancel();
}

void PlayerProfileController::ShowTeam() {
    const User& user = System<UserService>().User;
    const bool isVip = user.IsVipSubscriptionActive();
    ShowTeamPicture(*picture, isVip, user.pictureUploadID);
    goldBorder->SetActive(isVip);
    vipPanel->SetActive(isVip);
    nameInput->color = isVip ? vipColor : nameColor;
    nameInput->SetText(user.username);
    // With the name as placeholder too, the field still shows it while the player has emptied it.
    nameInput->placeholder = user.username;
    accountId->SetText("ID: " + user.PlayerId);
    flag->picture = FlagPicture(user.selectedFlag);
    version->SetText("v." + System<DeviceInfo>().version);
}

void PlayerProfileController::ShowCareer() {
    const UserService& player = System<UserService>();
    const TeamFacts facts = TeamFacts::Of(player);
    // Pairs each label with its number, so that all five are formatted alike; the distance stands
    // apart because it needs a translated text around it.
    for (const auto& [label, value] :
         {std::pair(racesPlayed, facts.races), std::pair(racesWon, facts.wins), std::pair(carsOwned, facts.carsOwned),
          std::pair(cardsOwned, facts.cardsOwned), std::pair(cardsEquipped, facts.cardsEquipped)}) {
        label->SetText(GetNumberFormated(int64_t{value}));
    }
    distance->SetKey("PlayerProfile.Kilometres", GetNumberFormated(int64_t{facts.kilometres}));

    const auto car = FavouriteCar(player);
    favouriteCar->Object().SetActive(car != nullptr);
    // Without a favourite car the image stays hidden, and there is no id to look up a livery for.
    if (!car) return;
    favouriteCar->picture =
        CarResourcesLoader::GetSpriteById(CarSpriteType::SideView, System<GarageManager>().LiveryOf(car->Id()));
}

void PlayerProfileController::ShowLevel() {
    const User& user = System<UserService>().User;
    std::vector<int32_t> thresholds;
    for (const auto& milestone : System<LevelMilestones>().GetMilestones()) thresholds.push_back(milestone.pointsValue);
    // The gauge gets the milestones' points as its marks before it is filled with the player's XP.
    xpGauge->SetThresholds(std::move(thresholds));
    xpGauge->FillBarWithoutAnimation(user.XP);
    currentLevel->SetText(std::to_string(user.Level));
    nextLevel->SetText(std::to_string(user.Level + 1));
    // The next level's number shows only while the service names a positive XP for the current
    // level; zero or less hides it.
    nextLevel->Object().SetActive(System<LevelUpService>().PlayerLevelToXP(user.Level) > 0);
}

Task<> PlayerProfileController::ShowRatings() {
    const std::string& id = System<UserService>().User.PlayerId;
    const auto perf =
        co_await MSCallHelper::SecureRequest(PlayerDataMicroserviceClient::Find("playerPerf", id, "PlayerId"));
    // The profile may be destroyed during the wait, or the request may fail; in the latter case
    // the gauges keep what they showed.
    if (!Exists() || !perf) co_return;
    tireManagement->SetScore(perf->TireStrat);
    overtaking->SetScore(perf->Overtaking);
    driverPace->SetScore(perf->DriverPace);
}

void PlayerProfileController::ShowConnection() {
    const AuthenticationState account = System<BackendAuthenticationService>().GetFavoriteAuthentication();
    // Being logged out counts like a device account: in both cases the panel for signing in is
    // shown and the picture button can be tapped.
    const bool isDeviceOnly = account == AuthenticationState::Device || account == AuthenticationState::LoggedOut;
    connectionPanel->SetActive(isDeviceOnly);
    disconnectionPanel->SetActive(!isDeviceOnly);
    pictureButton->isInteractable = isDeviceOnly;
    const bool hasReward = System<SignInRewards>().IsPromised();
    // The reward's picture and the plain sign exclude each other, and the text beside them follows
    // the same condition.
    signInReward->picture = hasReward ? BoosterPicture(SignInRewards::kBooster) : nullptr;
    signInReward->Object().SetActive(hasReward);
    signInSign->SetActive(!hasReward);
    signInText->SetKey(hasReward ? "PlayerProfile.AndGetRewards" : "OnlineSignInPopup.Title.MainText");
    // Every state but SocialNetwork gets the store's text. That includes the device-only states,
    // but then the panel for linked accounts is hidden.
    linkedTo->SetKey(account == AuthenticationState::SocialNetwork ? "OnlineSignInPopup.SocialNetwork"
                                                                   : "OnlineSignInPopup.StoreGames");
}

void PlayerProfileController::CheckPlayerName(const std::string& newName) {
    UserService& player = System<UserService>();
    const std::string name = TrimTyped(newName);
    // Trimming comes first, so a name of mere spaces counts as empty. Neither an empty nor an
    // unchanged name is sent on.
    if (!name.empty() && name != player.User.username) player.ChangeUsername(name);
    // Written back in every case, so that a refused or untrimmed input is replaced by the name the
    // user record holds.
    nameInput->SetText(player.User.username);
    nameInput->placeholder = player.User.username;
}

void PlayerProfileController::OpenFlags() {
    Soundclick();
    ShowFlags(true);
}

// The flag list with its cancel button and the profile with its back button are always switched
// together, so just one of the two views is active.
void PlayerProfileController::ShowFlags(bool show) {
    flags->Object().SetActive(show);
    scroll->Object().SetActive(!show);
    backButton->SetActive(!show);
    cancelFlagButton->SetActive(show);
}

void PlayerProfileController::SelectFlag(const std::string& countryCode) {
    Soundclick();
    UserService& player = System<UserService>();
    // Both fields take the same code, and they must be set before the save is requested.
    player.User.selectedFlag = player.User.countryCode = countryCode;
    player.RequestSaveUser();
    // ShowTeam won't run again until the profile is next enabled, so the new flag is drawn here.
    flag->picture = FlagPicture(countryCode);
    ShowFlags(false);
}

void PlayerProfileController::OpenOnlineSignInPopup() {
    Soundclick();
    System<PopupController>().Open(OnlineSignIn{});
}

void PlayerProfileController::DisconnectCurrentAccount() { Forget(UntieAccount()); }

void PlayerProfileController::OpenVipExplanation() {
    Soundclick();
    System<PopupController>().Open(VipSubscription{.isExplanation = true});
}

} // namespace torvane
