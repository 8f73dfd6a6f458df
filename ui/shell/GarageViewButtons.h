#pragma once
#include "core/scenes/SceneEvents.h"
#include "engine/ui/Button.h"

namespace torvane {

// The home's switch between the buildings from above, the player's car, and his garage. The cameras hear its events,
// and it follows whoever else raises them.
class GarageViewButtons : public Component {
public:
    enum class HQ_VIEW { MAIN, TOP, GARAGE };

    void ToTopView();
    void ToMainView();
    HQ_VIEW CurrentView() const { return m_currentView; }

    void OnStarted() override;

    // Lit by the view that shows: main, top, garage.
    std::vector<Ref<SceneObject>> marks;
    MEMBERS(marks)
    OPERATIONS(ToTopView, ToMainView)

private:
    void HearMainView(const OnHQScenesLoaded&) { Show(HQ_VIEW::MAIN); }
    void HearTopView(const OnBuildingTapped&) { Show(HQ_VIEW::TOP); }
    void HearGarageView(const OnCarTapped&) { Show(HQ_VIEW::GARAGE); }
    void Show(HQ_VIEW view);

    HQ_VIEW m_currentView = HQ_VIEW::MAIN;
};

} // namespace torvane
