#pragma once
#include "core/events/EventService.h"
#include "core/events/ScreenEvents.h"
#include "engine/scene/Template.h"
#include "engine/ui/Image.h"
#include "race/hud/labels/CarInfoBox.h"
#include "race/hud/labels/CarLabels.h"
#include "race/model/RaceFlowEvents.h"
#include "race/model/RaceModel.h"

namespace torvane {

class RacingCamera;

// Signs at all cars: their places in the view from above, and beside them the gaps or the tyres that the player has
// asked for there. Those stay with the cars when he looks at one of them again, and stand beside their labels then.
class CarInfoBoxes : public Component {
public:
    void OnCreated() override;
    void OnLateFrame() override;

    // The same one again puts them away.
    void ToggleGaps() { Toggle(Kind::Gap); }
    void ToggleTires() { Toggle(Kind::Tire); }

    std::shared_ptr<const Template> carPositionInfo;
    std::shared_ptr<const Template> carGapInfo;
    std::shared_ptr<const Template> carTireInfo;
    std::shared_ptr<const Template> carSpeedInfo;
    Ref<CarLabels> labels;
    // One behind the other.
    Ref<SceneObject> details;
    Ref<SceneObject> marks;
    // Only in the view from above.
    Ref<SceneObject> controls;
    Ref<Image> gapsButton;
    Ref<Image> tiresButton;
    Color playerColor;
    Color playerTextColor;
    Color rivalColor;
    // Of a player's car on a place that wins the daily race.
    Color reachedColor;
    Color chosenColor;
    Color idleColor;
    MEMBERS(labels, carPositionInfo, carGapInfo, carTireInfo, carSpeedInfo, details, marks, controls, gapsButton,
            tiresButton, playerColor, playerTextColor, rivalColor, reachedColor, chosenColor, idleColor)
    OPERATIONS(ToggleGaps, ToggleTires)

private:
    enum class Kind { None, Gap, Tire };
    struct Signs {
        Ref<CarInfoBox> mark;
        Ref<CarInfoBox> gap;
        Ref<CarInfoBox> tire;
        Ref<CarInfoBox> speed;
        int place = -1;
        int percent = -1;
        std::optional<TireType> type;
    };

    void Toggle(Kind kind);
    void HearTurnOffGridCam(const OnTurnOffGridCam&);
    void HearTopView(const OnTopView& event);
    void HearGap(const OnReachedCarGapSector& event);
    void HearOrder(const OnShownOrderChanged&) { UpdateSortingOrder(); }
    void HearResults(const OnRaceResultPanelDisplay&) { Object().SetActive(false); }
    void SwitchDisplaySpeedInfo();
    void MakeSpeeds();
    void MakeMark(int car);
    // The player's cars lie above all others, and better places above worse ones.
    void UpdateSortingOrder() const;
    bool IsRivals(int car) const;
    // From the middle of the screen; none for a car behind who looks.
    std::optional<Vector2> PlaceOf(int car, const RacingCamera& camera) const;
    void Show(int car, Signs& signs) const;
    void Arrange(int car, const Signs& signs, std::optional<Vector2> place) const;
    // The sign with the gap or the tyre, as the player has asked for.
    CarInfoBox& DetailOf(const Signs& signs) const;
    // From the middle of the screen to that of a sign with a gap or a tyre: to the right of its car's label, or to the
    // left where the screen ends.
    Vector2 PlaceOfDetail(int car, Vector2 carsPlace, const Rectangle& sign) const;
    // Where cars are close, those around the followed one keep their gaps and tyres, and others give way. So does what
    // the screen's edge would cut.
    void ThinOut(int followedCar) const;
    // Neither the screen's edge nor a label lies over it.
    bool HasRoom(const Rectangle& sign) const;

    const RaceModel& m_model = System<RaceModel>();
    std::vector<Signs> m_signs;
    Kind m_currentToggle = Kind::None;
    bool m_isAbove = false;
    bool m_hasSpeeds = false;
};

} // namespace torvane
