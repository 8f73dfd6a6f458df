#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "race/model/RaceModel.h"
#include "race/view/cars/GridPanelBase.h"

namespace torvane {

// A label beside a car, tied to it by a line: whose it is, its place and its tyres, and how hard it is driven.
class CarSelectionUI : public Component {
public:
    // `isLeft`: it stands to the left of its car.
    void Init(int car, bool isLeft);
    // In the view from above it stands to the left of the car's mark, which tells the place.
    void SetAbove(bool value);
    // Or to the right of it. Once a frame, after its position.
    void StandRight(bool value);
    bool StandsRight() const { return m_standsRight; }
    // Once a frame; hidden while the car is behind the camera.
    void UpdatePosition(const Vector3& viewportPoint, Vector2 canvasSize);
    // Little by little to so many units above its place beside the car; its line becomes longer.
    void Raise(float height, float seconds);
    // There is no room for it, and it stays away for a moment: at the edge of a panel it would flicker.
    void GiveWay();
    bool GivesWay() const;
    void ShowRace(const RaceModel& model);

    // Marks the player's cars, the followed one most.
    void ColorIndicator(int followedCar);

    int Car() const { return m_car; }
    // What can be seen of it, in units.
    Rect Area() const;
    // Where it holds on to its car; none for one that isn't in the scene.
    const GridPanelBase* Marker() const { return m_marker.Get(); }

    void OnFrame() override;

    // What only the car's own cameras show: its place, at its left edge, and the line to it.
    Ref<SceneObject> positionContainer;
    float positionWidth = 0;
    Ref<Image> positionBg;
    Ref<Label> positionText;
    Ref<Label> driverShortName;
    Ref<Image> driverImage;
    Ref<Label> tireText;
    // Its full name instead of its letter.
    bool hasTireName = false;
    std::vector<Ref<Image>> speedImageList;
    // Only the player's cars have one.
    Ref<Image> indicator;
    Ref<Rectangle> link;
    Ref<Rectangle> foot;
    Color targetedColor;
    Color untargetedColor;
    Color playerColor;
    Color opponentColor;
    Color slowSpeedColor;
    Color neutralSpeedColor;
    Color fastSpeedColor;
    Color offColor;
    MEMBERS(positionContainer, positionWidth, positionBg, positionText, driverShortName, driverImage, tireText,
            hasTireName, speedImageList, indicator, link, foot, targetedColor, untargetedColor, playerColor,
            opponentColor, slowSpeedColor, neutralSpeedColor, fastSpeedColor, offColor)

private:
    // Before the screen's edge would cut it off.
    void SlideIntoView(float canvasWidth);
    void TieToCar() const;
    void CelebratePlace() const;
    void SetSpeedDisplay(DriverState mode);

    int m_car = -1;
    Ref<GridPanelBase> m_marker;
    bool m_isLeft = false;
    // Where its line begins and ends, in units.
    Vector2 m_carsPlace;
    Vector2 m_end;
    float m_raised = 0;
    bool m_isAbove = false;
    bool m_standsRight = false;
    int m_place = -1;
    std::optional<TireType> m_tire;
    std::optional<DriverState> m_mode;
    bool m_isBoosting = false;
    float m_blink = 0;
    double m_returns = 0;
};

} // namespace torvane
