/*
 * Draws one flag tile from a country code: the selected one is opaque and marked, the others are
 * slightly transparent.
 */
#include "social/screens/PlayerProfileFlag.h"

#include "engine/scene/ComponentClass.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(PlayerProfileFlag)

void PlayerProfileFlag::Show(std::string countryCode, bool isSelected) {
    constexpr float kOthersAlpha = 0.8f;
    flag->picture = FlagPicture(countryCode);
    flag->color.a = isSelected ? 1 : kOthersAlpha;
    selected->SetActive(isSelected);
}

} // namespace torvane
