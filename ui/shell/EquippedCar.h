#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "player/record/UserService.h"

namespace torvane {

// Names the car that stands at home, with its picture in the livery that it wears.
class EquippedCar : public Component {
public:
    void OnFrame() override;

    Ref<Label> carName;
    Ref<Image> sideView;
    MEMBERS(carName, sideView)

private:
    const UserService& m_player = System<UserService>();
    // The livery that is shown, 0 for no car.
    int32_t m_shown = -1;
};

} // namespace torvane
