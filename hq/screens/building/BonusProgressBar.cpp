/*
 * Draws one department stat as a number and up to four bars on a common scale. SetValues stores
 * the stat and its scale and must come first; SetBonusValue then previews another value, and
 * ResetBonusValue returns to the stored one. Numbers count up or down when a stat already on view
 * changes.
 */
#include "hq/screens/building/BonusProgressBar.h"

#include "cards/items/StatConstants.h"
#include "cards/rules/StatLines.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/motion/Tween.h"

namespace torvane {

COMPONENT(BonusProgressBar, "Rectangle")

namespace {

constexpr int32_t kUnknownScale = 1000;

// Shorter stops and better work are told as what they change.
std::string_view SignOf(std::string_view stat) {
    if (stat == "PIT_STOP_TIME") return "-";
    return stat == "DATA_ACCURACY" || stat == "CAR_SETUP" || stat == "WEATHER_FORECAST" ? "+" : "";
}

std::string Tell(std::string_view sign, int32_t value, const std::string& unit) {
    const std::string number = LocalizationHelpers::GetNumberFormated(value);
    return std::string(sign) + (IsUnitFirst(unit) ? unit + number : number + unit);
}

// What shortens a stop further is told as less, too.
std::string_view SignOfChange(std::string_view stat, int32_t difference) {
    // A stop time that grows by 5 gives -5 and the sign "-"; for other stats 5 gives "+". No
    // difference gives "+".
    const int32_t told = SignOf(stat) == "-" ? -difference : difference;
    return told >= 0 ? "+" : "-";
}

} // namespace

void BonusProgressBar::SetValues(const DepartmentStats::Bar& stat, int32_t own, bool isFull) {
    const auto* constant = System<StatConstants>().Find(stat.stat);
    if (!constant) Log::Error("Careful; there is no cardScale set for stat: " + std::string(stat.stat));
    // Worked out before m_stat is replaced. It counts only if the bar was active at the last call
    // and showed another value of the same stat.
    const bool counts = m_isSeen && m_stat.stat == stat.stat && m_stat.value != stat.value;
    m_isSeen = IsActive();
    const int32_t before = std::exchange(m_stat, stat).value;
    m_own = own;
    // At least 1, because Fill divides by it.
    m_scale = std::max(1, constant ? constant->buildingScale : kUnknownScale);
    statName->SetKey("BuildingStat." + std::string(stat.stat));
    m_unit = constant ? constant->unit : "";
    // A count still running would go on writing over the new number.
    KillTweens(*this);
    ShowNumber(stat.value);
    if (counts) CountFrom(before);
    statValue->color = isFull ? fullValueColor : Color();
    ResetBonusValue();
}

// Capped at the scale: 120 on a scale of 100 is told as 100. Zero gets no sign.
void BonusProgressBar::ShowNumber(int32_t value) {
    statValue->SetText(Tell(value == 0 ? "" : SignOf(m_stat.stat), std::min(m_scale, value), m_unit));
}

void BonusProgressBar::CountFrom(int32_t value) {
    constexpr float kSeconds = 0.5f;
    Tween(*this, kSeconds, [this, value](float way) {
        // From 40 to 60, half the way shows 50; the full way gives exactly the stored value.
        ShowNumber(value + static_cast<int32_t>(static_cast<float>(m_stat.value - value) * way));
    }).SetEase(Ease::OutCubic);
}

void BonusProgressBar::Fill(const Ref<Image>& bar, int32_t value) const {
    if (bar) bar->fillAmount = std::clamp(static_cast<float>(value) / static_cast<float>(m_scale), 0.0f, 1.0f);
}

// The lower of the two values fills progress and the higher one bonusProgress. A change from 40 to
// 55 fills 40 and 55 in the better colour; from 40 to 30 it fills 30 and 40 in the worse one.
void BonusProgressBar::SetBonusValue(int32_t newValue) {
    const int32_t difference = newValue - m_stat.value;
    const Color color = difference == 0 ? Color() : difference > 0 ? betterValueColor : worseValueColor;
    Fill(ownProgress, std::min(m_own, newValue));
    Fill(progress, std::min(m_stat.value, newValue));
    Fill(bonusProgress, std::max(m_stat.value, newValue));
    Fill(overflowProgress, 0);
    if (bonusProgress) bonusProgress->color = color;
    if (!bonusValue) return;
    bonusValue->Object().SetActive(true);
    bonusValue->color = color;
    bonusValue->SetText(Tell(SignOfChange(m_stat.stat, difference), std::abs(difference), m_unit));
}

void BonusProgressBar::ResetBonusValue() {
    Fill(ownProgress, m_own);
    Fill(progress, m_stat.value);
    Fill(bonusProgress, 0);
    // Filled up to the value and its overflow together: 90 and 20 on a scale of 100 make a full
    // bar. Without overflow it stays empty.
    Fill(overflowProgress, m_stat.overflow > 0 ? m_stat.value + m_stat.overflow : 0);
    if (bonusValue) bonusValue->Object().SetActive(false);
}

} // namespace torvane
