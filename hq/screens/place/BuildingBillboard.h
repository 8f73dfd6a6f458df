#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/LayoutSize.h"
#include "hq/rules/BuildingBadges.h"
#include "hq/rules/CreationService.h"
#include "hq/screens/place/BuildingModel.h"
#include "player/PlayerEvents.h"
#include "ui/common/TimerRefresher.h"

namespace torvane {

// Hangs above a building: what it is, what is being built there, and what waits to be done inside. Its name unfolds for
// two seconds after each touch.
class BuildingBillboard : public Component {
public:
    // The countdown of a department leads to what shortens it.
    void OpenDepartmentFastTrack();
    // Without going in.
    void CollectDailyIncome();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override { CancelAllCalls(); }
    void OnLateFrame() override;

    // FacilitiesManager tells.
    Ref<BuildingModel> building;
    BuildingType buildingType = BuildingType::EMPTY;
    Ref<CanvasGroup> cg;
    Ref<Rectangle> display;
    Ref<LayoutSize> right;
    Ref<Label> title;
    Ref<Label> level;
    Ref<SceneObject> clock;
    Ref<TimerRefresher> timerText;
    Ref<SceneObject> newCard;
    Ref<SceneObject> replace;
    Ref<SceneObject> upgrade;
    // Something is ready to be collected.
    Ref<SceneObject> income;
    Ref<Button> incomeButton;
    Ref<SceneObject> find;
    Ref<SceneObject> recycled;
    Ref<SceneObject> department;
    Ref<Label> constructionDepartment;
    Ref<TimerRefresher> constructionTimer;
    Ref<Button> constructionButton;
    MEMBERS(buildingType, cg, display, right, title, level, clock, timerText, newCard, replace, upgrade, income,
            incomeButton, find, recycled, department, constructionDepartment, constructionTimer, constructionButton)

private:
    // What may change its badges.
    template <class News>
    void Hear(const News&) {
        m_areBadgesStale = true;
    }
    void Refresh();
    void RefreshJobs();
    void RefreshBadges();
    float PixelsPerUnit() const;
    bool IsBehindTopPanel() const;
    void Unfold(float seconds);
    void FollowBuilding();
    void StayOnScreen();

    CreationService& m_creation = System<CreationService>();
    std::optional<TimedEvent> m_departmentJob;
    bool m_areJobsStale = true;
    bool m_areBadgesStale = true;
    // It stays unfolded.
    bool m_hasGain = false;
    // Until it folds up again.
    float m_unfoldedSeconds = 2;
    // 1 while it is unfolded.
    float m_fold = 1;
};

} // namespace torvane
