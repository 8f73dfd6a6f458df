/*
 * Shows what a ranked race brought and leads on to the card draft or home. InitiateRaceReward
 * keeps its own copy of the gains, fills the panel and starts the animation; races of the first
 * tutorial steps and unranked ones go straight home. m_gains is what all the parts share: an
 * advert or a subscription pays extra cash into its income, ShowTotal redraws from it, and
 * QuitFromNormalRace hands it to LeaveRace. Leaving clears the event listeners, so it has to be
 * the last step.
 */
#include "race/entry/screens/RaceRewards.h"

#include "analytics/AnalyticsService.h"
#include "cards/rules/CardDraft.h"
#include "core/audio/SoundManager.h"
#include "core/events/EventService.h"
#include "core/locale/LeagueName.h"
#include "core/locale/LocalizationHelpers.h"
#include "core/scenes/ChangeScene.h"
#include "engine/base/Texts.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"
#include "engine/ui/UserInterface.h"
#include "player/money/Sponsorship.h"
#include "player/progress/LeagueUpService.h"
#include "player/progress/LevelUpService.h"
#include "player/races/RaceMemory.h"
#include "player/time/ActivitiesService.h"
#include "race/entry/rules/RaceIncome.h"
#include "race/entry/screens/EntryPictures.h"
#include "race/model/RaceTicket.h"
#include "shop/rules/AdvertisementService.h"
#include "shop/rules/OfferPopups.h"
#include "ui/common/OnboardingGuide.h"
#include "ui/common/Pictures.h"
#include "ui/common/PriceText.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/popups/RateUsPopup.h"

