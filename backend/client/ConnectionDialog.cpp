#include "backend/client/ConnectionDialog.h"

#include "core/boot/IdleManager.h"
#include "core/scenes/FaderManager.h"
#include "engine/base/Texts.h"
#include "engine/device/Alerts.h"

namespace torvane {
namespace {

// Whatever lies behind the dialog takes no taps.
void SetLoader(bool active) {
    if (FaderManager* fader = FindSystem<FaderManager>()) fader->SetLoadingActive(active, "TestNetworkAvailable");
}

} // namespace

Task<bool> ConnectionDialog::AskTryAgain(ConnectionError error) {
    if (!m_answer) {
        m_answer.emplace();
        Forget(Show(std::move(error)));
    }
    return m_answer->GetTask();
}

Task<> ConnectionDialog::Show(ConnectionError error) {
    // While it stands the game must not restart by itself, however long the player is away.
    RestartHold hold = System<IdleManager>().PreventRestart();
    SetLoader(true);
    const Texts& texts = System<Texts>();
    const int pressed = co_await System<Alerts>().Show({texts.Get(error.TitleKey),
                                                        texts.Get(error.MessageKey),
                                                        {texts.Get("Generic.TryAgain"), texts.Get("Generic.Quit")}});
    SetLoader(false);
    hold.reset();
    const Answer<bool> answer = *std::exchange(m_answer, std::nullopt);
    answer.Set(pressed == 0);
    if (pressed != 0) World::Current().Quit();
}

} // namespace torvane
