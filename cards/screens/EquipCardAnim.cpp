/*
 * Loops a flight of the image from its place in the layout to the middle of the target, with a
 * pause after each, until the component is disabled or started anew.
 */
#include "cards/screens/EquipCardAnim.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"

namespace torvane {

COMPONENT(EquipCardAnim, "Rectangle")

void EquipCardAnim::StartAnim(const Rectangle& target) {
    constexpr float kPause = 1;
    // Ends an earlier flight and puts the picture back first, as the way below is measured from
    // where the picture stands now.
    OnDisabled();
    const Vector2 way = image->ToLocal(target.ScreenRect().Center()) - image->LocalRect().Center();
    Sequence flight(*image);
    flight.Append(MoveTo(*image, m_start + way, Distance({}, way) / speed).SetEase(Ease::InOutSine)).Wait(kPause);
    flight.SetLoops(-1);
}

void EquipCardAnim::OnDisabled() {
    KillTweens(*image);
    image->position = m_start;
}

} // namespace torvane
