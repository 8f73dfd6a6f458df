/*
 * Fills the display of the coming milestone in one call, so that picture, name, missing amount and
 * share change together.
 */
#include "progression/screens/tracks/NextGoal.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(NextGoal)

void NextGoal::Show(const GiftLook& gift, float share, const std::string& missingKey, int32_t missingPoints) {
    picture->picture = gift.picture;
    title->SetText(gift.name);
    missing->SetKey(missingKey, missingPoints);
    fill->fillAmount = share;
}

} // namespace torvane
