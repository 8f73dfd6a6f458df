#pragma once
#include "engine/scene/SceneSystem.h"
#include "engine/scene/motion/Animator.h"
#include "engine/scene/view/Camera.h"
#include "engine/ui/Button.h"
#include "player/PlayerEvents.h"
#include "race/entry/rules/RaceSettlement.h"
#include "race/entry/screens/BestLapResult.h"
#include "race/entry/screens/ProgressBlock.h"
#include "race/entry/screens/SponsorReward.h"

namespace torvane {

// What a race has brought, one gain after the other, and the way home. Everything is paid before it opens.
class RaceRewards : public SceneSystem {
public:
    // Beginners go home at once.
    void InitiateRaceReward(const RaceOutcome& race, const RaceGains& gains);
    // To a draft of cards that waits for the player, or home.
    void NextButtonSequence();
    void QuitFromNormalRace();
    // More cash, for an advert or by joining the club.
    void WatchVideo();
    void SubscribeVIP();

    // The clip's calls.
    void PlayIncreaseTotalAnim();
    void PlaySponsorAnim(int index) { sponsorRewardsObjects.at(static_cast<size_t>(index))->PlaySponsorAnimation(); }
    void ActiveBestLapReward();
    void ShowProgress();
    void WinStreakCheckmarkAnimation();
    void ActiveNextButton(bool isActive);

    Ref<Animator> animator;
    // All above the progress. Without sponsors it moves down, and the car has their room.
    Ref<Rectangle> upperPart;
    float roomOfSponsors = 0;
    Ref<Camera> carView;
    Ref<Image> playerPicture;
    // Around the picture of players with a subscription.
    Ref<SceneObject> goldBorder;
    Ref<Image> playerFlag;
    Ref<Label> playerName;
    // Lies on their names.
    Color vipColor;
    Ref<Label> pointsText;
    Ref<Label> totalTitle;
    Ref<NumberIncreaseAnimation> totalNumber;
    Ref<Image> duelBackground;
    Ref<Icon> duelIcon;
    Ref<Label> duelText;
    Ref<Label> duelAmount;
    // Of a lost one: its ground and edge, and its words.
    Color duelLostColor;
    Color duelLostTextColor;
    std::vector<Ref<SponsorReward>> sponsorRewardsObjects;
    Ref<BestLapResult> bestLap;
    Ref<ProgressBlock> level;
    Ref<SceneObject> doubleXp;
    Ref<ProgressBlock> league;
    Ref<SceneObject> winStreak;
    Ref<Label> winStreakText;
    std::vector<Ref<Image>> winStreakBoxes;
    std::vector<Ref<SceneObject>> winStreakChecks;
    Color wonColor;
    // Around the box that brings a card.
    Ref<Image> mysteryCardFlare;
    // Above the others for those who got more cash.
    Ref<SceneObject> extraReward;
    Ref<Label> extraText;
    Ref<SceneObject> advertButton;
    Ref<Label> advertText;
    Ref<SceneObject> vipButton;
    Ref<Label> vipText;
    Ref<Button> nextButton;
    Ref<Label> nextButtonText;
    MEMBERS(animator, upperPart, roomOfSponsors, carView, playerPicture, goldBorder, playerFlag, playerName, vipColor,
            pointsText, totalTitle, totalNumber, duelBackground, duelIcon, duelText, duelAmount, duelLostColor,
            duelLostTextColor, sponsorRewardsObjects, bestLap, level, doubleXp, league, winStreak, winStreakText,
            winStreakBoxes, winStreakChecks, wonColor, mysteryCardFlare, extraReward, extraText, advertButton,
            advertText, vipButton, vipText, nextButton, nextButtonText)
    OPERATIONS(NextButtonSequence, WatchVideo, SubscribeVIP, PlayIncreaseTotalAnim, PlaySponsorAnim,
               ActiveBestLapReward, ShowProgress, WinStreakCheckmarkAnimation, ActiveNextButton)

private:
    void InitPlayerInfos();
    void ShowTotal();
    Task<> Watch();
    void HearGoods(const OnProductGranted& news);
    // Once, whether he has joined the club, seen an advert or both.
    void GiveExtra();
    void ShowDuel();
    void ShowSponsors();
    void GiveRoomToCar();
    void RecordSequence() const;
    void UnlockCardDraftAnimation();

    RaceGains m_gains;
    std::optional<BestLapData> m_bestLap;
};

} // namespace torvane
