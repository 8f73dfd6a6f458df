/*
 * Listens once for the interface's presses and picks each answer from the components found on the
 * pressed object, without keeping any state.
 */
#include "core/util/PressAnswers.h"

#include "core/audio/RandomClipPlayer.h"
#include "core/audio/SoundManager.h"
#include "core/util/ButtonAdvanced.h"
#include "engine/device/SystemActions.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/UserInterface.h"

namespace torvane {

COMPONENT(PressAnswers)

void PressAnswers::OnCreated() {
    KeepAcrossScenes(Object());
    System<UserInterface>().pressed.Add(*this, Answer);
}

void PressAnswers::Answer(const SceneObject& pressed) {
    const auto* own = pressed.Get<ButtonAdvanced>();
    if (auto* variants = pressed.Get<RandomClipPlayer>()) {
        variants->OnDoSomeThing();
    } else if (!own && !pressed.Get<Toggle>()) {
        System<SoundManager>().PlaySoundOK();
    }
    // Asked each time, because the player may change it while the button is there.
    const bool isWanted = System<Settings>().GetInt("HapticFeedback", 0) == 1;
    // A ButtonAdvanced can refuse the vibration by its flag; without one, the player's setting
    // alone decides. A setting never stored reads as 0, so nothing vibrates.
    if (isWanted && (!own || own->hapticFeedback)) System<SystemActions>().Vibrate();
}

} // namespace torvane
