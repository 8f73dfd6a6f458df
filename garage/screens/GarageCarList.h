#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/PointerHandler.h"

namespace torvane {

// One of the garage's cars. In the middle of the list it is larger and can be chosen.
class GarageCarIcon : public Component {
public:
    void Show(int32_t carId);
    void SetCentered(bool isCentered);
    int32_t CarId() const { return m_carId; }
    Button& Choice() const { return *Object().Get<Button>(); }

    Ref<Image> garageCarIcon;
    Ref<Label> carName;
    // Only the middle one has them.
    std::vector<Ref<SceneObject>> border;
    MEMBERS(garageCarIcon, carName, border)

private:
    int32_t m_carId = 0;
};

// Cars side by side, moved by the finger. When it lifts, the nearest one comes to rest in the middle, unless a new
// touch stops it on the way.
class GarageCarList : public Component, public PointerHandler {
public:
    void Show(const std::vector<int32_t>& cars);
    Signal<int32_t> chosen;

    void OnCreated() override;
    void OnFrame() override;
    bool OnBeginDrag(const PointerEvent&) override { return true; }
    void OnDrag(const PointerEvent& event) override;

    std::vector<Ref<GarageCarIcon>> cars;
    // From one to the next, in units.
    float posOffset = 380;
    // Of the middle one, and how near to the middle that is.
    float scale = 1.2f;
    float centerOffset = 50;
    float snappingDelay = 0.25f;
    MEMBERS(cars, posOffset, scale, centerOffset, snappingDelay)

private:
    // With the nearest car in the middle.
    float RestingPlace() const;
    void PlaceCars();

    size_t m_count = 0;
    // Of the first car from the middle.
    float m_position = 0;
    // On the way there, in units a second.
    float m_speed = 0;
};

} // namespace torvane
