/*
 * Fills a bar between two thresholds, either at once through FillBarWithoutAnimation or over time
 * through StartAnim, which sets up m_run for OnFrame to advance. Show then sets the bar and passes
 * the numbers on to ShowNumbers. It reads the last threshold, so its callers must hold a ladder
 * that isn't empty. New thresholds or a disabled gauge cut a run short and go straight to its end
 * value.
 */
#include "ui/common/home/HQGauge.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/base/Texts.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/World.h"
#include "engine/ui/Motion.h"

namespace torvane {

COMPONENT(HQGauge)

void HQGauge::SetThresholds(std::vector<int32_t> values) {
    if (values == m_thresholds) return;
    m_thresholds = std::move(values);
    FillBarWithoutAnimation(m_run ? static_cast<int32_t>(m_run->end) : m_shownValue);
}

bool HQGauge::IsPassing() const {
    const auto isOnWay = [this](int32_t threshold) {
        // The start itself doesn't count and the end does: a run from 100 to 300 leads over 300
        // only. OnFrame moves start up, so a threshold once passed no longer counts.
        return static_cast<float>(threshold) > m_run->start && static_cast<float>(threshold) <= m_run->end;
    };
    return m_run && std::ranges::any_of(m_thresholds, isOnWay);
}

void HQGauge::ShowNumbers(int32_t value, int32_t upper) {
    using LocalizationHelpers::GetNumberFormated;
    if (currentAmountText && value != m_shownValue) currentAmountText->SetText(GetNumberFormated(int64_t{value}));
    if (maxAmountText && upper != m_shownUpper) maxAmountText->SetKey(maxAmountKey, GetNumberFormated(int64_t{upper}));
    m_shownValue = value;
    m_shownUpper = upper;
}

void HQGauge::Show(float value, float lower, float upper) {
    const bool isFull = value >= static_cast<float>(m_thresholds.back());
    gauge->fillAmount = isFull ? 1 : upper <= lower ? 0 : std::clamp((value - lower) / (upper - lower), 0.0f, 1.0f);
    ShowNumbers(static_cast<int32_t>(value), static_cast<int32_t>(upper));
}

void HQGauge::FillBarWithoutAnimation(int32_t value) {
    m_run.reset();
    if (m_thresholds.size() < 2) {
        gauge->fillAmount = 0;
        return ShowNumbers(value, value);
    }
    // The last step is measured together with the one before it.
    const size_t last = m_thresholds.size() - 2;
    size_t next = 0;
    while (next < last && m_thresholds[next] < value) ++next;
    const int32_t lower = next == 0 ? 0 : m_thresholds[next - 1];
    // A value that stands on a threshold aims at the one after it: with 100, 300, 600, 1000, the
    // value 300 lies between 100 and 600 and fills 200 of 500, or 0.4.
    const int32_t upper =
        m_thresholds[next] >= 1 && value < m_thresholds[next] ? m_thresholds[next] : m_thresholds[next + 1];
    Show(static_cast<float>(value), static_cast<float>(lower), static_cast<float>(upper));
}

void HQGauge::StartAnim(int32_t oldValue, int32_t newValue, float animationTime) {
    if (m_thresholds.size() < 2 || newValue <= oldValue || !IsActive()) return FillBarWithoutAnimation(newValue);
    const auto next = std::ranges::upper_bound(m_thresholds, oldValue);
    m_run = Run{.start = static_cast<float>(oldValue),
                .end = static_cast<float>(newValue),
                .seconds = animationTime,
                .lower = next == m_thresholds.begin() ? 0 : static_cast<float>(*(next - 1)),
                .next = static_cast<size_t>(next - m_thresholds.begin())};
    Show(m_run->start, m_run->lower, Upper(*m_run));
}

void HQGauge::OnFrame() {
    if (!m_run) return;
    Run& run = *m_run;
    run.elapsed += World::Current().clock.FrameTime();
    const float value = run.start + (run.end - run.start) * std::min(run.elapsed / run.seconds, 1.0f);
    // One long frame can pass several thresholds, hence a loop. Beyond the last one Upper stays at
    // the top, and next ends the loop.
    while (run.next < m_thresholds.size() && value >= Upper(run)) {
        // The time runs on, so that what remains goes faster.
        run.lower = run.start = Upper(run);
        ++run.next;
        Flash();
    }
    Show(value, run.lower, Upper(run));
    if (run.elapsed < run.seconds) return;
    m_run.reset();
}

void HQGauge::Flash() {
    // An earlier flash is brought to its end first; otherwise own could be a half-faded white, and
    // the bar would keep it.
    KillTweens(*gauge, Tween::Ending::Complete);
    const Color own = gauge->color;
    gauge->color = {1, 1, 1, 1};
    ColorTo(*gauge, own, 0.3f);
}

void HQGauge::OnDisabled() {
    if (m_run) FillBarWithoutAnimation(static_cast<int32_t>(m_run->end));
}

} // namespace torvane
