#include "ui/common/HomeStage.h"

#include "cards/rules/BoosterDraws.h"
#include "core/scenes/FaderManager.h"
#include "core/scenes/Transition.h"
#include "engine/ui/FirstLook.h"
#include "ui/common/CoversHome.h"
#include "ui/common/OnboardingGuide.h"

namespace torvane {
namespace {

bool ComesAboveScreens(HomeStage::Turn turn) {
    using enum HomeStage::Turn;
    return turn == Gains || turn == Packs || turn == Popups;
}

// False once whoever waited has gone: only the answer and the task made here are left.
bool IsAwaited(const Answer<StageHold>& answer) { return answer.GetTask().State().use_count() > 2; }

} // namespace

Task<StageHold> HomeStage::Wait(Turn turn, const Tracked& owner, std::function<bool()> isDue) {
    return Wait(turn, [owner = Ref(owner), isDue = std::move(isDue)] { return owner && isDue(); });
}

Task<StageHold> HomeStage::Wait(Turn turn, std::function<bool()> isDue) {
    Waiting entry{turn, std::move(isDue), {}};
    Task<StageHold> task = entry.answer.GetTask();
    m_waiting.insert(std::ranges::upper_bound(m_waiting, turn, {}, &Waiting::turn), std::move(entry));
    return task;
}

// What has become due in this frame is compared before anybody begins.
void HomeStage::EndFrame() {
    // A show that begins or ends changes what he sees.
    if (std::exchange(m_wasTaken, IsTaken()) != IsTaken()) System<FirstLook>().Begin();
    std::erase_if(m_waiting, [](const Waiting& each) { return !IsAwaited(each.answer); });
    if (IsTaken() || m_gains.use_count() > 1) return;
    const auto next =
        std::ranges::find_if(m_waiting, [this](const Waiting& each) { return each.isDue() && MayBegin(each.turn); });
    if (next == m_waiting.end()) return;
    const Waiting chosen = std::move(*next);
    m_waiting.erase(next);
    chosen.answer.Set(chosen.turn == Turn::Gains ? m_gains : m_show);
}

bool HomeStage::MayFollow(Turn turn) const {
    return !IsTaken() && !System<BoosterDraws>().IsDrawing() &&
           std::ranges::none_of(
               m_waiting, [&](const Waiting& each) { return each.turn < turn && each.isDue() && MayBegin(each.turn); });
}

bool HomeStage::MayBegin(Turn turn) const {
    if (!ComesAboveScreens(turn)) return IsFree();
    if (turn == Turn::Popups && IsGuided()) return false;
    // Money also flies over a popup that has brought it. Packs fill the screen: they are there when the curtain rises.
    return (IsCurtainUp() || (turn == Turn::Packs && IsCurtainRising())) && (turn == Turn::Gains || !popup);
}

bool HomeStage::IsFree() const { return IsOnTab() && !IsScreenOpen(); }

bool HomeStage::IsOnTab() const {
    return !IsTaken() && !popup && home && home->IsActive() && home->alpha > 0 &&
           !System<OnboardingGuide>().IsLifting() && IsCurtainUp() &&
           std::ranges::all_of(ActiveList<CoversHome>::Current(), &CoversHome::isTab);
}

bool HomeStage::IsGuided() {
    const OnboardingGuide& guide = System<OnboardingGuide>();
    return guide.IsLifting() || guide.IsSpeaking();
}

bool HomeStage::IsCurtainUp() { return IsCurtainRising() && !Transition::IsCoveringGame(); }

bool HomeStage::IsCurtainRising() {
    const auto* fader = FindSystem<FaderManager>();
    // It catches touches from the moment on in which it begins to fall.
    const bool isDark = fader && (fader->fader->color.a > 0 || fader->fader->catchesTouches);
    const bool isStarting = World::Current().scenes.IsLoaded("Boot");
    return !System<BoosterDraws>().IsDrawing() && !isDark && !isStarting && !Transition::IsDown();
}

bool HomeStage::IsScreenOpen() { return !ActiveList<CoversHome>::Current().empty(); }

} // namespace torvane
