#include "race/hud/TireLaps.h"

#include "core/locale/LocalizationHelpers.h"

namespace torvane {

void ShowLaps(float laps, Label& number, Label& unit) {
    // Where few laps are driven, compounds differ by less than one.
    constexpr float kManyLaps = 10;
    const float shown = laps < kManyLaps ? std::floor(laps * 10) / 10 : std::floor(laps);
    number.SetText(LocalizationHelpers::GetNumberFormated(shown, "0.#"));
    unit.SetKey("RacingUI.Laps", shown);
}

} // namespace torvane
