#pragma once
#include "cards/items/Item.h"
#include "engine/scene/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Toggle.h"

namespace torvane {

// One of the cars that the player may race with.
class CarIconToggle : public Component {
public:
    void Show(int carId);
    // Larger than the others.
    void SetChosen(bool isChosen);

    Ref<Toggle> toggle;
    Ref<Image> carIcon;
    MEMBERS(toggle, carIcon)
};

// The player's cars of the race's category. The one that he takes is both of his cars in the race, and waits for him at
// the next one.
class CarChoice : public Component {
public:
    void Init();
    // None when there is no choice.
    int Count() const { return static_cast<int>(m_cars.size()); }
    // From now on nothing changes any more.
    void Close();
    Signal<> chosen;

    std::shared_ptr<const Template> liveryIcon;
    MEMBERS(liveryIcon)

private:
    void ChangeSelectedCar(const std::shared_ptr<Item>& car);

    ItemList m_cars;
};

} // namespace torvane
