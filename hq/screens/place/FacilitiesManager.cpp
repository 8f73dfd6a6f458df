/*
 * Keeps the buildings of the headquarters in step with the player's progress and answers taps on
 * them. Changed jobs merely mark the picture as stale, and OnFrame refreshes it. A finished
 * building is queued instead and left as it was until PlayShows gets its turn on the stage and
 * reveals it. Taps go to BuildingVisit if the building stands, or else to TellWhatOpens.
 */
#include "hq/screens/place/FacilitiesManager.h"

#include "core/audio/RandomClipPlayer.h"
#include "core/events/EventService.h"
#include "engine/base/Contains.h"
#include "engine/base/FindIn.h"
#include "engine/base/Texts.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/view/Preparation.h"
#include "engine/ui/Icon.h"
#include "hq/screens/place/BuildingBillboard.h"
#include "hq/screens/place/BuildingVisit.h"
#include "hq/screens/place/ClosedBuilding.h"
#include "player/progress/LevelMilestones.h"
#include "ui/common/CoversHome.h"
#include "ui/common/OnboardingGuide.h"
#include "ui/common/home/IdleCameraPathing.h"

namespace torvane {

COMPONENT(FacilitiesManager)

void FacilitiesManager::OnCreated() {
    // Inactive ones are included, so that FindBuilding and Refresh know them as well.
    for (BuildingModel* building : Object().GetAllBelow<BuildingModel>(SceneObject::Including::Inactive)) {
        // From now on a construction begins with dust, even if he comes here only later.
        building->Show(StageOf(building->buildingType));
        m_buildings.emplace_back(building);
    }
    // The largest pictures are there before he comes.
    for (const char* model : {"Ground", "Night"}) {
        System<Preparation>().IsModelReady(std::string("Prefabs/3DModels/Buildings_HQ/") + model);
    }
    System<TimedJobs>().changed.Add(*this, [this] { m_isStale = true; });
    System<SceneTouches>().tapped.Add(*this, [this](const SceneTouch& touch) { Tap(touch); });
    System<EventService>().AddListener(*this, &FacilitiesManager::HearFinished);
}

void FacilitiesManager::OnStarted() {
    // Relies on m_buildings, which OnCreated has filled. A billboard whose type has no building
    // gets null.
    for (BuildingBillboard* billboard : World::Current().FindAll<BuildingBillboard>(SceneObject::Including::Inactive)) {
        billboard->building = FindBuilding(billboard->buildingType);
    }
}

void FacilitiesManager::OnEnabled() {
    // The billboards are there by then.
    constexpr double kLook = 0.6;
    // Catches up on what happened while this was off, including finished buildings that
    // HearFinished didn't queue then.
    m_isStale = true;
    CallLater("Hint", kLook, [this] { HintAtRacingCrew(); });
    StartRoutine(PlayShows());
}

void FacilitiesManager::OnDisabled() {
    // Shows that are still waiting are dropped; the next OnEnabled refreshes these buildings
    // straight to their present stage.
    m_finished.clear();
    CancelCalls("Hint");
}

void FacilitiesManager::HintAtRacingCrew() const {
    constexpr int32_t kBeginnersPoints = 499;
    const UserService& player = System<UserService>();
    // At 499 points the hint still comes, at 500 no more.
    if (player.GetBuildingLevel(BuildingType::RACING_CREW) == 0 || player.User.LeaguePoints() > kBeginnersPoints)
        return;
    if (System<Settings>().GetInt("HasSeenRacingCrew") != 0) return;
    const SceneObject* billboard = World::Current().FindObject("Billboard_RACING_CREW");
    const auto* icon = billboard ? billboard->GetBelow<Icon>() : nullptr;
    if (!icon || CoversHome::IsHiding(icon->Object())) return;
    System<OnboardingGuide>().ShowHint(icon->Object(), System<Texts>().Get("Tutorial.HQ_Enter_RacingCrew"));
    // The crew needn't say the same.
    m_creation.MarkTold(BuildingType::RACING_CREW);
}

BuildingModel* FacilitiesManager::FindBuilding(BuildingType type) const {
    const auto* found = FindIn(m_buildings, type, [](const auto& each) { return each->buildingType; });
    return found ? found->Get() : nullptr;
}

void FacilitiesManager::HearFinished(const OnBuildingFinished& news) {
    // While inactive nothing is queued, because there is no one to watch the show.
    if (IsActive()) m_finished.push_back(news.type);
}

void FacilitiesManager::OnFrame() {
    // Several changes before a frame lead to one Refresh. The flag falls first, so a change during
    // Refresh counts for the next frame.
    if (std::exchange(m_isStale, false)) Refresh();
}

BuildingModel::Stage FacilitiesManager::StageOf(BuildingType building) const {
    // Without a model of its own the building is shown as its plot, 0. Work on one of its
    // departments puts up the construction site too.
    return {.model = m_creation.ModelOf(building).value_or(0),
            .isUnderConstruction = m_creation.FindConstruction(building) || m_creation.FindNextDepartment(building)};
}

bool FacilitiesManager::IsAwaitingShow(BuildingType building) const {
    // Finished types are compared by their parent, so a finished department holds back the
    // building that it belongs to.
    return Contains(m_finished, building, BuildingHelper::GetParentBuilding);
}

void FacilitiesManager::Refresh() {
    for (const auto& building : m_buildings) {
        const BuildingType type = building->buildingType;
        // A building that awaits its show must keep its former model, or Reveal would find nothing
        // to replace.
        if (!IsAwaitingShow(type)) building->Show(StageOf(type));
    }
    RefreshPromise();
}

void FacilitiesManager::RefreshPromise() {
    const auto& levels = System<LevelMilestones>();
    BuildingModel* next = nullptr;
    int32_t nextLevel = std::numeric_limits<int32_t>::max();
    for (const auto& building : m_buildings) {
        building->ShowPromise(false);
        const std::optional<int32_t> level = levels.UnlockLevelOf(building->buildingType);
        // A missing level stands in as nextLevel and is passed over, which is why level can be
        // read below. Of levels 8, 5 and 5 the first 5 wins, since an equal one doesn't replace
        // it.
        if (m_creation.ModelOf(building->buildingType) || level.value_or(nextLevel) >= nextLevel) continue;
        next = building.Get();
        nextLevel = *level;
    }
    // All promises were switched off in the loop, so at most one building shines.
    if (next) next->ShowPromise(true);
}

// Each keeps the stage itself.
Routine FacilitiesManager::PlayShows() {
    while (true) {
        const StageHold turn = co_await System<HomeStage>().Wait(HomeStage::Turn::Buildings, *this,
                                                                 [this] { return !m_finished.empty(); });
        // Looked at again because OnDisabled may have emptied the queue.
        if (!m_finished.empty()) PlayNextShow();
    }
}

void FacilitiesManager::PlayNextShow() {
    const BuildingType type = m_finished.front();
    // Taken out before Reveal, so that later refreshes reach this building again unless another of
    // its shows is waiting.
    m_finished.pop_front();
    m_creation.MarkSeen(type);
    const BuildingType parent = BuildingHelper::GetParentBuilding(type);
    BuildingModel* const building = FindBuilding(parent);
    if (!building) return;
    // The building rises as the parent, while the show below is told the finished type itself,
    // which may be a department.
    building->Reveal(StageOf(parent));
    show->Play(type);
}

const BuildingModel* FacilitiesManager::BuildingAt(const SceneTouch& touch) const {
    const auto* hit = touch.hit ? touch.hit->Object().GetAbove<BuildingModel>() : nullptr;
    // The film has ended under his finger, and the signs stand elsewhere now.
    if (IdleCameraPathing::IsWaking()) return hit;
    // Brought to the scale of the signs' screen rectangles.
    const Vector2 pixel = touch.position * Canvas::UnitScale();
    for (const BuildingBillboard* sign : World::Current().FindAll<BuildingBillboard>()) {
        const bool isShown = sign->cg->IsActive() && sign->cg->alpha > 0;
        // A visible sign wins over whatever the touch hit in the scene, even if another building
        // stands behind it.
        if (isShown && sign->display->ScreenRect().Contains(pixel)) return sign->building.Get();
    }
    return hit;
}

void FacilitiesManager::Tap(const SceneTouch& touch) {
    const auto* building = BuildingAt(touch);
    // A tap beside the buildings, or during a show, does nothing.
    if (!building || !IsActive() || System<HomeStage>().IsTaken()) return;
    const BuildingType type = building->buildingType;
    // Branches off here because EnterBuilding would refuse level 0 without a word.
    if (System<UserService>().GetBuildingLevel(type) == 0) return TellWhatOpens(type);
    if (auto* sound = building->Object().Get<RandomClipPlayer>()) sound->OnDoSomeThing();
    System<BuildingVisit>().EnterBuilding(type);
}

} // namespace torvane
