#pragma once
#include "core/kinds/EResourcesType.h"
#include "engine/scene/Template.h"
#include "player/PlayerEvents.h"
#include "player/record/UserService.h"
#include "ui/common/home/HQGauge.h"
#include "ui/common/home/TopPanelController.h"

#include <deque>

namespace torvane {

// A resource's place in lists.
inline size_t Place(EResourcesType type) { return static_cast<size_t>(type); }

// Shows in the top bar what the player has won and spent. His record has it already; gains fly up one after the other
// once the stage is free, and each balance and gauge ends with what the record has then. It goes on from what the bar
// last showed, also when that was before a race.
class QueueSystemResources : public Component {
public:
    void OnStarted() override;
    void OnEnabled() override { StartRoutine(ShowGains()); }
    void OnFrame() override;
    void OnDisabled() override;

    // Everything below by EResourcesType.
    // What flies, and where it lands.
    std::vector<std::shared_ptr<const Template>> icons;
    std::vector<Ref<Rectangle>> ends;
    std::vector<Ref<Label>> sums;
    // The icons' layer, where they begin, and the points that their ways lead by, in turn.
    Ref<Rectangle> layer;
    Ref<SceneObject> start;
    std::vector<Ref<SceneObject>> paths;
    std::shared_ptr<const Template> cost;
    Ref<HQGauge> xpGauge;
    Ref<HQGauge> lpGauge;
    // Takes all touches while the level goes up, until its celebration can begin.
    Ref<SceneObject> raycastObstacle;
    MEMBERS(icons, ends, sums, layer, start, paths, cost, xpGauge, lpGauge, raycastObstacle)

private:
    static constexpr size_t kKinds = 5;
    struct Balance {
        // Won, but not landed yet.
        int32_t waiting = 0;
        // How far it has counted down to its amount, from 0 to 1; below 0 when it doesn't.
        float counted = -1;
        int32_t countStart = 0;
    };
    // Icons of one gain in the air.
    struct Flight {
        int32_t left = 0;
        int32_t amount = 0;
    };

    void HearCurrencyChanged(const OnCurrencyChanged& news);
    void BeginWith(bool isNewRecord);
    void ShowBalances();
    Routine ShowGains();
    bool HasGain() const;
    // Something lies over the home's bar.
    bool IsCovered() const;
    void StartNextGain();
    void StartBalanceFlight(EResourcesType type);
    void FollowGauge(EResourcesType type, const HQGauge& gauge);
    bool IsDue(EResourcesType type, const HQGauge& gauge) const { return gauge.IsActive() && !m_isTold[Place(type)]; }
    void UpdateGauge(EResourcesType type, HQGauge& gauge);
    void StartGaugeRun(EResourcesType type, HQGauge& gauge);
    Routine Fly(EResourcesType type, int32_t count, float pause, float seconds, std::function<void()> landed);
    void Land(EResourcesType type);
    // Where it lands.
    void Flash(EResourcesType type);
    void ShowSum(EResourcesType type, int32_t amount);
    void EndSums(std::initializer_list<EResourcesType> types);
    void ShowCost(EResourcesType type, int32_t amount);
    Routine EndWithButton(Ref<SceneObject> shown) const;
    bool IsMoving() const;
    bool IsSumShown() const;
    int32_t ActualOf(EResourcesType type) const;
    int32_t& ShownOf(EResourcesType type) const;

    const UserService& m_player = System<UserService>();
    std::array<Balance, kKinds> m_balances;
    std::array<Flight, kKinds> m_flights;
    // Gains that wait for their show, the oldest first.
    std::deque<EResourcesType> m_queue;
    // Whether the others know that the gauge stands.
    std::array<bool, kKinds> m_isTold{};
    // Those of the icons where they land.
    std::array<Color, kKinds> m_endColors;
    // The button pressed last.
    Ref<const SceneObject> m_pressed;
    // Where the icons of the gain begin.
    Vector3 m_from;
    size_t m_nextPath = 0;
};

} // namespace torvane
