/*
 * Shows the next goal of a track: the gift's picture and name, the points still missing and the
 * share already covered as the gauge's fill.
 */
#include "progression/screens/NextGoal.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(NextGoal)

void NextGoal::Show(const GiftLook& gift, float share, const std::string& missingKey, int32_t missingPoints) {
    picture->picture = gift.picture;
    title->SetText(gift.name);
    missing->SetKey(missingKey, LocalizationHelpers::GetNumberFormated(int64_t{missingPoints}));
    fill->fillAmount = share;
}

} // namespace torvane
