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

void CarSelectionUI::Init(int car, bool isLeft) {
    m_car = car;
    SceneObject* object = FindSystem<CarDisplay>() ? System<CarDisplay>().CarObject(car) : nullptr;
    m_marker = object ? object->GetBelow<GridPanelBase>() : nullptr;

    // Laid out for a label to the right, whose line leaves it near its left edge.
    const Rectangle& own = *Object().Get<Rectangle>();
    const float fromEdge = foot->position.x + foot->size.x / 2;
    if (isLeft) {
        for (Rectangle* part : {&*link, &*foot}) {
            part->position.x = own.size.x - 2 * fromEdge + part->position.x;
        }
    }
    m_offset = {isLeft ? fromEdge - own.size.x : -fromEdge, -foot->position.y - foot->size.y / 2};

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
    // To the left of it.
    constexpr float kFromMark = 52;
    Rectangle& own = *Object().Get<Rectangle>();
    const Vector2 offset = m_isAbove ? Vector2{-own.size.x - kFromMark, -own.size.y / 2} : m_offset;
    Object().SetActive(viewportPoint.z > 0);
    own.position = Vector2{viewportPoint.x, viewportPoint.y} * canvasSize + offset;
    if (!m_isAbove) SlideIntoView(canvasSize.x);
}

// The line stays at the car, so the label can go as far as its other end.
void CarSelectionUI::SlideIntoView(float canvasWidth) {
    // More than the room that CarLabels wants for a label to come back.
    constexpr float kMargin = 30;
    Rectangle& own = *Object().Get<Rectangle>();
    const float furthest = -own.size.x - 2 * m_offset.x;
    const float place = std::max(std::min(own.position.x, canvasWidth - own.size.x - kMargin), kMargin);
    const float slide = std::clamp(place - own.position.x, std::min(furthest, 0.0f), std::max(furthest, 0.0f));
    const float step = slide - std::exchange(m_slide, slide);
    own.position.x += slide;
    link->position.x -= step;
    foot->position.x -= step;
}

void CarSelectionUI::Raise(float height, float seconds) {
    constexpr float kSpeed = 10;
    const float step = (height - m_raised) * std::min(seconds * kSpeed, 1.0f);
    m_raised += step;
    Object().Get<Rectangle>()->position.y += m_raised;
    link->size.y += step;
    link->position.y -= step;
    foot->position.y -= step;
}

void CarSelectionUI::GiveWay() {
    constexpr double kSeconds = 0.5;
    m_returns = World::Current().clock.Time() + kSeconds;
}

bool CarSelectionUI::GivesWay() const { return World::Current().clock.Time() < m_returns; }

void CarSelectionUI::ShowRace(const RaceModel& model) {
    const Race& race = model.race;
    const int place = model.ShownPosition(m_car) + 1;
    if (const int before = std::exchange(m_place, place); before != place) {
        positionText->SetText(place > race.CarCount ? "R" : std::to_string(place));
        if (place < before && race.IsPlayers(m_car)) CelebratePlace();
    }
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
    KillTweens(sign, Tween::Ending::Complete);
    PunchScale(sign, {0.6f, 0.6f, 0}, 0.5f, 2);
}

// Only the slowest and the fastest pace stand out.
void CarSelectionUI::SetSpeedDisplay(DriverState mode) {
    m_mode = mode;
    const bool isSlow = mode == DriverState::MINUSTWO;
    const bool isFast = mode == DriverState::TWO;
    const Color color = isSlow ? slowSpeedColor : isFast ? fastSpeedColor : neutralSpeedColor;
    const size_t lit = isSlow ? 1 : isFast ? speedImageList.size() : speedImageList.size() - 1;
    for (size_t i = 0; i < speedImageList.size(); ++i) speedImageList[i]->color = i < lit ? color : offColor;
}

// While it is boosted, its bars come and go.
void CarSelectionUI::OnFrame() {
    if (!m_isBoosting && m_blink == 0) return;
    m_blink = m_isBoosting ? std::fmod(m_blink + World::Current().clock.FrameTime(), 1.0f) : 0;
    for (const auto& bar : speedImageList) bar->color.a = std::abs(1 - 2 * m_blink);
    if (!m_isBoosting) SetSpeedDisplay(*m_mode);
}

} // namespace torvane