namespace torvane {

COMPONENT(RaceRewards)

void RaceRewards::InitiateRaceReward(const RaceOutcome& race, const RaceGains& gains) {
    m_gains = gains;
    // There may be no best lap at all. If there is one it is copied, so that ActiveBestLapReward
    // can run later without needing the race.
    const BestLapData* fastest = race.bestLaps.CurrentBestLap();
    m_bestLap = fastest ? std::optional(*fastest) : std::nullopt;
    const UserService& player = System<UserService>();
    // What other races bring is collected at home.
    if (player.User.TutoState <= TutorialState::FIRSTRACE_END || !System<RaceTicket>().IsRanked()) {
        QuitFromNormalRace();
        return;
    }
    Object().SetActive(true);
    InitPlayerInfos();
    ShowDuel();
    ShowSponsors();
    RecordSequence();
    animator->SetTrigger("StartAnimation");
    constexpr int kFourthRace = 4;
    if (player.Part<RaceMemory>().TotalRaceCompeted == kFourthRace &&
        player.GetBuildingLevel(BuildingType::MARKETING) > 0) {
        System<OnboardingGuide>().ShowMessage("THIRD_RACE_SPONSOR");
    }
}

void RaceRewards::InitPlayerInfos() {
    const User& user = System<UserService>().User;
    playerPicture->picture = PlayerFace();
    goldBorder->SetActive(user.IsVipSubscriptionActive());
    playerFlag->picture = FlagPicture(user.selectedFlag);
    playerName->SetText(user.username);
    if (user.IsVipSubscriptionActive()) playerName->style.bottomColor = vipColor;
    pointsText->SetText(std::to_string(m_gains.playerRacePoints) + " <sprite name=FLAG>");
    ShowTotal();
    const int streak = System<UserService>().Part<RaceMemory>().RankedWinStreak;
    // Without a streak the whole element is hidden and its text left alone. A streak longer than
    // kWinsForCard keeps the text for that number, so no further keys are needed.
    winStreak->SetActive(streak > 0);
    if (streak > 0)
        winStreakText->SetKey("Rewards.WinStreak." + std::to_string(std::min(streak, RaceMemory::kWinsForCard)));
    nextButtonText->SetKey(CardDraft::IsOpen() ? "CardDraft.Title" : "Rewards.Next");
}

// Cash; before there is any, the experience.
void RaceRewards::ShowTotal() {
    const int cash = m_gains.income.Total();
    const int extra = m_gains.income.extra;
    extraReward->SetActive(extra > 0);
    extraText->SetText("+" + LocalizationHelpers::GetNumberFormated(int64_t{extra}));
    // Number and unit hang on the same condition, cash above zero, and have to change together.
    // PlayIncreaseTotalAnim picks its sound by that condition too.
    totalNumber->TargetValue = cash > 0 ? cash : m_gains.ranked.xp;
    totalNumber->ExtraString = cash > 0 ? " <sprite name=CASH>" : " <sprite name=XP>";
    if (cash > 0) return totalTitle->SetKey(extra > 0 ? "Rewards.ExtraCashEarned" : "Rewards.TotalCashEarned");
    const User& user = System<UserService>().User;
    // Zero means that no further level is to be reached, so only the current one is named.
    // Otherwise, at level 3 with 420 XP and a threshold of 500, the title speaks of 80 XP to level
    // 4. The lower bound of 0 covers XP already past the threshold.
    const int next = System<LevelUpService>().PlayerLevelToXP(user.Level);
    if (next == 0) return totalTitle->SetKey("Rewards.Level", user.Level);
    totalTitle->SetKey("Rewards.ToNextLevel", std::max(next - user.XP, 0), user.Level + 1);
}

void RaceRewards::ActiveNextButton(bool isActive) {
    // Once the extra cash has been paid, the offer drops to 0 and both buttons stay hidden. They
    // offer the same amount, since either way leads to the same single payment.
    const int extra = m_gains.income.extra > 0 ? 0 : ExtraCash(m_gains.income);
    for (const auto& [button, text] : {std::pair(advertButton, advertText), std::pair(vipButton, vipText)}) {
        button->SetActive(isActive && extra > 0);
        text->SetText("+" + LocalizationHelpers::GetNumberFormated(int64_t{extra}));
    }
    nextButton->Object().SetActive(isActive);
}

void RaceRewards::WatchVideo() { Forget(Watch()); }

Task<> RaceRewards::Watch() {
    // All three buttons go while the advert runs, so the player can neither start a second one nor
    // leave from here in the meantime.
    ActiveNextButton(false);
    const bool isSeen = co_await System<AdvertisementService>().Show(AdvertisementService::Placement::SponsorBoost);
    if (!Exists()) {
        // He has seen it, wherever he is now.
        if (isSeen) PayExtraCash(m_gains.income);
        co_return;
    }
    // The payment comes before the buttons return: ActiveNextButton then finds the extra cash paid
    // and shows only the one that leads on. Whoever broke off the advert gets the offers back and
    // stays on the panel.
    if (isSeen) GiveExtra();
    ActiveNextButton(true);
    if (isSeen) NextButtonSequence();
}

void RaceRewards::SubscribeVIP() {
    // Listening starts before the popup opens, so that a purchase made in it is heard.
    System<EventService>().AddListener(*this, &RaceRewards::HearGoods);
    System<PopupController>().Open(VipSubscription{});
}

void RaceRewards::HearGoods(const OnProductGranted&) {
    // The event tells of any product, so the subscription itself is checked. Later events may pass
    // this line again; GiveExtra then returns at its first check.
    if (!System<UserService>().User.IsVipSubscriptionActive()) return;
    GiveExtra();
    // An advert may still be running.
    ActiveNextButton(nextButton->Object().IsActive());
}

void RaceRewards::GiveExtra() {
    if (m_gains.income.extra > 0) return;
    // The old total is set as the starting value before the payment changes the income. ShowTotal
    // then sets the new target, and the animation counts from one to the other.
    totalNumber->ActualValue = m_gains.income.Total();
    PayExtraCash(m_gains.income);
    ShowTotal();
    PlayIncreaseTotalAnim();
}

void RaceRewards::ShowDuel() {
    duelText->SetKey(m_gains.isWon ? "RaceResult.DuelWin" : "RaceResult.DuelLoose");
    duelAmount->SetText(m_gains.isWon ? "+" + LocalizationHelpers::GetNumberFormated(int64_t{m_gains.income.duel})
                                      : "");
    // A victory keeps the icon and colours the panel was laid out with. Only a defeat overwrites
    // them, and nothing here sets them back.
    if (m_gains.isWon) return;
    duelIcon->icon = "flag-checkered";
    duelIcon->color = duelText->color = duelLostTextColor;
    duelBackground->color = duelBackground->borderColor = duelLostColor;
    duelBackground->rightColor = std::nullopt;
}

void RaceRewards::ShowSponsors() {
    const std::vector<SponsorGain>& sponsors = m_gains.income.sponsors;
    // The rows know three cases. With one sponsor and three rows, the first shows him and the
    // other two are empty places; with no sponsors at all, every row shows that there is no
    // marketing, and the car picture gets more room.
    if (sponsors.empty()) GiveRoomToCar();
    for (size_t i = 0; i < sponsorRewardsObjects.size(); ++i) {
        SponsorReward& row = *sponsorRewardsObjects[i];
        if (i < sponsors.size()) {
            row.ShowSponsor(sponsors[i], m_gains.playerRacePoints);
        } else if (sponsors.empty()) {
            row.SetNoMarketing(static_cast<int>(i));
        } else {
            row.SetEmptySponsor(static_cast<int>(i));
        }
    }
}

void RaceRewards::GiveRoomToCar() {
    // Position and viewport are changed relative to what they are, so every further call would
    // move them again.
    upperPart->position.y -= roomOfSponsors;
    // It opens in this frame and hasn't been measured yet.
    RebuildLayout(Object());
    Rect& view = carView->viewport;
    // The share is taken from the measured height, hence the rebuild before it. With 300 units of
    // room on a height of 2000 it is 0.15: the viewport starts 0.15 lower and grows by as much, so
    // its upper edge stays where it was.
    const float share = roomOfSponsors / Object().Get<Rectangle>()->ActualSize().y;
    view.y -= share;
    view.height += share;
}

void RaceRewards::RecordSequence() const {
    Sponsorship& sponsorship = System<Sponsorship>();
    const auto& sponsors = m_gains.income.sponsors;
    // Sent while the panel is being opened, before an advert or a subscription can add to the
    // income.
    System<AnalyticsService>().RecordEvent(
        TRVGameEvent("race_reward_sequence")
            .AddParam("racerewardseq_objectivemet",
                      static_cast<int>(std::ranges::count(sponsors, true, &SponsorGain::isObjectiveMet)))
            .AddParam("racerewardseq_totalobjectiveincome", m_gains.income.ObjectiveCash())
            .AddParam("racerewardseq_fullcashcapacityreached",
                      sponsorship.GetSoftCurrencyCap() == sponsorship.GetSoftEarnedToday())
            .AddParam("racerewardseq_xp_won", m_gains.ranked.xp)
            .AddParam("racerewardseq_totalcashincome", m_gains.income.Total())
            .AddParam("racerewardseq_has_won", m_gains.isWon ? "True" : "False")
            .AddParam("racerewardseq_totalracepointswon", m_gains.ranked.cups)
            .AddParam("racerewardseq_equiped_marketing_cards",
                      static_cast<int>(
                          System<UserService>().Inventory.GetEquipedItemsByType(InventoryItem::MARKETING).size()))
            .AddParam("racerewardseq_leaguepointsdelta", PointsDelta())
            .AddParams({Attribute::PlayerAttributes}));
}

void RaceRewards::PlayIncreaseTotalAnim() {
    // With a target of zero there is nothing to count up to, so neither sound nor animation
    // starts.
    if (totalNumber->TargetValue == 0) return;
    System<SoundManager>().PlaySound(m_gains.income.Total() > 0 ? "Cash" : "XP", 0.25f);
    totalNumber->StartRoutine(totalNumber->StartNumberIncreaseAnim(true));
}

void RaceRewards::ActiveBestLapReward() { bestLap->BestLapReward(m_bestLap ? &*m_bestLap : nullptr, m_gains.credits); }

void RaceRewards::ShowProgress() {
    const User& user = System<UserService>().User;
    const LevelUpService& levels = System<LevelUpService>();
    // PlayerLevelToXP gives the XP at which a level ends, so a level begins where the one before
    // it ends: level 3 runs from the value for 2 to the value for 3. Level 1 has none before it
    // and begins at 0.
    const int begin = user.Level > 1 ? levels.PlayerLevelToXP(user.Level - 1) : 0;
    level->Show(System<Texts>().Get("Rewards.Level", user.Level), m_gains.ranked.xp, "XP",
                {begin, levels.PlayerLevelToXP(user.Level), user.XP});
    doubleXp->SetActive(System<ActivitiesService>().IsDoubleXpDay &&
                        System<UserService>().User.IsVipSubscriptionActive());

    // Hidden for a race that gives no cups. It is filled all the same, which changes nothing on
    // screen.
    league->Object().SetActive(System<RaceTicket>().givesCups);
    const LeagueUpService& leagues = System<LeagueUpService>();
    const LeagueLadder::Step step = leagues.DivisionStep();
    league->Show(System<Texts>().Get("Rewards.League", LeagueName(leagues.PlayerLeague()), leagues.Division()),
                 m_gains.ranked.cups, "CUPS", {step.begin, step.end, user.LeaguePoints()});
}

void RaceRewards::WinStreakCheckmarkAnimation() {
    constexpr double kStep = 0.3;
    // A negative streak is raised to 0 before the cast; as an unsigned number it would become huge
    // and tick every box.
    const auto won = static_cast<size_t>(std::max(0, System<UserService>().Part<RaceMemory>().RankedWinStreak));
    for (size_t i = 0; i < std::min(won, winStreakBoxes.size()); ++i) {
        // Each box has a name and a delay of its own: the first is ticked at once, the second
        // after 0.3 seconds, the third after 0.6.
        CallLater("Box" + std::to_string(i), kStep * static_cast<double>(i), [this, i] {
            winStreakBoxes[i]->color = wonColor;
            winStreakChecks[i]->SetActive(true);
        });
    }
    // The card comes only when the streak fills all the boxes, one step after the last of them:
    // with three boxes, after 0.9 seconds.
    if (won < winStreakBoxes.size()) return;
    CallLater("Card", kStep * static_cast<double>(winStreakBoxes.size()), [this] { UnlockCardDraftAnimation(); });
}

void RaceRewards::UnlockCardDraftAnimation() {
    constexpr float kAppears = 1;
    constexpr float kGrows = 3;
    mysteryCardFlare->Object().SetActive(true);
    // Remembers the flare's own alpha while making it invisible, so that the fade ends at the
    // value it was designed with.
    const float alpha = std::exchange(mysteryCardFlare->color.a, 0.0f);
    FadeTo(*mysteryCardFlare, alpha, kAppears);
    ScaleTo(mysteryCardFlare->Object(), {1.5f, 1.2f, 1}, kGrows)
        .SetEase(Ease::InOutSine)
        .SetLoops(-1, Tween::Repeat::ThereAndBack);
}

void RaceRewards::NextButtonSequence() {
    System<OnboardingGuide>().CloseMessage();
    // Without a layout for the draft the player goes home, instead of being held by a popup that
    // can't open. After the draft has been opened the button reads as a plain way on, and the next
    // press decides anew.
    if (CardDraft::IsOpen() && PopupController::HasLayout("CardDraftPopup")) {
        nextButtonText->SetKey("Rewards.Next");
        System<PopupController>().Open("CardDraftPopup");
    } else {
        QuitFromNormalRace();
    }
}

void RaceRewards::QuitFromNormalRace() {
    ChangeScene& scenes = System<ChangeScene>();
    // A second press while a scene is loading stops here, before LeaveRace could be called again.
    if (scenes.IsLoading()) return;
    if (System<UserService>().User.TutoState == TutorialState::FIRSTRACE_END) {
        System<AnalyticsService>().RecordEvent("tuto_PRE_HQ_LOAD");
    }
    LeaveRace(m_gains);
    // The flag is cleared as it is read, so the same gains can't ask for a rating twice. LeaveRace
    // comes first and still receives it as it was.
    if (std::exchange(m_gains.ranked.asksForRating, false)) RateUsPopup::AskAtArrival();
    // This concerns all listeners, not just those of this panel. Whatever must still be heard by
    // them has to be raised before this line.
    System<EventService>().RemoveAll();
    scenes.GoHome(true);
}

} // namespace torvane
