#pragma once
#include "engine/ui/Toggle.h"
#include "player/PlayerEvents.h"
#include "race/entry/screens/GRCategoryTile.h"
#include "race/model/RaceTicket.h"
#include "ui/common/TimerRefresher.h"

namespace torvane {

// Over the home: in which category, and how far, the player wants to race.
class RaceChoicePanel : public Component {
public:
    // With the length of races that was open last.
    void Open();
    void CloseAll();
    // The category that the player has tapped, which he may or may not be able to pay for.
    Signal<RaceMode, const GRCategoryInfo&> chosen;

    void OpenSprintPanel() { ShowRaces(RaceMode::RankedSprint); }
    void OpenEndurancePanel() { ShowRaces(RaceMode::RankedEndurance); }
    void OpenRefreshCapacityPopup();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    // The hall behind it all. Subscribers have another one on Fridays.
    Ref<SceneObject> normalBg;
    Ref<SceneObject> vipBg;
    Ref<Label> leagueText;
    Ref<TimerRefresher> timer;
    Ref<Label> pointsText;
    // The division that they lead to.
    Ref<Label> nextDivision;
    Ref<Image> cupsGauge;
    Ref<Toggle> sprintButton;
    Ref<Toggle> enduranceButton;
    Ref<Label> sprintLaps;
    Ref<Label> enduLaps;
    Ref<SceneObject> enduranceLockedParent;
    Ref<Label> enduLockedText;
    // From the one next to the thumb.
    std::vector<Ref<GRCategoryTile>> tiles;
    // Of the highest open category, the only one that gives cups.
    Ref<Label> category;
    Ref<Image> leagueCategoryImage;
    Ref<Image> carImage;
    Ref<SceneObject> noCarInCategory;
    Ref<Label> noCarInCategoryText;
    Ref<Label> rewardText;
    Ref<Label> maxCash;
    Ref<Button> sponsorButton;
    Ref<SceneObject> sponsorCapacity;
    Ref<Image> sponsorCapacityFill;
    Ref<Label> cups;
    Ref<Label> entryText;
    Ref<Button> raceButton;
    MEMBERS(normalBg, vipBg, leagueText, timer, pointsText, nextDivision, cupsGauge, sprintButton, enduranceButton,
            sprintLaps, enduLaps, enduranceLockedParent, enduLockedText, tiles, category, leagueCategoryImage, carImage,
            noCarInCategory, noCarInCategoryText, rewardText, maxCash, sponsorButton, sponsorCapacity,
            sponsorCapacityFill, cups, entryText, raceButton)
    OPERATIONS(CloseAll, OpenRefreshCapacityPopup)

private:
    void HearCapReset(const OnSoftCapReset&) { ShowSponsors(); }
    void ShowRaces(RaceMode mode);
    void ShowLeague();
    void ShowSponsors();
    void ShowHighest(const GRCategoryInfo& info);
    void SetChoice(Button& button, const GRCategoryInfo& info);

    RaceMode m_mode = RaceMode::RankedSprint;
};

} // namespace torvane
