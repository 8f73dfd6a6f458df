#include "cards/screens/UpgradeOffer.h"

#include "core/locale/LocalizationHelpers.h"
#include "player/record/UserService.h"
#include "player/time/ActivitiesService.h"

namespace torvane {

void ShowUpgradeOffer(const CardUpgrade& upgrade, Label& button, Label& experience) {
    const Texts& texts = System<Texts>();
    button.SetText(texts.Get("Generic.UPGRADE") + "   <sprite name=\"CASH\" color=#10140A> " +
                   LocalizationHelpers::GetNumberFormated(upgrade.cost.Value));
    experience.SetKey("Generic.UPGRADE_CARD", LocalizationHelpers::GetNumberFormated(upgrade.experience));
}

bool IsExperienceDoubled() {
    return System<ActivitiesService>().IsDoubleXpDay && System<UserService>().User.IsVipSubscriptionActive();
}

} // namespace torvane
