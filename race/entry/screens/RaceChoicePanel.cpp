/*
 * Fills the screen on which the player picks a ranked race: first sprint or endurance, then a
 * category. OnEnabled sets up everything anew whenever the panel becomes active and ends with
 * ShowRaces, which the two toggles also call. ShowRaces stores the mode in m_mode, and the sponsor
 * cash, the race buttons and the setting saved in OnDisabled all read it from there. A tap on a
 * category only raises `chosen` with the mode and the category; what follows is up to whoever
 * listens.
 */
#include "race/entry/screens/RaceChoicePanel.h"

#include "core/audio/SoundManager.h"
#include "core/events/EventService.h"
#include "core/locale/LeagueName.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"
#include "events/rules/ChallengeRace.h"
#include "garage/cars/CarResourcesLoader.h"
#include "player/money/Sponsorship.h"
#include "player/progress/LeagueUpService.h"
#include "player/progress/LevelMilestones.h"
#include "race/entry/rules/RaceCar.h"
#include "race/entry/rules/RaceIncome.h"
#include "ui/common/Pictures.h"
#include "ui/common/PriceText.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(RaceChoicePanel)

using LocalizationHelpers::GetNumberFormated;
using LocalizationHelpers::Localize;

namespace {

constexpr int64_t kSprintLapNb = 5;
constexpr int64_t kEnduranceLapNb = 9;
// Whether the endurance races were open last.
constexpr const char* kLastGroup = "LastGroupOpen";

} // namespace

void RaceChoicePanel::OnCreated() {
    // Both toggles report being switched off as well as on. Only the one that goes on fills the
    // panel, so a change of tab loads the categories once.
    sprintButton->changed.Add(*this, [this](bool isOn) {
        if (isOn) OpenSprintPanel();
    });
    enduranceButton->changed.Add(*this, [this](bool isOn) {
        if (isOn) OpenEndurancePanel();
    });
}

void RaceChoicePanel::Open() { Object().SetActive(true); }

void RaceChoicePanel::CloseAll() {
    System<SoundManager>().PlaySoundCancel();
    Object().SetActive(false);
}

void RaceChoicePanel::OnEnabled() {
    // Heard only while the panel is enabled. A reset that happens while it is closed isn't missed,
    // as ShowSponsors reads the current amounts at the next opening.
    System<EventService>().AddListener(*this, &RaceChoicePanel::HearCapReset);
    const bool isVip = HasVipLook();
    normalBg->SetActive(!isVip);
    vipBg->SetActive(isVip);
    ShowLeague();
    sprintLaps->SetKey("RaceChoice.Sprint", kSprintLapNb);
    enduLaps->SetKey("RaceChoice.Endurance", kEnduranceLapNb);
    const bool hasEndurance = AreEnduranceRacesUnlocked();
    enduranceLockedParent->SetActive(!hasEndurance);
    enduranceButton->isInteractable = hasEndurance;
    enduLockedText->SetKey("RaceChoice.EnduranceLocked",
                           System<LevelMilestones>().GetEnduranceRacesUnlockPlayerLevelFromMilestone());
    // The saved choice counts only while endurance is unlocked; otherwise the panel opens on
    // sprint, whatever the setting holds.
    const bool wasEndurance = hasEndurance && System<Settings>().GetInt(kLastGroup) != 0;
    sprintButton->SetSilently(!wasEndurance);
    enduranceButton->SetSilently(wasEndurance);
    ShowRaces(wasEndurance ? RaceMode::RankedEndurance : RaceMode::RankedSprint);
    // The car drives in.
    Rectangle& car = *carImage->Object().Get<Rectangle>();
    // The resting place has to be read before the car is shifted, since the tween ends there.
    const Vector2 place = car.position;
    car.position.x += 1126;
    MoveTo(car, place, 0.35f).SetEase(Ease::OutCubic);
}

void RaceChoicePanel::OnDisabled() {
    // Completing the tween puts the car at its resting place. Stopped halfway, it would leave a
    // position that the next OnEnabled takes for the resting place, and the car would drift
    // further off with each opening.
    KillTweens(*carImage->Object().Get<Rectangle>(), Tween::Ending::Complete);
    System<Settings>().SetInt(kLastGroup, m_mode == RaceMode::RankedEndurance ? 1 : 0);
    System<EventService>().RemoveListener(*this, &RaceChoicePanel::HearCapReset);
}

