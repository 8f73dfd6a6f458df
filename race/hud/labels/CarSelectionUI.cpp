/*
 * Places one car's label on the screen and keeps its texts and colours in step with the race. Init
 * ties it to a car and fills it by way of ShowRace, which afterwards touches only what has
 * changed. In each frame UpdatePosition has to come first: it sets the position anew, and
 * StandRight and Raise add their shifts to that. The line from the car to the label is laid from
 * two stored points, so it is tied again after every move beside the car. OnFrame only blinks the
 * speed bars.
 */
#include "race/hud/labels/CarSelectionUI.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/base/EnumNames.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/motion/ObjectMotion.h"
#include "race/model/TireLook.h"
#include "race/view/cars/CarDisplay.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(CarSelectionUI, "Rectangle")

namespace {

// In the view from above.
constexpr float kFromMark = 58;
// From its line's upper end to the edge that is nearer to its car.
constexpr float kFromEdge = 28;
// How far beside and above its car it stands, at most, and the metres from which that grows and at which it is reached.
constexpr Vector2 kLongestWay{75, 100};
// Below zero, so that the line has a length even for a car right at the camera: at a depth of 0
// the share is 80 / 330, about 0.24.
constexpr float kNearest = -80;
constexpr float kFarthest = 250;

} // namespace

void CarSelectionUI::Init(int car, bool isLeft) {
    m_car = car;
    // Without a car display, or without an object for this car, the marker stays null and the
    // label still works.
    SceneObject* object = FindSystem<CarDisplay>() ? System<CarDisplay>().CarObject(car) : nullptr;
    m_marker = object ? object->GetBelow<GridPanelBase>() : nullptr;

    m_isLeft = isLeft;
    const RaceModel& model = System<RaceModel>();
    const DriverVO& driver = model.race.drivers[car];
    positionBg->color = model.race.IsPlayers(car) ? playerColor : opponentColor;
    driverShortName->SetText(driver.ShortName);
    if (driverImage) driverImage->picture = PersonPicture(driver.Id);
    if (indicator) indicator->Object().SetActive(model.race.IsPlayers(car));
    ShowRace(model);
}

void CarSelectionUI::ColorIndicator(int followedCar) {
    if (indicator) indicator->color = followedCar == m_car ? targetedColor : untargetedColor;
}

void CarSelectionUI::SetAbove(bool value) {
    m_isAbove = value;
    if (positionContainer) positionContainer->SetActive(!value);
}

void CarSelectionUI::UpdatePosition(const Vector3& viewportPoint, Vector2 canvasSize) {
    Rectangle& own = *Object().Get<Rectangle>();
    // This shows the label again whenever its car is in front, so a caller that hides it for
    // another reason must do that after this call.
    Object().SetActive(viewportPoint.z > 0);
    m_carsPlace = Vector2{viewportPoint.x, viewportPoint.y} * canvasSize;
    if (m_isAbove) {
        // Its right edge ends 58 units left of the mark, at half its own height. The line isn't
        // laid here, as SetAbove has hidden it.
        own.position = m_carsPlace + Vector2{-own.size.x - kFromMark, -own.size.y / 2};
        return;
    }
    // The farther the car, the longer its line.
    const float share = std::clamp((viewportPoint.z - kNearest) / (kFarthest - kNearest), 0.0f, 1.0f);
    // At a depth of 85 the share is 165 / 330 = 0.5 and the way 37.5 aside and 50 up.
    const Vector2 way = kLongestWay * share;
    m_end = m_carsPlace + Vector2{m_isLeft ? -way.x : way.x, way.y};
    own.position = m_end - Vector2{m_isLeft ? own.size.x - kFromEdge : kFromEdge, 0};
    SlideIntoView(canvasSize.x);
    TieToCar();
}

void CarSelectionUI::StandRight(bool value) {
    m_standsRight = value;
    Rectangle& own = *Object().Get<Rectangle>();
    // Takes the left place's shift back and leaves out the hidden place sign. With a width of 200
    // and a sign of 40, x goes from -258 to 18 beside the mark, and what can be seen begins at 58.
    if (value) own.position.x += own.size.x - positionWidth + 2 * kFromMark;
}

Rect CarSelectionUI::Area() const {
    const Rectangle& own = *Object().Get<Rectangle>();
    return Rect::FromCorners(own.position + Vector2{m_isAbove ? positionWidth : 0, 0}, own.position + own.size);
}

