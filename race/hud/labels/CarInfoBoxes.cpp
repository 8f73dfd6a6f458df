/*
 * Keeps a set of signs for each car and moves them in each late frame to where the camera sees the
 * cars. The sets are made at the first OnTurnOffGridCam; until then m_signs is empty and the frame
 * and gap handlers return early. In a frame, Show refreshes the texts, Arrange sets visibility and
 * position, and ThinOut then hides details that collide, so it has to run after all cars are
 * arranged. Between frames, events change the gap texts, the drawing order and the kind of detail
 * shown.
 */
#include "race/hud/labels/CarInfoBoxes.h"

#include "core/config/DebugOptions.h"
#include "engine/scene/ComponentClass.h"
#include "race/model/RaceTicket.h"
#include "race/model/TireLook.h"
#include "race/view/cameras/RacingCamera.h"
#include "race/view/cars/CarDisplay.h"

namespace torvane {

COMPONENT(CarInfoBox, "Rectangle")
COMPONENT(CarInfoBoxes, "Rectangle")

namespace {

// Of the player's marks and his rival's, against those of all others.
constexpr float kTeamScale = 1.33f;
// From the middle of its car to the sign beside it, and to the speed below.
constexpr float kFromCar = 64;
constexpr float kSpeedOffset = -70;
// In which it points there.
constexpr float kFromLabel = 14;

// In percent of what this part of its line allows.
int SpeedShare(const Race& race, int car) {
    // The limit is that of the car's own racing line in its current sector. The cast drops the
    // fraction: a speed of 50 where 60 is allowed gives 83.
    const SpeedSector& line = race.track->Sectors()[static_cast<size_t>(race.progress[car].racingLine)];
    const float allowed = line.maxVelocity[static_cast<size_t>(race.driving[car].currentSector)];
    return static_cast<int>(Length(race.cars[car].velocity) / allowed * 100);
}

Ref<CarInfoBox> Make(const Template& sign, const Ref<SceneObject>& parent) {
    return Copy(sign, parent.Get()).Get<CarInfoBox>();
}

} // namespace

void CarInfoBoxes::OnCreated() {
    EventService& events = System<EventService>();
    events.AddListener(*this, &CarInfoBoxes::HearTurnOffGridCam);
    events.AddListener(*this, &CarInfoBoxes::HearTopView);
    events.AddListener(*this, &CarInfoBoxes::HearGap);
    events.AddListener(*this, &CarInfoBoxes::HearOrder);
    events.AddListener(*this, &CarInfoBoxes::HearResults);
    DebugOptions::Current().m_OnSwitchSpeedInfo.Add(*this, [this] { SwitchDisplaySpeedInfo(); });
}

// OpponentId counts only in a ranked race; in others no car is a rival's.
bool CarInfoBoxes::IsRivals(int car) const {
    return System<RaceTicket>().IsRanked() && m_model.TeamOf(car).Id == System<PlayerModel>().OpponentId;
}

void CarInfoBoxes::HearTurnOffGridCam(const OnTurnOffGridCam&) {
    // A repeated event must not lay a second set of signs over the first.
    if (!m_signs.empty()) return;
    m_signs.resize(static_cast<size_t>(m_model.race.CarCount));
    for (int car = 0; car < m_model.race.CarCount; ++car) {
        Signs& signs = m_signs[static_cast<size_t>(car)];
        signs.gap = Make(*carGapInfo, details);
        signs.tire = Make(*carTireInfo, details);
        MakeMark(car);
    }
    // If the speeds were switched on before this event, there were no cars yet to make them for,
    // so it is made up for here.
    MakeSpeeds();
    UpdateSortingOrder();
}

void CarInfoBoxes::MakeMark(int car) {
    CarInfoBox& mark = *Make(*carPositionInfo, marks);
    m_signs[static_cast<size_t>(car)].mark = mark;
    const bool isPlayers = m_model.race.IsPlayers(car);
    // All others keep the scale and colours of the template.
    if (!isPlayers && !IsRivals(car)) return;
    mark.Object().SetLocalScale({kTeamScale, kTeamScale, 1});
    mark.tinted->color = isPlayers ? playerColor : rivalColor;
    if (isPlayers) mark.text->color = playerTextColor;
}

void CarInfoBoxes::UpdateSortingOrder() const {
    const Race& race = m_model.race;
    const auto last = static_cast<int>(m_signs.size()) - 1;
    // A lifted mark goes to the end of its siblings and so lies on top. Going from the last place
    // to the first leaves the best place uppermost.
    const auto lift = [&](auto&& isMeant) {
        for (int place = last; place >= 0; --place) {
            const int car = m_model.shownOrder.Cars()[static_cast<size_t>(place)];
            if (isMeant(car)) m_signs[static_cast<size_t>(car)].mark->Object().SetSiblingIndex(last);
        }
    };
    // Each pass keeps the order by place within its group but puts that group above the earlier
    // ones. With the order 2, 0, 1 and car 0 the player's, the marks lie 1, 0, 2 from bottom to
    // top after the first pass and 1, 2, 0 after the last.
    lift([](int) { return true; });
    lift([&](int car) { return IsRivals(car); });
    lift([&](int car) { return race.IsPlayers(car); });
}

void CarInfoBoxes::HearTopView(const OnTopView& event) {
    m_isAbove = event.value;
    controls->SetActive(event.value);
}

void CarInfoBoxes::Toggle(Kind kind) {
    m_currentToggle = m_currentToggle == kind ? Kind::None : kind;
    gapsButton->color = m_currentToggle == Kind::Gap ? chosenColor : idleColor;
    tiresButton->color = m_currentToggle == Kind::Tire ? chosenColor : idleColor;
}

// To the car ahead, as both were last measured.
void CarInfoBoxes::HearGap(const OnReachedCarGapSector& event) {
    // A car in the pits keeps the text that Show has given it there.
    if (m_signs.empty() || m_model.race.cars[event.indexCar].pitstop) return;
    const Race& race = m_model.race;
    const int place = GetPositionByIndex(race, event.indexCar);
    Label& text = *m_signs[static_cast<size_t>(event.indexCar)].gap->text;
    // The leader has nobody ahead, and place - 1 would fall outside the ranking. Arrange hides a
    // gap sign whose text is empty.
    if (place <= 0 || place >= race.CarCount) return text.SetText("");
    // With 12.5 for this car and 11.2 for the one ahead, 1.3 is left. The two values come from
    // different moments, so the difference can fall below zero and is held at 0.
    const float ahead = race.progress[race.ranking.aiPosition[place - 1]].carGap;
    text.SetText("+" + ToText(m_model.ShownTime(std::max(event.carGap - ahead, 0.0f)), "F1"));
}

void CarInfoBoxes::OnLateFrame() {
    const RacingCamera* camera = FindSystem<RacingCamera>();
    if (!camera || m_signs.empty()) return;
    for (int car = 0; car < std::ssize(m_signs); ++car) {
        Signs& signs = m_signs[static_cast<size_t>(car)];
        const std::optional<Vector2> place = PlaceOf(car, *camera);
        // Texts of a car out of view may grow old: Show compares with what it last wrote and
        // catches up once the car is seen again.
        if (place) Show(car, signs);
        Arrange(car, signs, place);
    }
    if (m_currentToggle != Kind::None) ThinOut(camera->TargetIndex());
}

std::optional<Vector2> CarInfoBoxes::PlaceOf(int car, const RacingCamera& camera) const {
    const CarDisplay* cars = FindSystem<CarDisplay>();
    const SceneObject* object = cars ? cars->CarObject(car) : nullptr;
    if (!object) return std::nullopt;
    const Vector3 point = camera.GetUIPosition(object->WorldPose().position);
    if (point.z <= 0) return std::nullopt;
    // The camera gives 0 to 1 across the screen. Taking off a half puts zero in the middle: 0.75
    // on a width of 400 becomes 100.
    return Vector2{point.x - 0.5f, point.y - 0.5f} * Object().Get<Rectangle>()->ActualSize();
}

void CarInfoBoxes::Arrange(int car, const Signs& signs, std::optional<Vector2> place) const {
    const auto put = [&place](const Ref<CarInfoBox>& sign, bool isWanted, Vector2 offset = {}) {
        // The speed sign doesn't exist until speeds are first switched on.
        if (!sign) return;
        sign->Object().SetActive(isWanted && place);
        if (place) sign->Object().Get<Rectangle>()->position = *place + offset;
    };
    put(signs.mark, m_isAbove);
    put(signs.speed, m_hasSpeeds, {0, kSpeedOffset});
    const bool isOut = m_model.race.cars[car].retired;
    put(signs.gap, m_currentToggle == Kind::Gap && !isOut && !signs.gap->text->text.empty());
    put(signs.tire, m_currentToggle == Kind::Tire && !isOut);
    // So far the detail lies right on its car. From here on it is moved beside the car or its
    // label, which needs a place and a chosen kind.
    if (!place || m_currentToggle == Kind::None) return;
    CarInfoBox& sign = DetailOf(signs);
    Rectangle& area = *sign.Object().Get<Rectangle>();
    area.position = PlaceOfDetail(car, *place, area);
    const bool isRight = area.position.x > place->x;
    // The pointer sits on the edge that faces the car: the left one if the sign stands to the
    // right.
    sign.pointer->icon = isRight ? "menu-left" : "menu-right";
    sign.pointer->Object().Get<Rectangle>()->position.x = isRight ? -area.size.x / 2 : area.size.x / 2;
}

CarInfoBox& CarInfoBoxes::DetailOf(const Signs& signs) const {
    return *(m_currentToggle == Kind::Gap ? signs.gap : signs.tire);
}

Vector2 CarInfoBoxes::PlaceOfDetail(int car, Vector2 carsPlace, const Rectangle& sign) const {
    const Vector2 middle = Object().Get<Rectangle>()->ActualSize() * 0.5f;
    const Rectangle* label = labels->LabelOf(car);
    // From above, the label leaves that side of the mark to it where it can.
    const bool isFree = label && m_isAbove && label->position.x + label->size.x < middle.x + carsPlace.x;
    // Without a label the sign is placed as if the car had none, at the wider distance from the
    // mark.
    if (isFree) label = nullptr;
    // Labels are placed from the lower left corner, cars from the middle, so the label's position
    // is shifted to match.
    const Vector2 corner = label ? label->position - middle : carsPlace;
    const Vector2 size = label ? label->size : Vector2{};
    const float away = (label ? kFromLabel : kFromCar) + sign.size.x / 2;
    // With half the screen at 200, no label, the car at 100 and a sign 60 wide, away is 94 and
    // right is 194. The sign would end at 224, beyond 200, so it goes to the left, to 6.
    const float right = corner.x + size.x + away;
    const bool hasRoom = right + sign.size.x / 2 <= middle.x;
    return {hasRoom ? right : corner.x - away, corner.y + size.y / 2};
}

void CarInfoBoxes::ThinOut(int followedCar) const {
    const Race& race = m_model.race;
    const int followed = followedCar == -1 ? 0 : GetPositionByIndex(race, followedCar);
    PerCar<const Rectangle*> readable{};
    auto end = readable.begin();
    // His own place or, while nobody is followed, the first; then one behind it and one before it, and so on.
    for (int step = 0; step <= 2 * race.CarCount; ++step) {
        // From place 3 the steps give 3, 4, 2, 5, 1 and so on. Places outside the field are
        // skipped, and twice the number of cars is enough steps to reach both ends from any place.
        const int place = followed + (step % 2 == 0 ? -step / 2 : (step + 1) / 2);
        if (place < 0 || place >= race.CarCount) continue;
        const CarInfoBox& box = DetailOf(m_signs[static_cast<size_t>(race.ranking.aiPosition[place])]);
        const Rectangle& sign = *box.Object().Get<Rectangle>();
        const bool isCovered = std::any_of(readable.begin(), end, [&sign](const Rectangle* other) {
            const Vector2 way = other->position - sign.position;
            // Measured from middle to middle against one full size, which counts on signs of equal
            // size: two that are 60 wide and 40 apart overlap in x.
            return std::abs(way.x) < sign.size.x && std::abs(way.y) < sign.size.y;
        });
        if (isCovered || !HasRoom(sign)) sign.Object().SetActive(false);
        // Only signs still shown take up room. One that was hidden here, or by Arrange, doesn't
        // push others away.
        if (sign.Object().IsSelfActive()) *end++ = &sign;
    }
}

bool CarInfoBoxes::HasRoom(const Rectangle& sign) const {
    const Vector2 middle = Object().Get<Rectangle>()->ActualSize() * 0.5f;
    if (std::abs(sign.position.x) + sign.size.x / 2 > middle.x) return false;
    // Covers wants an area from the lower left corner, while the sign's position is that of its
    // middle, counted from the middle of the screen.
    const Vector2 corner = middle + sign.position - sign.size * 0.5f;
    return !labels->Covers(Rect::FromCorners(corner, corner + sign.size));
}

void CarInfoBoxes::Show(int car, Signs& signs) const {
    const Race& race = m_model.race;
    const bool isInPits = race.cars[car].pitstop && !race.cars[car].retired;
    // Shown places start at 1, which leaves 0 free to mean the pits. A car that has retired there
    // doesn't count as being in them.
    const int place = isInPits ? 0 : m_model.ShownPosition(car) + 1;
    // Texts are set only when the value changes. The initial -1 matches no place, so the first
    // call writes them.
    if (std::exchange(signs.place, place) != place) {
        signs.mark->text->SetText(place == 0 ? "P" : place > race.CarCount ? "R" : std::to_string(place));
        if (place == 0) signs.gap->text->SetKey("RacingUI.InPits");
        const bool isGoal = System<RaceTicket>().IsObjective(place);
        if (race.IsPlayers(car)) signs.mark->tinted->color = isGoal ? reachedColor : playerColor;
    }
    // The type starts out empty and differs from any real one, so the first call sets letter and
    // colour.
    if (const TireType type = race.tires[car].Type; signs.type != type) {
        signs.type = type;
        const TireLook look = TireLook::Of(type);
        signs.tire->text->SetText(look.letter);
        signs.tire->text->color = signs.tire->tinted->color = look.color;
    }
    if (!m_hasSpeeds) return;
    const int percent = SpeedShare(race, car);
    if (std::exchange(signs.percent, percent) != percent) signs.speed->text->SetKey("Generic.Percent", percent);
}

void CarInfoBoxes::MakeSpeeds() {
    for (Signs& signs : m_signs) {
        // Makes only what is missing. Switching the speeds off keeps the signs, which Arrange then
        // hides, and switching them on again uses them once more.
        if (m_hasSpeeds && !signs.speed) signs.speed = Make(*carSpeedInfo, details);
    }
}

void CarInfoBoxes::SwitchDisplaySpeedInfo() {
    m_hasSpeeds = !m_hasSpeeds;
    MakeSpeeds();
}

} // namespace torvane
