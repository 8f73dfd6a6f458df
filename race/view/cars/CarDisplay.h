#pragma once
#include "engine/scene/SceneSystem.h"
#include "engine/scene/view/ModelView.h"
#include "race/model/RaceModel.h"
#include "race/view/cars/CarFX.h"
#include "race/view/cars/CarWheel.h"
#include "race/view/cars/ElbowRoom.h"
#include "race/view/cars/WheelSkid.h"

namespace torvane {

// The race's cars as objects of the scene, in the order of their indexes below this one. The simulation's places arrive
// step by step; between two of them the cars move evenly, however many pictures there are in a second.
class CarDisplay : public SceneSystem {
public:
    // Makes the cars anew, where the simulation has them.
    void Reset();
    void SetPositions();
    void ApplyPositions(float delta);

    // In the lap for the grid only the player's and his rival's cars are shown, with trails. They drive on the same
    // line there, so they are drawn beside each other.
    void ShowQualifying(bool value);

    // The car that the player looks at has all its details also from afar.
    void ShowDetailsOf(int index);

    // None for a car that doesn't take part.
    SceneObject* CarObject(int index) const;
    CarFX* Effects(int index) const;

    void OnCreated() override;
    void OnFrame() override;

private:
    struct Car {
        Ref<SceneObject> object;
        Ref<ModelView> view;
        Ref<CarFX> effects;
        Ref<WheelSkid> skid;
        std::vector<Ref<CarWheel>> wheels;
        Pose last;
        Pose next;
        // At the last two steps.
        Pose before;
        Pose now;
        // Radians that pictures show, at the last two steps, and by how much they change with each one.
        float headingBefore = 0;
        float heading = 0;
        float turn = 0;
        // To the right of where it drives.
        float sideOffset = 0;
    };

    void MakeCar(int index);
    void TakeFrame(const CarUpdate& update);
    static void Turn(Car& car);
    void MakeRoom(const CarUpdate& update);
    void MoveTires(const Car& car, int index) const;

    std::vector<Car> m_cars;
    ElbowRoom m_room;
    bool m_isQualifying = false;
    // Of the other cars' models.
    float m_detail = 1;
    float m_frameTime = 0;
    float m_elapsed = 0;
    bool m_hasFrame = false;
    bool m_hasStepped = false;
    // From 0 for where the cars were a step ago to 1 for where they are.
    float m_shownShare = 1;
};

} // namespace torvane