// The line stays where it is, so the label can go as far as its other end.
void CarSelectionUI::SlideIntoView(float canvasWidth) {
    // More than the room that CarLabels wants for a label to come back.
    constexpr float kMargin = 30;
    Rectangle& own = *Object().Get<Rectangle>();
    const float place = std::max(std::min(own.position.x, canvasWidth - own.size.x - kMargin), kMargin);
    // Keeps the line's upper end at least 28 units inside both edges, which needs a label no
    // narrower than 56. With a width of 200, the end at 1800 and a canvas of 1920, a right label
    // moves from 1772 to 1690; it could go down to 1628.
    own.position.x = std::clamp(place, m_end.x - own.size.x + kFromEdge, m_end.x - kFromEdge);
}

void CarSelectionUI::TieToCar() const {
    const Vector2 corner = Object().Get<Rectangle>()->position;
    const Vector2 way = m_end - m_carsPlace;
    // Both are placed relative to the label's corner, so they would move along with it if this
    // weren't done after each shift.
    link->position = foot->position = m_carsPlace - corner;
    link->size.y = Length(way);
    // The angle is measured from upright: a way of (75, 100) gives a length of 125 and about -0.64
    // radians before the division.
    link->Object().SetLocalRotation(Quaternion::FromEuler({0, 0, std::atan2(-way.x, way.y) / kDegrees}));
}

void CarSelectionUI::Raise(float height, float seconds) {
    constexpr float kSpeed = 10;
    // Goes a part of the remaining way: with 0.02 seconds a fifth of it, so towards 50 it reaches
    // 10, then 18. The limit of 1 keeps a long frame from overshooting.
    m_raised += (height - m_raised) * std::min(seconds * kSpeed, 1.0f);
    // The whole height is added, not this frame's part, so it needs the fresh position from
    // UpdatePosition.
    Object().Get<Rectangle>()->position.y += m_raised;
    m_end.y += m_raised;
    TieToCar();
}

void CarSelectionUI::GiveWay() {
    constexpr double kSeconds = 0.5;
    // Each further call starts the half second again.
    m_returns = World::Current().clock.Time() + kSeconds;
}

bool CarSelectionUI::GivesWay() const { return World::Current().clock.Time() < m_returns; }

void CarSelectionUI::ShowRace(const RaceModel& model) {
    const Race& race = model.race;
    const int place = model.ShownPosition(m_car) + 1;
    // The first call finds -1 before, which no place is less than, so the first place shown isn't
    // celebrated.
    if (const int before = std::exchange(m_place, place); before != place) {
        positionText->SetText(place > race.CarCount ? "R" : std::to_string(place));
        if (place < before && race.IsPlayers(m_car)) CelebratePlace();
    }
    // An empty m_tire differs from every type, so the first call always fills the text; the same
    // goes for m_mode below.
    if (const TireType type = race.tires[m_car].Type; m_tire != type) {
        m_tire = type;
        const TireLook look = TireLook::Of(type);
        tireText->color = look.color;
        tireText->SetText(hasTireName ? LocalizationHelpers::Localize("TireType." + std::string(EnumName(type)))
                                      : look.letter);
    }
    m_isBoosting = race.boosts[m_car].IsBoosting;
    if (m_mode != race.driveModes[m_car]) SetSpeedDisplay(race.driveModes[m_car]);
}

void CarSelectionUI::CelebratePlace() const {
    SceneObject& sign = positionBg->Object();
    // A punch that still runs is brought to its end first, or the next would start from a
    // half-grown sign.
    KillTweens(sign, Tween::Ending::Complete);
    PunchScale(sign, {0.6f, 0.6f, 0}, 0.5f, 2);
}

// Only the slowest and the fastest pace stand out.
void CarSelectionUI::SetSpeedDisplay(DriverState mode) {
    m_mode = mode;
    const bool isSlow = mode == DriverState::MINUSTWO;
    const bool isFast = mode == DriverState::TWO;
    const Color color = isSlow ? slowSpeedColor : isFast ? fastSpeedColor : neutralSpeedColor;
    // Of four bars, one is lit when slow, four when fast and three otherwise.
    const size_t lit = isSlow ? 1 : isFast ? speedImageList.size() : speedImageList.size() - 1;
    for (size_t i = 0; i < speedImageList.size(); ++i) speedImageList[i]->color = i < lit ? color : offColor;
}

// While it is boosted, its bars come and go.
void CarSelectionUI::OnFrame() {
    if (!m_isBoosting && m_blink == 0) return;
    m_blink = m_isBoosting ? std::fmod(m_blink + World::Current().clock.FrameTime(), 1.0f) : 0;
    // The opacity falls from 1 to 0 at half a second and is back at 1 after a whole one.
    for (const auto& bar : speedImageList) bar->color.a = std::abs(1 - 2 * m_blink);
    // Runs once after a boost, as m_blink is 0 by then, and gives the bars back the opacity of
    // their own colours.
    if (!m_isBoosting) SetSpeedDisplay(*m_mode);
}

} // namespace torvane