void RaceChoicePanel::ShowLeague() {
    const LeagueUpService& leagues = System<LeagueUpService>();
    // Serves the player's own points and the end of his step alike: the next division is named by
    // asking which one the points at step.end belong to.
    const auto name = [&leagues](Label& label, int32_t points) {
        label.SetKey("RaceChoice.League", LeagueName(leagues.LeagueFromPoints(points)),
                     leagues.DivisionFromPoints(points));
    };
    const int32_t points = System<UserService>().User.LeaguePoints();
    name(*leagueText, points);
    timer->stringFormatText = Localize("Season.ResetIn");
    timer->SetEndDate(System<TimeService>().NextSeasonReset);

    const LeagueLadder::Step step = leagues.DivisionStep();
    // A length of zero or less stands for a ladder without a further step: the next division is
    // hidden, the gauge is full and the division below by length is never reached.
    const int32_t length = step.end - step.begin;
    const std::string amount = GetNumberFormated(int64_t{points});
    nextDivision->Object().SetActive(length > 0);
    if (length <= 0) {
        pointsText->SetText(amount + " <sprite name=CUPS>");
        cupsGauge->fillAmount = 1;
        return;
    }
    pointsText->SetKey("RaceChoice.Points", amount, GetNumberFormated(int64_t{step.end}));
    name(*nextDivision, step.end);
    // With a step from 200 to 300, 250 points fill half the gauge. The clamp covers points outside
    // the step.
    cupsGauge->fillAmount =
        std::clamp(static_cast<float>(points - step.begin) / static_cast<float>(length), 0.0f, 1.0f);
}

void RaceChoicePanel::ShowRaces(RaceMode mode) {
    m_mode = mode;
    const std::vector<GRCategoryInfo> infos = GetCategories(mode == RaceMode::RankedEndurance);
    // The best open one first, then what is still to come.
    std::vector<const GRCategoryInfo*> others;
    // The category that gives cups goes to the large area, the others to the tiles. `others` holds
    // pointers into `infos`, so that vector must stay unchanged until the tiles are filled.
    for (const GRCategoryInfo& info : infos) {
        if (info.givesCups) {
            ShowHighest(info);
        } else {
            // Open categories go to the front, which reverses their order, while locked ones keep
            // theirs at the back: open A and B, then locked C and D, become B, A, C, D.
            others.insert(info.Status == PayToPlayStatus::LOCKED ? others.end() : others.begin(), &info);
        }
    }
    for (size_t i = 0; i < std::min(tiles.size(), others.size()); ++i) {
        tiles[i]->Show(*others[i]);
        SetChoice(*tiles[i]->Object().Get<Button>(), *others[i]);
    }
    ShowSponsors();
}

void RaceChoicePanel::ShowHighest(const GRCategoryInfo& info) {
    const std::string name = LocalizationHelpers::GetGRCategoryText(info.GRCategory);
    category->SetText(name);
    leagueCategoryImage->picture = CategoryBadge(info.GRCategory);
    noCarInCategory->SetActive(info.Status == PayToPlayStatus::NOCAR);
    noCarInCategoryText->SetKey("RaceSelection.CategoryRecommended", name);
    const int livery = GetUsedLivery(GetCarFor(info.GRCategory)->Id());
    carImage->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, livery);
    rewardText->SetText(AmountText(info.Reward));
    cups->SetKey("RaceChoicePanel.Cups", info.WinCups, info.LoseCups);
    SetPrice(*entryText, info.EntryFee);
    SetChoice(*raceButton, info);
}

void RaceChoicePanel::SetChoice(Button& button, const GRCategoryInfo& info) {
    // The category is captured by copy because ShowRaces drops its list on return. The mode is
    // read at the moment of the tap.
    button.SetListener(*this, [this, info] { chosen(m_mode, info); });
}

void RaceChoicePanel::ShowSponsors() {
    // The limit depends on the mode, which is why ShowRaces calls this after every change of tab.
    maxCash->SetText(AmountText(Currency::Cash(GetMaxSponsorCash(m_mode == RaceMode::RankedEndurance))));
    Sponsorship& sponsors = System<Sponsorship>();
    const int32_t earned = sponsors.GetSoftEarnedToday();
    const int32_t capacity = sponsors.GetSoftCurrencyCap();
    sponsorCapacity->SetActive(earned > 0);
    // Nothing earned, nothing to renew.
    sponsorButton->isInteractable = earned > 0;
    // A capacity of zero or less shows as full instead of being divided by. Otherwise 300 earned
    // of 400 gives 0.75, and anything above the capacity stays at 1.
    sponsorCapacityFill->fillAmount =
        capacity <= 0 ? 1 : std::min(1.0f, static_cast<float>(earned) / static_cast<float>(capacity));
}

void RaceChoicePanel::OpenRefreshCapacityPopup() { System<PopupController>().Open("SponsorshipLimitPopup"); }

} // namespace torvane
