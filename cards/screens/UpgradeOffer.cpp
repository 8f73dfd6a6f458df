/*
 * Writes an upgrade's cost and experience into two labels and tells whether experience counts
 * double now.
 */
#include "cards/screens/UpgradeOffer.h"

#include "core/locale/LocalizationHelpers.h"
#include "player/record/UserService.h"
#include "player/time/ActivitiesService.h"

namespace torvane {

void ShowUpgradeOffer(const CardUpgrade& upgrade, Label& button, Label& experience) {
    // The icon's tag travels inside the argument, so it follows the number wherever a translation
    // puts it.
    button.SetKey("Generic.UPGRADE",
                  LocalizationHelpers::GetNumberFormated(upgrade.cost.Value) + " <sprite name=\"CASH\" color=#10140A>");
    experience.SetKey("Generic.UPGRADE_CARD", LocalizationHelpers::GetNumberFormated(upgrade.experience));
}

bool IsExperienceDoubled() {
    // Both must hold.
    return System<ActivitiesService>().IsDoubleXpDay && System<UserService>().User.IsVipSubscriptionActive();
}

} // namespace torvane
