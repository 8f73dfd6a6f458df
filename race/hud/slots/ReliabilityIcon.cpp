/*
 * Turns a health value into the colour and fill of a gauge, a danger alarm and a recovery sign.
 * Each SetValue compares with the value before it, and SetDanger passes on only changes.
 */
#include "race/hud/slots/ReliabilityIcon.h"

#include "engine/scene/ComponentClass.h"
#include "race/model/RaceModel.h"
#include "race/view/Minimap.h"
#include "race/view/cars/CarDisplay.h"

namespace torvane {

COMPONENT(ReliabilityIcon, "Rectangle")

void ReliabilityIcon::SetValue(float value, int car, bool needsNoWarning) {
    // The loop doesn't stop at a match, so a value right on a shared limit takes the upper band's
    // colour. `limits` needs one entry more than `colors`.
    for (size_t band = 0; band < colors.size(); ++band) {
        if (value < limits[band] || value > limits[band + 1]) continue;
        image->color = border->color = colors[band];
    }
    const float low = GetLowReliabilityThreshold();
    // In the lowest band all of it is alarmed.
    image->fillAmount = value < low ? 1 : value;

    // A value equal to the threshold ends an alarm only through needsNoWarning; otherwise the
    // alarm stays as it was.
    if (needsNoWarning || value > low) {
        SetDanger(car, false);
    } else if (value < low) {
        SetDanger(car, true);
    }

    const bool isLesson = System<PlayerModel>().TutoStep != -1;
    // An unchanged value keeps the sign as it is.
    if (value != m_value) m_isRecovering = value > m_value && !isLesson;
    recoverAnim->SetActive(m_isRecovering);
    m_value = value;
}

void ReliabilityIcon::SetDanger(int car, bool value) {
    if (std::exchange(m_isInDanger, value) == value) return;
    if (Minimap* map = FindSystem<Minimap>()) map->SetBlinking(car, value);
    CarFX* effects = FindSystem<CarDisplay>() ? System<CarDisplay>().Effects(car) : nullptr;
    if (effects) effects->PlayNearBrokenCarFX(value);
}

} // namespace torvane
