#pragma once
#include "engine/ui/Rectangle.h"

namespace torvane {

// Shows again and again how a card is put to work: its picture flies to the slot. Ends when it is hidden.
class EquipCardAnim : public Component {
public:
    void StartAnim(const Rectangle& target);

    void OnCreated() override { m_start = image->position; }
    void OnDisabled() override;

    Ref<Rectangle> image;
    // Units a second.
    float speed = 1400;
    MEMBERS(image, speed)

private:
    Vector2 m_start;
};

} // namespace torvane
