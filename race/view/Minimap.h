#pragma once
#include "core/events/EventService.h"
#include "core/events/ScreenEvents.h"
#include "engine/scene/SceneSystem.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Icon.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/LineRendererHUD.h"
#include "race/model/RaceModel.h"
#include "ui/common/CircuitPlate.h"

namespace torvane {

// The circuit from above, with the places of the player's two cars and of the two that matter to him. A tap shows the
// race itself from above.
class Minimap : public SceneSystem {
public:
    // Moves the marker to a point of the circuit's line, or of the pit lane's. A place behind the last car's is that of
    // a retired one.
    void UpdateCarPosition(int index, int marker, int position, bool pitStop);
    // The mark of a car in danger.
    void SetBlinking(int car, bool value);
    void OnMinimapClicked();
    OPERATIONS(OnMinimapClicked)

    void OnCreated() override;
    void OnEnabled() override;
    void OnLateFrame() override;

    // The player's cars come first.
    std::vector<Ref<Image>> pastilles;
    Ref<LineRendererHUD> minimapRenderer;
    Ref<LineRendererHUD> pitRenderer;
    // The dark edge below the circuit's line.
    Ref<LineRendererHUD> outline;
    // All of the map, and the picture of the button that remains when the view from above takes its place.
    Ref<CanvasGroup> mapCanvas;
    Ref<Icon> expandMapImage;
    Color baseBgColor;
    Color goodDailyBgColor;
    Color rivalBgColor;
    Color otherBgColor;
    MEMBERS(pastilles, minimapRenderer, pitRenderer, outline, mapCanvas, expandMapImage, baseBgColor, goodDailyBgColor,
            rivalBgColor, otherBgColor)

private:
    static constexpr int kNoCar = -1;
    static constexpr size_t kMarkers = 4;
    void DrawCircuit();
    void ShowPlace(const CircuitVO& circuit) const;
    CircuitPlate& Plate() const { return *Object().Get<CircuitPlate>(); }
    void ChooseCars();
    void Follow(int marker);
    void ColorMarkers();
    void UpdateSortingOrder();
    void HearTopView(const OnTopView& event);

    const RaceModel& m_model = System<RaceModel>();
    // Which circuit is drawn.
    std::shared_ptr<const RacingTrackService> m_track;
    std::array<int, kMarkers> m_cars{kNoCar, kNoCar, kNoCar, kNoCar};
    std::set<int> m_blinkingCars;
    // What each marker says; texts change only with it.
    std::array<int, kMarkers> m_positions{};
    // The pit lane's first point on its line, and how many that line has.
    int m_pitBegin = 0;
    int m_pitLinePoints = 0;
};

} // namespace torvane
