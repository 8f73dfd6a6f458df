/*
 * Shows the balance at once when enabled, then runs to each new amount within half a second.
 */
#include "ui/common/BalanceText.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/World.h"
#include "player/record/UserService.h"

namespace torvane {

COMPONENT(BalanceText, "Label")

void BalanceText::OnEnabled() {
    m_to = System<UserService>().User.GetCurrency(currency);
    m_share = 1;
    Show(m_to);
}

void BalanceText::OnFrame() {
    constexpr float kSeconds = 0.5f;
    const int32_t amount = System<UserService>().User.GetCurrency(currency);
    if (amount != m_to) {
        // Starts from the number in sight, so a change in mid-run doesn't jump: at 150 on the way
        // from 100 to 200, a new 300 is reached from 150.
        m_from = m_shown;
        m_to = amount;
        m_share = 0;
    }
    if (m_share >= 1) return;
    m_share = std::min(m_share + World::Current().clock.FrameTime() / kSeconds, 1.0f);
    // A double holds each int32_t exactly, a float doesn't.
    Show(static_cast<int32_t>(std::lerp(static_cast<double>(m_from), static_cast<double>(m_to), m_share)));
}

void BalanceText::Show(int32_t amount) {
    m_shown = amount;
    Object().Get<Label>()->SetText(LocalizationHelpers::GetNumberFormated(int64_t{amount}));
}

} // namespace torvane
