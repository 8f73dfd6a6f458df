#pragma once
#include "engine/scene/Task.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TextInput.h"
#include "social/rules/SocialRequests.h"
#include "social/screens/FlagChoice.h"
#include "social/screens/PlayerStatsGauge.h"
#include "ui/common/home/HQGauge.h"

namespace torvane {

// The player's own team: its name and flag, which he may change, its favourite car, what it has done and what it has,
// and the account by which he finds it again.
class PlayerProfileController : public Component {
public:
    void Close();
    void OpenFlags();
    void CloseFlags() { ShowFlags(false); }
    void OpenOnlineSignInPopup();
    void DisconnectCurrentAccount();
    void OpenVipExplanation();
    OPERATIONS(Close, OpenFlags, CloseFlags, OpenOnlineSignInPopup, DisconnectCurrentAccount, OpenVipExplanation)

    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;

    Ref<Image> picture;
    Ref<Button> pictureButton;
    Ref<SceneObject> goldBorder;
    Ref<TextInput> nameInput;
    Color nameColor;
    Color vipColor;
    Ref<Label> accountId;
    Ref<Image> flag;
    Ref<FlagChoice> flags;
    Ref<SceneObject> backButton;
    Ref<SceneObject> cancelFlagButton;
    Ref<ScrollView> scroll;
    Ref<SceneObject> topFade;
    Ref<Image> favouriteCar;
    Ref<HQGauge> xpGauge;
    Ref<Label> currentLevel;
    Ref<Label> nextLevel;
    Ref<PlayerStatsGauge> tireManagement;
    Ref<PlayerStatsGauge> overtaking;
    Ref<PlayerStatsGauge> driverPace;
    Ref<Label> racesPlayed;
    Ref<Label> racesWon;
    Ref<Label> distance;
    Ref<Label> carsOwned;
    Ref<Label> cardsOwned;
    Ref<Label> cardsEquipped;
    Ref<SceneObject> vipPanel;
    // While only this device leads to the team, and while an account elsewhere does.
    Ref<SceneObject> connectionPanel;
    Ref<SceneObject> disconnectionPanel;
    Ref<Image> signInReward;
    // Stands in the reward's place for whoever has had it.
    Ref<SceneObject> signInSign;
    Ref<Label> signInText;
    Ref<Label> linkedTo;
    Ref<Label> version;
    MEMBERS(picture, pictureButton, goldBorder, nameInput, nameColor, vipColor, accountId, flag, flags, backButton,
            cancelFlagButton, scroll, topFade, favouriteCar, xpGauge, currentLevel, nextLevel, tireManagement,
            overtaking, driverPace, racesPlayed, racesWon, distance, carsOwned, cardsOwned, cardsEquipped, vipPanel,
            connectionPanel, disconnectionPanel, signInReward, signInSign, signInText, linkedTo, version)

private:
    void HearWanted(const OnProfileWanted&) { Object().SetActive(true); }
    void CheckPlayerName(const std::string& newName);
    void SelectFlag(const std::string& countryCode);
    void ShowFlags(bool show);
    void ShowTeam();
    void ShowCareer();
    void ShowLevel();
    void ShowConnection();
    Task<> ShowRatings();
};

} // namespace torvane
