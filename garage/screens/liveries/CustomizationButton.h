#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "player/record/UserService.h"

namespace torvane {

// Hangs over the player's car and names it, with its picture, and leads to his others.
class CustomizationButton : public Component {
public:
    void OpenCustomization();

    void OnFrame() override;
    void OnLateFrame() override;

    Ref<Label> carName;
    Ref<Image> sideView;
    MEMBERS(carName, sideView)
    OPERATIONS(OpenCustomization)

private:
    bool IsNeeded() const;
    void ShowCar();

    const UserService& m_player = System<UserService>();
    float m_nextUpdate = 0;
    // The livery that is shown.
    int32_t m_shown = 0;
};

} // namespace torvane
