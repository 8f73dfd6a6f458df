#pragma once
#include "cards/screens/GiftTile.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "events/rules/ChallengeRace.h"

namespace torvane {

// The day's test drive: the car, where it is driven, what that brings and costs. Once it is won, its prize waits here;
// after that it shows the next car.
class DailyRaceController : public Component {
public:
    void SetRace();

    void OnCreated() override;
    void OnEnabled() override;

    Ref<Button> button;
    Ref<Image> light;
    Ref<Image> carImage;
    Ref<Image> carLogo;
    Ref<Label> kind;
    Ref<Label> carName;
    Ref<Label> location;
    Ref<GiftTile> reward;
    Ref<Label> objective;
    Ref<Image> play;
    Ref<Label> playText;
    Ref<Label> entryFee;
    Ref<SceneObject> carNotPossessed;
    // Greyed where he can't win.
    Ref<Image> vipOutline;
    Color vipOutlineGreyed;
    Color normalTestDriveColor;
    Color vipTestDriveColor;
    Color dimmedColor;
    Color quietColor;
    MEMBERS(button, light, carImage, carLogo, kind, carName, location, reward, objective, play, playText, entryFee,
            carNotPossessed, vipOutline, vipOutlineGreyed, normalTestDriveColor, vipTestDriveColor, dimmedColor,
            quietColor)

private:
    void ShowCar(int32_t car);
    void ShowPlace(const ChallengeRace& race);
    void ShowButton(const ChallengeRace& race);
    // Tomorrow's car and its prize.
    Task<> ShowNextTestDrive();
    Task<> ClaimReward();

    Color m_vipOutline;
};

} // namespace torvane
