#pragma once
#include "cards/rules/PackEvents.h"
#include "engine/scene/SceneSystem.h"
#include "engine/ui/ScrollView.h"
#include "progression/screens/quests/QuestController.h"
#include "ui/common/TimerRefresher.h"

namespace torvane {

// The quests of the day and the week, and above them the pack that their points lead to. It is open while it is active.
class QuestsUiController : public SceneSystem {
public:
    void Open() { Object().SetActive(true); }
    void Close();
    void CollectReward();
    OPERATIONS(Close, CollectReward)

    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;

    std::vector<Ref<QuestController>> dailyQuests;
    std::vector<Ref<QuestController>> seasonQuests;
    Ref<TimerRefresher> dailyTimer;
    Ref<TimerRefresher> seasonTimer;
    // Before those times.
    Ref<SceneObject> dailyClock;
    Ref<SceneObject> seasonClock;
    // The pack of the week.
    Ref<SceneObject> week;
    Ref<Label> totalPointsText;
    Ref<Image> totalPointsGauge;
    Ref<Image> pointsRewardBooster;
    Ref<SceneObject> pointsRewardGlow;
    Ref<SceneObject> checkMarkImage;
    Ref<Button> rewardCollectButton;
    Ref<TimerRefresher> weeklyBoosterTimer;
    Ref<ScrollView> scrollView;
    Ref<SceneObject> topFade;
    MEMBERS(dailyQuests, seasonQuests, dailyTimer, seasonTimer, dailyClock, seasonClock, week, totalPointsText,
            totalPointsGauge, pointsRewardBooster, pointsRewardGlow, checkMarkImage, rewardCollectButton,
            weeklyBoosterTimer, scrollView, topFade)

private:
    void DisplayQuests();
    void DisplayWeek();
    void RunInPoints(int32_t points);
    void ShowPoints(float points);
    void StartTimers();
    void Introduce();

    QuestsService& m_quests = System<QuestsService>();
    // Something has changed since it was shown.
    bool m_isStale = false;
    // The pack has been offered since the screen was opened.
    bool m_isPackOffered = false;
    int32_t m_need = 1;
    // Which the gauge shows, or runs to.
    std::optional<int32_t> m_points;
    float m_shownPoints = 0;
};

} // namespace torvane
