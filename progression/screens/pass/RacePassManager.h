#pragma once
#include "engine/scene/SceneSystem.h"
#include "engine/scene/Template.h"
#include "engine/scene/motion/Animator.h"
#include "engine/scene/motion/Tween.h"
#include "engine/ui/Group.h"
#include "engine/ui/ScrollView.h"
#include "player/PlayerEvents.h"
#include "progression/rules/ProgressionRequests.h"
#include "progression/screens/pass/RacePassStepUi.h"
#include "ui/common/TimerRefresher.h"

namespace torvane {

// The season's race pass: its steps lead up beside the player's road and end at the season's bank. It is open while it
// is active, also while money flies and packs open above it.
class RacePassManager : public SceneSystem {
public:
    void Close();
    // The way to the next step for credits.
    void OpenNextTierPopup();
    // Only the next one is for sale; by the number that stands on it.
    void OpenTierPurchasePopup(int32_t stepToReach);
    // Takes the credits, and his car drives on.
    void ConfirmTierPurchase();
    void OpenPurchaseRacePassPopup();
    OPERATIONS(Close, OpenNextTierPopup, OpenPurchaseRacePassPopup)

    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;

    Ref<Image> seasonHeader;
    Ref<Label> seasonName;
    Ref<TimerRefresher> countDown;
    Ref<Image> racepassNeckbadgePurchase;
    // The head of the golden lane, with the pass and without.
    Ref<SceneObject> racePassActive;
    Ref<SceneObject> racePassInactive;

    std::shared_ptr<const Template> uiStepTemplate;
    // The steps from the first one up, then the bank.
    Ref<Column> uiStepsParent;
    Ref<ScrollView> scroll;
    Ref<Rectangle> bank;
    Ref<Image> cbGauge;
    Ref<Label> cbCapacity;
    Ref<Label> cbWords;
    // The line that the player has reached, with his car.
    Ref<Rectangle> playerProgressLimit;
    Ref<Animator> playerProgressAnim;

    // On the way to the next step, or into the bank.
    Ref<Image> pointsGauge;
    Ref<Label> pointsProgressText;
    Ref<Image> nextLevelMedal;
    Ref<Label> nextLevelText;
    std::shared_ptr<const Picture> bankSprite;
    Ref<Button> skip;
    Ref<Label> skipPrice;
    // Once the bank is full, no point leads further.
    std::vector<Ref<SceneObject>> activateWhenFull;
    std::vector<Ref<SceneObject>> deactivateWhenFull;
    MEMBERS(seasonHeader, seasonName, countDown, racepassNeckbadgePurchase, racePassActive, racePassInactive,
            uiStepTemplate, uiStepsParent, scroll, bank, cbGauge, cbCapacity, cbWords, playerProgressLimit,
            playerProgressAnim, pointsGauge, pointsProgressText, nextLevelMedal, nextLevelText, bankSprite, skip,
            skipPrice, activateWhenFull, deactivateWhenFull)

private:
    void HearChange(const OnRacePassChanged&) { m_isStale = true; }
    void HearWish(const OnRacePassWanted&);
    void HearProduct(const OnProductGranted& news);

    void RefreshUi();
    void ShowSeason();
    size_t CountRows() const;
    void FillRows();
    void ShowGoal();
    void UpdateCashBankCapacity();
    // So many rows lie behind the player.
    int32_t RowsReached() const;
    Vector2 MarkBehind(int32_t rows) const;
    void StartScroll();
    Routine TierPurchaseAnim();

    const RacePass& m_pass = System<RacePass>();
    PassClaims& m_claims = System<PassClaims>();
    std::vector<Ref<RacePassStepUi>> m_uiSteps;
    // The season whose steps they show.
    int32_t m_shownSeason = -1;
    bool m_isStale = false;
    // The car is on its way to a step that was paid for; the rows show where it has come from.
    bool m_isDriving = false;
    int32_t m_rowsPassed = 0;
    // The first look goes to the player's car.
    bool m_hasLooked = false;
    std::optional<Tween> m_glide;
};

} // namespace torvane
