/*
 * Shows the simulation's cars as scene objects and smooths their movement between its updates.
 * Reset makes one object for each car, and each update then stores where a car is shown and where
 * it should get to. ApplyPositions moves it from one to the other over the update's time. m_cars
 * has the order of the race's cars, so an index means the same in both.
 */
#include "race/view/CarDisplay.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(CarDisplay)

const PerWorld<Ref<CarDisplay>> CarDisplay::s_instance;

namespace {

// The simulation's cars are seven metres long.
constexpr float kCarScale = 1.5f;
constexpr const char* kModels = "Prefabs/3DModels/Cars/";
constexpr const char* kDefaultModel = "Kestrane_Wren";
// Where the first car of the lap for the grid is drawn, and the next ones beside it.
constexpr float kFirstSideOffset = -6;
constexpr float kSideStep = 3.25f;

RaceModel& TheRace() { return World::Current().System<RaceModel>(); }

// The simulation's y becomes the scene's x and its x the scene's z: (3, 7) is drawn at x 7, z 3.
// Dividing by kDegrees turns radians into the degrees that FromEuler takes.
Pose PoseOf(Vector2 position, float angle, float height = 0) {
    return {{position.y, height, position.x},
            Quaternion::FromEuler({0, angle / kDegrees, 0}),
            {kCarScale, kCarScale, kCarScale}};
}

std::shared_ptr<const Model> LoadModel(const std::string& name) {
    Resources& resources = World::Current().System<Resources>();
    if (auto model = resources.Load<Model>(kModels + name)) return model;
    // A car whose own model can't be loaded is shown as the default one.
    return resources.Load<Model>(std::string(kModels) + kDefaultModel);
}

// The liveries of a model are named by letters, in the order of the car's record.
void ApplyLivery(ModelView& view, const CarVO& car, int livery) {
    const int paint = view.FindMaterial("Paint");
    const auto found = std::ranges::find(car.Liveries, livery);
    // Without a paint material or a matching livery the model keeps the look it came with.
    if (paint < 0 || found == car.Liveries.end()) return;
    // The letter is the place in the record, not the id: with liveries 12, 40 and 7, id 40 is at
    // place 1 and gives 'B'.
    const char letter = static_cast<char>('A' + (found - car.Liveries.begin()));
    const std::string path = kModels + ("Liveries/" + car.Name) + '_' + letter;
    if (auto picture = World::Current().System<Resources>().Load<Picture>(path)) {
        view.OwnMaterial(paint).SetPicture("_Diffuse", picture);
    }
}

} // namespace

void CarDisplay::OnCreated() {
    *s_instance = this;
    TheRace().OnCarUpdate.Add(*this, [this](const CarUpdate& update) { TakeFrame(update); });
}

void CarDisplay::Reset() {
    for (const Car& car : m_cars) {
        if (car.object) Destroy(*car.object);
    }
    m_cars.clear();
    for (int i = 0; i < TheRace().race.CarCount; ++i) MakeCar(i);
    // Puts the new cars in place at once, since ApplyPositions does nothing before the next
    // update.
    SetPositions();
    // The new cars have no last and next pose yet; moving between those would throw them off their
    // places.
    m_hasFrame = false;
}

void CarDisplay::MakeCar(int index) {
    const CarVO& stats = TheRace().race.stats[index];
    SceneObject& object = Object().GetScene().Create(Format("{0} - {1}", index, stats.Name), &Object());
    object.SetTag("Car");
    ModelView& view = object.Add<ModelView>();
    view.SetModel(LoadModel(stats.Name));
    ApplyLivery(view, stats, TheRace().TeamOf(index).LiveryItemID);
    // Appended in the order of the index, which CarObject and TakeFrame count on.
    m_cars.push_back({.object = object});
}

void CarDisplay::SetPositions() {
    for (size_t i = 0; i < m_cars.size(); ++i) {
        const RacingCar& car = TheRace().race.cars[i];
        m_cars[i].object->SetLocalPose(PoseOf(car.position, car.angle));
    }
}

// Cars that are late stay where they are; those that are early go on from where they are shown.
void CarDisplay::TakeFrame(const CarUpdate& update) {
    for (size_t i = 0; i < m_cars.size(); ++i) {
        Car& car = m_cars[i];
        car.last = car.object->LocalPose();
        // The update has no height, so the one shown now is kept.
        car.next = PoseOf(update.Positions[i], update.Angles[i], car.last.position.y);
        // Turned with the car, so that the offset stays to its side in bends as well.
        car.next.position += car.next.rotation * Vector3{car.sideOffset, 0, 0};
    }
    m_frameTime = update.Delta;
    m_elapsed = 0;
    m_hasFrame = true;
}

void CarDisplay::ApplyPositions(float delta) {
    if (!m_hasFrame) return;
    m_elapsed += delta;
    // Halfway through an update's time the share is 0.5. It stops at 1, so a car waits at its goal
    // when the next update is late.
    const float share = std::clamp(m_elapsed / m_frameTime, 0.0f, 1.0f);
    for (const Car& car : m_cars) {
        car.object->SetLocalPose({Lerp(car.last.position, car.next.position, share),
                                  Slerp(car.last.rotation, car.next.rotation, share), car.next.scale});
    }
}

bool CarDisplay::IsShownInQualifying(int index) const {
    return TheRace().TeamOf(index).Type == RacePlayer::PlayerType::Real;
}

void CarDisplay::ShowQualifying(bool value) {
    int shown = 0;
    for (size_t i = 0; i < m_cars.size(); ++i) {
        const bool isShown = IsShownInQualifying(static_cast<int>(i));
        m_cars[i].object->SetActive(!value || isShown);
        // Only shown cars use up a place: the first three get -6, -2.75 and 0.5, whatever their
        // indexes. The offset takes effect with the next update.
        m_cars[i].sideOffset = value && isShown ? kFirstSideOffset + kSideStep * static_cast<float>(shown++) : 0;
    }
}

// Null for an index out of range, so callers can pass the -1 of an empty place and test the
// result.
SceneObject* CarDisplay::CarObject(int index) const {
    return index >= 0 && index < std::ssize(m_cars) ? m_cars[static_cast<size_t>(index)].object.Get() : nullptr;
}

} // namespace torvane
